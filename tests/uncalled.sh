#!/usr/bin/env bash
# Holds the list of functions that nothing in the game calls against its objects, so that a forgotten one is found.
# Arguments: the objects of the game and its program, built with -g1. Functions in headers leave no trace there.
set -euo pipefail
list=$(dirname "$0")/uncalled.txt

# A call leaves a relocation, or else a note that the function was put into its caller. A constructor or destructor
# has several names.
uncalled() {
  readelf --relocs --symbols --debug-dump=info --wide "$@" | awk '
    function plain(name) { gsub(/C[1-4]E/, "C1E", name); gsub(/D[0-4]E/, "D1E", name); return name }
    /^Relocation section/ { counts = $3 !~ /debug|eh_frame/; next }
    counts && $3 ~ /^R_/ { called[plain($5)]; next }
    /DW_AT_linkage_name/ { name = $NF; next }
    /DW_AT_inline .*\(inlined\)/ { called[plain(name)]; next }
    $4 == "FUNC" && $5 == "GLOBAL" && $7 != "UND" && $8 ~ /^_ZNK?(5Tovra|7Quelmar)/ { defined[plain($8)] }
    END { for (name in defined) if (!(name in called)) print name }' |
    c++filt --no-params | sed 's/^Tovra:://; s/\[abi:cxx11\]//' | sort -u
}

export LC_ALL=C
changes=$(diff <(grep -vE '^(#|$)' "$list" | sort -u) <(uncalled "$@")) || true
sed -n 's/^> \(.*\)/Nothing in the game calls \1: delete it, or say in tests\/uncalled.txt why it stays./p
        s/^< \(.*\)/\1 has a caller or is gone: take it off tests\/uncalled.txt./p' <<<"$changes"
[ -z "$changes" ]
