#!/usr/bin/env bash
# Checks what the sources below src/ include against the list that Folders.cmake writes, whose lines are
# folder:floor:folders it uses:folders it calls up
# Usage: check-folders.sh LIST
set -euo pipefail
grep -rE '^#include ".*/' src --include='*.h' --include='*.cpp' | awk -F: '
  function complain(text) { print text; failed = 1 }

  # The listed folder that a path lies in: the innermost one.
  function folderOf(path) {
    while (sub(/\/[^\/]*$/, "", path)) if (path in floor) return path
    return ""
  }

  function declare(folder, names, kind,    list, i) {
    for (i = split(names, list, " "); i > 0; --i) declared[folder, list[i]] = kind
  }

  NR == FNR { floor[$1] = $2; declare($1, $3, "USES"); declare($1, $4, "CALLS_UP"); next }

  {
    file = substr($1, 5)
    split($2, quoted, "\"")
    from = folderOf(file)
    to = folderOf(quoted[2])
    if (file !~ /\// || from == to) next
    if (from == "" || to == "") { complain($1 " or " quoted[2] " lies in no folder of src/CMakeLists.txt"); next }
    if (floor[from] > 0 && (floor[to] == 0 || to == "core")) next
    needed[from, to] = 1
    up = floor[to] > floor[from]
    kind = up ? "CALLS_UP" : "USES"
    if (up && floor[from] == 0) complain($1 " includes " quoted[2] ": the engine knows nothing of the game")
    else if (up && file ~ /\.h$/) complain($1 " includes " quoted[2] ": a header never includes a higher floor")
    else if (!((from, to) in declared) || declared[from, to] != kind)
      complain($1 " includes " quoted[2] ", but " from " has no " kind " " to)
  }

  END {
    for (entry in declared) {
      split(entry, pair, SUBSEP)
      if (!(entry in needed)) complain(pair[1] " names " pair[2] " under " declared[entry] ", but needs no such entry")
    }
    if (!failed) print "the floors hold"
    exit failed
  }' "$1" -
