#!/usr/bin/env bash
# Holds the list of the game's functions that neither the players' program nor the server's ever reaches against the
# build. Arguments: the compiler, both programs' own objects, and those of their layers, built with -g1.
set -euo pipefail
cd "$(dirname "$0")/.."
list=tests/uncalled.txt
compiler=$1 program=$2 server=$3
shift 3
folder=$(mktemp -d)
trap 'rm -r "$folder"' EXIT
export LC_ALL=C

# The linker follows the calls from both starts and from each registration. What it lacks here are libraries, and the
# developers' panels, which players do not have.
objcopy --redefine-sym main=main_of_server "$server" "$folder/server.o"
"$compiler" -fuse-ld=mold -nostdlib -no-pie -Wl,--gc-sections,--unresolved-symbols=ignore-all \
  -Wl,--entry=main,--undefined=main_of_server -o "$folder/reached" "$program" "$folder/server.o" "$@"

# What it has dropped is still described, but has no place. A function that was put into others lives where one of them
# does; where nothing is left of it there, it is taken to live.
dropped() {
  readelf --debug-dump=info --wide "$folder/reached" | awk '
    function named(at) {
      while (!(at in name) && (at in origin)) at = origin[at]
      return name[at]
    }
    function settle(  i, it) {
      for (i = 1; i <= copies; i++) { it = named(copy[i]); copied[it]; if (lives[i]) live[it] }
      for (i = 1; i <= inlines; i++) { it = named(inlined[i]); if (!(it in copied)) live[it] }
      for (i = 1; i <= bodies; i++) known[named(body[i])]
      copies = inlines = bodies = 0
      split("", name); split("", origin); split("", copied)
    }
    $1 ~ /^<[0-9a-f]+><[0-9a-f]+>:$/ {
      split($1, part, /[<>]+/); at = "0x" part[3]
      if (part[2] == 0) settle()
      if (part[2] <= 1) isPlaced = 0
      isFunction = $NF == "(DW_TAG_subprogram)"
      isCopy = $NF == "(DW_TAG_inlined_subroutine)"
      next
    }
    $2 == "DW_AT_linkage_name:" { name[at] = $NF; next }
    $2 == "DW_AT_specification:" || $2 == "DW_AT_abstract_origin:" {
      gsub(/[<>]/, "", $NF)
      if (isCopy) { copy[++copies] = $NF; lives[copies] = isPlaced } else origin[at] = $NF
      next
    }
    !isFunction { next }
    # Tables of live objects name them, whoever calls.
    $2 == "DW_AT_virtuality" { live[name[at]]; next }
    $2 == "DW_AT_inline" { if (/[( ]inlined\)/) inlined[++inlines] = at; body[++bodies] = at; next }
    $2 == "DW_AT_low_pc" || $2 == "DW_AT_ranges" {
      isPlaced = $NF !~ /^(0x)?0+$/
      body[++bodies] = at
      if (isPlaced) { copy[++copies] = at; lives[copies] = 1 }
    }
    END { settle(); for (it in known) if (!(it in live)) print it }' |
    grep -E '^_ZNK?(5Tovra|7Quelmar|6Server|7Desktop)' | grep -vE '[CD][0-5]I?E' | c++filt --no-params |
    sed 's/^Tovra:://; s/\[abi:cxx11\]//' | grep -vE '[< ]|operator|^Check::'
}

# A function in a header leaves no trace where nobody calls it. Its name stands in one place then.
unnamed() {
  find engine game program server -name '*.h' -o -name '*.cpp' | xargs cat | sed 's,//.*,,' | grep -oE '[A-Za-z_][A-Za-z0-9_]*' |
    sort | uniq -u >"$folder/once"
  find game program server -name '*.h' | xargs sed 's,//.*,,' | grep -oE '[ &*][A-Za-z_][A-Za-z0-9_]*\(' | tr -d ' &*(' |
    sort -u | comm -12 - "$folder/once"
}

changes=$(diff <(grep -vE '^(#|$|Screens/)' "$list" | sort -u) <(sort -u <(dropped) <(unnamed))) || true
sed -n 's/^> \(.*\)/Neither program reaches \1: delete it, or say in tests\/uncalled.txt why it stays./p
        s/^< \(.*\)/\1 is reached or gone: take it off tests\/uncalled.txt./p' <<<"$changes"
[ -z "$changes" ]
