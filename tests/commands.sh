#!/usr/bin/env bash
# The programs themselves, as the README calls them. $1 is the folder that holds them.
set -eux
programs=$1
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
cd "$folder"
unset DISPLAY WAYLAND_DISPLAY

"$programs/tovra" --headless --seconds 0.5 --data saved --shot played.png
"$programs/lab" shot boot --seconds 0.5 shot.png
cmp played.png shot.png
test -d saved/Preferences
"$programs/lab" shot boot-error error.png
"$programs/lab" shot gallery --size 1440x1080 --safe-area 50,20,50,0 gallery.png
"$programs/lab" trace lifecycle | grep "Room / Table *destroyed"
"$programs/lab" check
"$programs/lab" cards
"$programs/lab" world >world.txt
grep -q "Sprout Springs" world.txt
"$programs/lab" boot >boot.txt
grep -q "^Away for 7h 59m.* earned" boot.txt
ends() { test "$("$programs/lab" boot "${@:2}" | grep -Eo "^(In the game|At the error)" | xargs)" = "$1"; }
ends "In the game" --first-install
ends "In the game" --first-install --captive-portal
ends "In the game" --server-down
ends "At the error In the game" --offline
ends "At the error In the game" --captive-portal
ends "In the game At the error" --damaged-save

fails() { if "$@"; then return 1; fi; }
fails "$programs/tovra" --headless --seconds 1 --shot no/such/folder.png
fails "$programs/tovra" --headless --seconds soon
fails "$programs/lab" shot nothing shot.png
echo "{}" >empty.json
fails "$programs/lab" check --config empty.json
