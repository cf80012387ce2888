#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/Setting/Forward.h"

// All strains that the player may collect, whether he has them or not. It has the main game's order, also in
// an event.
namespace Tovra::StrainAlbum {

using Strains = std::vector<Engine::Ptr<StrainSetting>>;

struct Section {
  // Or the id of events.
  std::string LocationId;
  Strains Missing;
};

// Those that the player can raise first, and then the others that have the cards for their next level.
Strains Unlocked();
// The locations that have something to discover.
std::vector<Section> Sections();
// By rarity, those of the unlocked strains.
std::array<int, 4> SeedsAvailable();

bool IsHighToLow();
void ToggleOrder();

}  // namespace Tovra::StrainAlbum
