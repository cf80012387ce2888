/*
 * Finds a concentrate's picture by its name in one of two lists of the current skin; the public
 * functions differ only in the list they pass.
 */
#include "game/Gameplay/Rooms/ConcentrateIcons.h"

#include "engine/Graphics/Sprite.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"

namespace Tovra::ConcentrateIcons {
namespace {

const Engine::Sprite* FindInSkin(std::vector<const Engine::Sprite*> LocationSkinConcentrate::*icons,
                                 std::string_view key) {
  // A skin of another type has no such lists, so the cast fails and there is no picture.
  const auto* skin = dynamic_cast<LocationSkinConcentrate*>(LocationSkinManager::CurrentLocationSkin().Get());
  if (!skin) return nullptr;
  for (const Engine::Sprite* icon : skin->*icons) {
    // Empty entries are passed over, and the first match wins.
    if (icon && icon->Name == key) return icon;
  }
  return nullptr;
}

}  // namespace

const Engine::Sprite* Raw(std::string_view key) {
  return FindInSkin(&LocationSkinConcentrate::ConcentrateIcons, key);
}

const Engine::Sprite* Bottled(std::string_view key) {
  return FindInSkin(&LocationSkinConcentrate::ConcentrateBottlerProductionIcons, key);
}

}  // namespace Tovra::ConcentrateIcons
