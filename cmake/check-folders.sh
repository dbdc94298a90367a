#!/usr/bin/env bash
# Fails when a source below src/ includes a folder that its own folder doesn't declare to use, itself or through others.
# Each line of the given list: a folder, then those it uses.
set -euo pipefail
declare -A uses allowed
while read -r folder rest; do uses[$folder]=$rest; done <"$1"

# Collects in allowed all that a folder may include.
allow() {
  [ -n "${allowed[$1]:-}" ] && return
  allowed[$1]=1
  for used in ${uses[$1]:-}; do allow "$used"; done
}

status=0
for folder in "${!uses[@]}"; do
  allowed=()
  allow "$folder"
  for used in $(sed -nE 's|^#include "(.*)/[^/]+"|\1|p' "src/$folder"/*.{h,cpp} 2>/dev/null | sort -u); do
    [ -n "${allowed[$used]:-}" ] && continue
    echo "src/$folder includes $used, but src/CMakeLists.txt doesn't let it"
    status=1
  done
done
[ $status = 0 ] && echo "every folder includes only what it declares"
exit $status
