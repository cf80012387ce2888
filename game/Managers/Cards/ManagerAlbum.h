#pragma once

#include <string>
#include <vector>

#include "game/Setting/Forward.h"

// All managers that the player may collect, whether he has them or not.
namespace Tovra::ManagerAlbum {

struct Section {
  // Or the event's id.
  std::string CountryId;
  // Those that the player can raise first, then those that only lack tokins, then the other unlocked ones.
  std::vector<Engine::Ptr<ManagerSetting>> Managers;
};

// One for each country or, in a card event, the one of the event's own managers. Where somebody can be raised
// comes first.
std::vector<Section> Sections();
// A card that was found before its country is open stays locked until then.
bool IsUnlocked(const ManagerSetting& manager);

bool IsHighToLow();
void ToggleOrder();

}  // namespace Tovra::ManagerAlbum
