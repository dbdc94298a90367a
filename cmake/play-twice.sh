#!/usr/bin/env bash
# play-twice.sh COMMAND   plays a script twice, and fails unless the monkey did and saw the same both times.
play() {
  local log
  log=$(sh -c "$1" 2>&1) || { echo "$log" >&2; return 1; }
  grep -aE '^(Entering level|monkey|report|error)' <<<"$log"
}
first=$(play "$1") && second=$(play "$1") || exit 1
echo "$first"
diff <(echo "$first") <(echo "$second")
