#!/usr/bin/env bash
# Every component of the game that layouts may name is in one of them, or made by code.
cd "$(dirname "$0")/.." || exit 1

sources() { find game -name '*.cpp' -exec cat {} + | tr -s '\n ' ' '; }
words() { grep -oE '[A-Za-z0-9]+' | sort -u; }

export LC_ALL=C
registered=$(sources | grep -oE 'ComponentRegistrations?<[^>]*>' | sed 's/^[^<]*<//' | words)
made=$(sources | grep -oE 'Add<[A-Za-z0-9]+>' | sed 's/^Add//' | words)
named=$(grep -rhoE '<[A-Za-z0-9]+' content/layouts content/packages | words)
unused=$(comm -23 <(echo "$registered") <(sort -u <(echo "$made") <(echo "$named")))
[ -z "$unused" ] || { echo "No layout names these and no code makes them:" $unused; exit 1; }
