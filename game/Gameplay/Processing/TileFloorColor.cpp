/*
 * Gives each of three sets of tiles its own colour. New colours show only once Refresh is called.
 */
#include "game/Gameplay/Processing/TileFloorColor.h"

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<TileFloorColor> RegisteredTileFloorColor;

namespace {

void Tint(const std::vector<Ref<SpriteRenderer>>& tiles, Color color) {
  for (const Ref<SpriteRenderer>& tile : tiles) {
    // Empty places in the list are skipped, and alpha is set to 1 in place of the colour's own.
    if (tile) tile->SetColor({color.R, color.G, color.B, 1});
  }
}

}  // namespace

void TileFloorColor::Refresh() {
  Tint(TilesA, ColorA);
  Tint(TilesB, ColorB);
  Tint(TilesC, ColorC);
}

void TileFloorColor::Fields(FieldList& f) {
  f("ColorA", ColorA);
  f("ColorB", ColorB);
  f("ColorC", ColorC);
  f("TilesA", TilesA);
  f("TilesB", TilesB);
  f("TilesC", TilesC);
}

}  // namespace Tovra
