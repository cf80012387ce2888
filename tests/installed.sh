#!/usr/bin/env bash
# The game runs from where it is installed, from any folder and with its sources gone.
#   tests/installed.sh BUILD_FOLDER
set -euo pipefail
sources=$(cd "$(dirname "$0")/.." && pwd)
prefix=$(mktemp -d)
trap 'rm -rf "$prefix"' EXIT

cmake --install "$1" --prefix "$prefix" >/dev/null
if [ -n "$(find "$prefix" -type l)" ]; then
  echo "these are links, which may lead back to the sources:"
  find "$prefix" -type l
  exit 1
fi
for file in bin/tovra bin/tovra-server share/applications/tovra.desktop \
  share/icons/hicolor/scalable/apps/tovra.svg share/doc/tovra/server.md; do
  [ -s "$prefix/$file" ] || { echo "$file is missing"; exit 1; }
done

# An empty folder lies over the sources, where the system allows that.
hidden=()
if unshare --map-root-user --mount true 2>/dev/null; then
  hidden=(unshare --map-root-user --mount sh -c 'mount -t tmpfs none "$0" && exec "$@"' "$sources")
fi
cd /
"${hidden[@]}" "$prefix/bin/tovra" --headless --seconds 20 --size 640x360 --shot "$prefix/game.png"
[ -s "$prefix/game.png" ]
