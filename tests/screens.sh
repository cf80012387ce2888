#!/usr/bin/env bash
# Every screen that code or a layout names is one of the game's or listed as still to come, and never both. And each of
# the game's can open: somebody names it, or it shows itself. Otherwise tests/uncalled.txt says why it stays.
cd "$(dirname "$0")/.." || exit 1

names() { grep -rhoE "$@" | grep -oE '[A-Za-z]+"$' | tr -d '"' | sort -u; }

list=game/UI/Popup/ScreensToCome.h
built=$(names '(value="|file="Screens/)[A-Za-z]+"' content/layouts/Screens/Screens.xml)
to_come=$(names '"Popup[A-Za-z]+"' $list)
asked_for=$(names --exclude="${list##*/}" \
  '"Popup[A-Z][A-Za-z]*"| = "[A-Za-z]+Popup"|(Screens::[A-Za-z]+\(|ShowScreen\(|\.Screen = |screen=)"[A-Za-z]+"' \
  game content/layouts)

# Its own files do not count, but for a plain Show().
opened() {
  grep -rowF -f <(echo "$built") --include='*.cpp' --include='*.h' --include='*.xml' --include='*.json' \
    game content/layouts content/config | sed -E '/\/Screens\.xml:/d; /\/([A-Za-z0-9]+)\.[a-z]+:\1$/d; s/.*://'
  grep -rlE '^ +Show\(' game --include='*.cpp' | sed -E 's,.*/(.*)\.cpp,\1,'
}

waiting=$(sed -n 's,^Screens/,,p' tests/uncalled.txt | sort)
unopened=$(comm -23 <(echo "$built") <(opened | sort -u))

status=0
report() { [ -z "$1" ] || { echo "$2:" $1; status=1; }; }
report "$(comm -23 <(echo "$asked_for") <(sort -u <(echo "$built") <(echo "$to_come")))" 'There are no such screens'
report "$(comm -12 <(echo "$built") <(echo "$to_come"))" "Built, so $list need not name them"
report "$(comm -13 <(echo "$asked_for") <(echo "$to_come"))" "Nobody asks for these, which $list names"
report "$(comm -23 <(echo "$unopened") <(echo "$waiting"))" 'Nothing opens these'
report "$(comm -13 <(echo "$unopened") <(echo "$waiting"))" 'Opened or gone, so tests/uncalled.txt need not name them'
exit $status
