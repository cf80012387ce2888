#!/usr/bin/env bash
# What the world gives players over days and weeks, as the developers' command tells it. $1 is its folder.
set -eux
programs=$1
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
cd "$folder"

"$programs/lab" world >world.txt
grep -q "Sprout Springs" world.txt
"$programs/lab" timeline --days 14 --style casual >months.txt
"$programs/lab" timeline --days 2 --style casual --csv days.csv >days.txt
awk -F, 'NR == 1 { for (i = 1; i <= NF; i++) column[$i] = i; columns = NF }
         NF != columns { exit 1 }
         END { exit NR != 3 || $column["Reason2"] != 2 || $column["1_IsUnlocked"] != "True" ||
                    $column["1_PreviousBottleneck"] != "" || $column["GameplayTime"] < 1000 }' days.csv
diff <(grep -E "^ +[12] " months.txt | tr -s " ") <(grep -E "^ +[12] " days.txt | tr -s " ")
"$programs/lab" timeline --days 60 --seed 4 --lessons >lessons.txt
grep -q CountryUnlockTutorial lessons.txt
"$programs/lab" timeline --days 3 --style keen >keen.txt
grep -q "Long waits: 0" keen.txt
# Who plays on at first has goals, events and gifts within a quarter of an hour.
for seed in 1 2 3 4; do "$programs/lab" timeline --days 1 --style hour --seed $seed; done >hour.txt
# Two of the twelve may be late by bad luck.
awk '/[*] (Goals|Events|Boosts)$/ && $3 < 15 { count++ } END { exit count < 10 }' hour.txt
goals_in() { awk '/ goals in / { print $1 }' "$1"; }
# Bad luck spoils one game in twenty, and one in three of some events, but not five in a row.
keeps_pace() {
  for seed in 1 2 3 4 5; do
    "$programs/lab" timeline --event $event --style $1 --seed $seed &>$1.txt && return
    cat $1.txt
    grep -q "the event does not keep its pace" $1.txt
  done
  return 1
}
for event in eventLemonade eventGoldRush eventFair eventPerfume eventWedding eventCastle; do
  keeps_pace casual
  keeps_pace keen
  # An hour each evening brings no less than three minutes three times a day.
  keeps_pace light
  keeps_pace evening
  test "$(goals_in evening.txt)" -ge "$(goals_in light.txt)"
  # What costs something there is felt. More games judge what is close to the limit.
  "$programs/lab" worth --events --only $event --seeds 2 ||
    "$programs/lab" worth --events --only $event --seeds 8
done
"$programs/lab" goals --days 15 --style casual
"$programs/lab" goals --days 15 --style keen
# A world whose tutorial cannot be finished.
sed -E 's/"apc": ?120/"apc":1e30/' "$programs/resources/Config/LocalGameConfig.json" >slow.json
"$programs/lab" timeline --days 7 --config slow.json >slow.txt
for fault in "nothing to buy for" "second location takes" "second country is not" "Day 7 brings nothing"; do
  grep -q "$fault" slow.txt
done
# Who never opens a country's later towns falls behind.
sed -E 's/("locations": ?\["[0-9]+")[^]]*/\1/g' "$programs/resources/Config/LocalGameConfig.json" >hermit.json
"$programs/lab" timeline --days 6 --config hermit.json >hermit.txt
"$programs/lab" timeline --days 6 >usual.txt
minutes_to_canada() { awk '/Country Canada/ { print int($3); exit }' "$1"; }
test "$(minutes_to_canada hermit.txt)" -ge $(($(minutes_to_canada usual.txt) + 10))
grep -Eq "^ +[1-4] .*Country Canada" months.txt
