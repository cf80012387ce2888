#!/usr/bin/env bash
# The programs themselves, as the README calls them. $1 is the folder that holds them, $2 the part below to try.
set -eux
programs=$1
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
cd "$folder"
unset DISPLAY WAYLAND_DISPLAY

play() { "$programs/tovra" --headless "$@"; }
lab() { "$programs/lab" "$@"; }
fails() { if "$@"; then return 1; fi; }

Plays() {
  play --seconds 3 --data saved
  grep -q '"clid"' saved/GameStateBackup.json
  test -d saved/Preferences
  play --seconds 0.5 --data saved --shot played.png
  lab shot boot --seconds 0.5 --data saved shot.png
  cmp played.png shot.png
  lab crates --open 20000 --save saved/GameStateBackup.json
}

Draws() {
  lab shot boot-error error.png
  lab shot panels panels.png
  lab shot gallery --size 1440x1080 --safe-area 50,20,50,0 gallery.png
  lab shot components components.png
  lab shot floor --location 1 --camera 1000 --after 2 --size 960x540 floor.png
}

Counts() {
  lab trace lifecycle | grep "Room / Table *destroyed"
  lab check
  lab cards
  lab crates --open 500 --crate Crate6
  lab away --hours 8 | grep -E "^ +20m +7h 40m +x1 "
  cat >save.json <<'END'
{"clid": "1", "hppb": true, "gs": {"2": {"i": "2"}, "eventA": {"i": "eventA", "u": true},
  "1": {"i": "1", "u": true, "sr": {"lvl": 3}, "d": {"lvl": 2}, "gr": {"pg": {"l1r1": {"pgi": "l1r1"}}},
        "p": [{"k": "l1p1", "i": 1, "sk": "Strain1", "lv": 10}]}}}
END
  lab rates --config "$programs/resources/Config/LocalGameConfig.json" --save save.json --json |
    grep -Fx '{"locations":[{"id":"1","grow":26.0,"processing":30.0,"dispensary":22.5,"multiplier":2.0,"bottleneck":"Dispensary","profit":45.0}]}'
  lab report --days 1 | grep -E "^ +first_sale +minute 0"
}

SurvivesKills() {
  lab torture save --runs 25
  lab torture crates --runs 25
  lab torture purchase --runs 15
}

TeachesWhoeverIsKilled() { lab tutorial --kill; }
TeachesWhoeverSlips() { lab tutorial --clumsy --runs 10; }

Boots() {
  lab boot >boot.txt
  grep -q "^Away for 7h 59m.* earned" boot.txt
  ends() { test "$(lab boot "${@:2}" | grep -Eo "^(In the game|At the error)" | xargs)" = "$1"; }
  ends "In the game" --first-install
  ends "In the game" --first-install --captive-portal
  ends "In the game" --server-down
  ends "At the error In the game" --offline
  ends "At the error In the game" --captive-portal
  ends "In the game At the error In the game" --damaged-save
}

Refuses() {
  fails play --seconds 1 --shot no/such/folder.png
  fails play --seconds soon
  fails play --seconds 1 --data saved https://example.org
  fails lab shot nothing shot.png
  fails lab timeline --style idle
  fails lab timeline --event eventNone
  echo "{}" >empty.json
  fails lab check --config empty.json
  # A goal whose title has no text, and one whose place is misspelt.
  sed -e 's/"goal-gift"/"goal-gitf"/' -e 's/"HighestLocation"/"HighestLocatoin"/' \
    "$programs/resources/Config/LocalGameConfig.json" >misspelt.json
  fails lab check --config misspelt.json >findings.txt
  grep 'goals2\[[0-9]*\].tk: there is no label "goal-gitf"' findings.txt
  grep 'goals2\[[0-9]*\].gt: there is no place of goals "HighestLocatoin"' findings.txt
}

"$2"
