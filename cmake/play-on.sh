#!/usr/bin/env bash
# play-on.sh PLAY SCRIPT   plays a script in pieces: what follows a line "kill" is for the next start of the game
set -euo pipefail
parts=$(mktemp -d)
trap 'rm -rf "$parts"' EXIT
csplit -szn 3 "$2" '/^kill$/+1' '{*}' -f "$parts/part"
for part in "$parts"/part*; do
  sh -c "$1 --script '$part'" || { echo "in this piece of $2:"; cat "$part"; exit 1; }
done
