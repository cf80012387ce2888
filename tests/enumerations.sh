#!/usr/bin/env bash
# The names of an enumeration repeat its list. The configuration and the layouts go by them, and the compiler cannot
# compare the two.
cd "$(dirname "$0")/.." || exit 1

grep -rlE 'EnumNames\([A-Za-z:]+\) \{' engine server game tools --include='*.h' --include='*.cpp' | xargs awk '
  function bare(text) { gsub(/[[:space:]"]/, "", text); sub(/,$/, "", text); return text }
  FNR == 1 { text = "" }
  { sub(/\/\/.*/, ""); text = text $0 " " }
  # At the end of each enumeration and of each list of names.
  /}/ {
    if (match(text, /enum (class )?[A-Za-z]+[^{;]*\{[^}]*\}/)) {
      list = substr(text, RSTART, RLENGTH)
      name = list; sub(/enum (class )?/, "", name); sub(/[^A-Za-z].*/, "", name)
      gsub(/^[^{]*\{|\}$/, "", list)
      values[FILENAME, name] = bare(list)
      text = substr(text, RSTART + RLENGTH)
    }
    if (match(text, /EnumNames\([A-Za-z:]+\) \{[^}]*\}/)) {
      list = substr(text, RSTART, RLENGTH)
      name = list; sub(/^EnumNames\(/, "", name); sub(/\).*/, "", name); sub(/.*:/, "", name)
      gsub(/^[^{]*\{ *return|; *\}$/, "", list)
      if (values[FILENAME, name] != bare(list)) { print FILENAME ": the names of " name " are not its list"; failed = 1 }
      compared++
      text = substr(text, RSTART + RLENGTH)
    }
  }
  END { exit failed || !compared }'
