#!/usr/bin/env bash
# The programs themselves, as the README calls them. $1 is the folder that holds them.
set -eux
programs=$1
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
cd "$folder"
unset DISPLAY WAYLAND_DISPLAY

"$programs/tovra" --headless --seconds 3 --data saved
grep -q '"clid"' saved/GameStateBackup.json
"$programs/tovra" --headless --seconds 0.5 --data saved --shot played.png
"$programs/lab" shot boot --seconds 0.5 --data saved shot.png
cmp played.png shot.png
test -d saved/Preferences
"$programs/lab" shot boot-error error.png
"$programs/lab" shot panels panels.png
"$programs/lab" shot gallery --size 1440x1080 --safe-area 50,20,50,0 gallery.png
"$programs/lab" shot floor --location 1 --camera 1000 --after 2 --size 960x540 floor.png
"$programs/lab" trace lifecycle | grep "Room / Table *destroyed"
"$programs/lab" check
"$programs/lab" cards
"$programs/lab" crates --open 20000 --save saved/GameStateBackup.json
"$programs/lab" crates --open 500 --crate Crate6
"$programs/lab" away --hours 8 | grep -E "^ +20m +7h 40m +x1 "
cat >save.json <<'END'
{"clid": "1", "hppb": true, "gs": {"2": {"i": "2"}, "eventA": {"i": "eventA", "u": true},
  "1": {"i": "1", "u": true, "sr": {"lvl": 3}, "d": {"lvl": 2}, "gr": {"pg": {"l1r1": {"pgi": "l1r1"}}},
        "p": [{"k": "l1p1", "i": 1, "sk": "Strain1", "lv": 10}]}}}
END
"$programs/lab" rates --config "$programs/resources/Config/LocalGameConfig.json" --save save.json --json |
  grep -Fx '{"locations":[{"id":"1","grow":26.0,"processing":30.0,"dispensary":22.5,"multiplier":2.0,"bottleneck":"Dispensary","profit":45.0}]}'
"$programs/lab" report --days 1 | grep -E "^ +first_sale +minute 0"
"$programs/lab" torture save --runs 25
"$programs/lab" tutorial --kill
"$programs/lab" tutorial --clumsy --runs 10
"$programs/lab" torture crates --runs 25
"$programs/lab" torture purchase --runs 15
"$programs/lab" boot >boot.txt
grep -q "^Away for 7h 59m.* earned" boot.txt
ends() { test "$("$programs/lab" boot "${@:2}" | grep -Eo "^(In the game|At the error)" | xargs)" = "$1"; }
ends "In the game" --first-install
ends "In the game" --first-install --captive-portal
ends "In the game" --server-down
ends "At the error In the game" --offline
ends "At the error In the game" --captive-portal
ends "In the game At the error In the game" --damaged-save

fails() { if "$@"; then return 1; fi; }
fails "$programs/tovra" --headless --seconds 1 --shot no/such/folder.png
fails "$programs/tovra" --headless --seconds soon
fails "$programs/tovra" --headless --seconds 1 --data saved https://example.org
fails "$programs/lab" shot nothing shot.png
fails "$programs/lab" timeline --style idle
fails "$programs/lab" timeline --event eventNone
echo "{}" >empty.json
fails "$programs/lab" check --config empty.json
