#pragma once

#include <string>
#include <vector>

#include "game/Setting/Forward.h"

// All managers that the player may collect, whether he has them or not.
namespace Tovra::ManagerAlbum {

struct Section {
  // Or the event's id.
  std::string CountryId;
  // Those that can be upgraded first, then the other unlocked ones.
  std::vector<Engine::Ptr<ManagerSetting>> Managers;
};

// One for each country or, in a card event, the one of the event's own managers.
std::vector<Section> Sections();
// A card that was found before its country is open stays locked until then.
bool IsUnlocked(const ManagerSetting& manager);

bool IsHighToLow();
void ToggleOrder();

}  // namespace Tovra::ManagerAlbum
