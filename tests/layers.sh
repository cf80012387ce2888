#!/usr/bin/env bash
# A layer includes only itself and the layers below it, and so does a storey of game/.
cd "$(dirname "$0")/.." || exit 1

status=0
refuse() { grep -rnE "#include [\"<]($2)/" "$1" && status=1; }

refuse engine 'game|server|program|tools|tests|bench'
refuse server 'game|program|tools|tests|bench'
refuse game 'server|program|tools|tests|bench'
# What follows reads includes from the project's root, and so must all be.
grep -rnE '#include ("[^/"]*"|"\.|<game/)' engine server game && status=1

# What sets a type of live event apart stands in EventKind's table, so nobody else asks for a type by name.
grep -rn 'EventTypes::' game | grep -vE '^game/(Setting/Event|Managers/Events)/' && status=1

# The storeys of game/, the lowest first. A folder takes those within it along, unless they have a place of
# their own; "*" stands for the folders in one and not for its files, and "." for the files of game/ itself.
storeys='
  common         Util Quelmar
  base           . Core
  configuration  Setting
  saved_game     State
  economy        Economy
  managers       Managers Skins Looks Saving Online Downloads Ads Setting/Check
  interface      UI/Components UI/Widgets UI/Messages UI/Doobers UI/Popup UI/Popup/Purchase
  floor          Gameplay Input
  screens        UI/Popup/* UI/Hud UI/Tutorial
  boot           Boot'

grep -roE '^#include "game/[^"]+' game | awk -v storeys="$storeys" '
  function folder(path) { return path ~ /\// ? substr(path, 1, match(path, /\/[^\/]*$/) - 1) : "." }
  function storey(path,   inner, outer) {
    inner = folder(path)
    while (!(inner in height)) {
      outer = folder(inner)
      if (outer "/*" in height) return height[outer "/*"]
      if (outer == ".") return 0
      inner = outer
    }
    return height[inner]
  }
  BEGIN {
    count = split(storeys, lines, "\n")
    for (i = 1; i <= count; i++) {
      words = split(lines[i], word, " ")
      for (j = 2; j <= words; j++) { height[word[j]] = i; name[i] = word[1] }
    }
    FS = ":#include \""
  }
  {
    from = storey(substr($1, 6)); to = storey(substr($2, 6))
    if (!from) { print $1 " is in a folder without a storey"; failed = 1 }
    else if (to > from) { print $1 " (" name[from] ") includes " $2 " (" name[to] ")"; failed = 1 }
  }
  END { exit failed }' || status=1
exit $status
