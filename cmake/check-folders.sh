#!/usr/bin/env bash
# Fails when a source below src/ includes a folder that its own folder doesn't declare to use.
# Each line of the given list: a folder, then all that it may include.
set -euo pipefail
status=0
while read -r folder rest; do
  for used in $(sed -nE 's|^#include "(.*)/[^/]+"|\1|p' "src/$folder"/*.{h,cpp} 2>/dev/null | sort -u); do
    [[ " $folder $rest " == *" $used "* ]] && continue
    echo "src/$folder includes $used, but src/CMakeLists.txt doesn't let it"
    status=1
  done
done <"$1"
[ $status = 0 ] && echo "every folder includes only what it declares"
exit $status
