#!/usr/bin/env bash
# Every screen that code or a layout names is one of the game's or listed as still to come, and never both.
cd "$(dirname "$0")/.." || exit 1

names() { grep -rhoE "$@" | grep -oE '[A-Za-z]+"$' | tr -d '"' | sort -u; }

list=game/UI/Popup/ScreensToCome.h
built=$(names '(value="|file="Screens/)[A-Za-z]+"' content/layouts/Screens/Screens.xml)
to_come=$(names '"Popup[A-Za-z]+"' $list)
asked_for=$(names --exclude="${list##*/}" \
  '"Popup[A-Z][A-Za-z]*"| = "[A-Za-z]+Popup"|(Screens::[A-Za-z]+\(|ShowScreen\(|\.Screen = |screen=)"[A-Za-z]+"' \
  game content/layouts)

status=0
report() { [ -z "$1" ] || { echo "$2:" $1; status=1; }; }
report "$(comm -23 <(echo "$asked_for") <(sort -u <(echo "$built") <(echo "$to_come")))" 'There are no such screens'
report "$(comm -12 <(echo "$built") <(echo "$to_come"))" "Built, so $list need not name them"
report "$(comm -13 <(echo "$asked_for") <(echo "$to_come"))" "Nobody asks for these, which $list names"
exit $status
