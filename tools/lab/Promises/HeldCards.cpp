/*
 * Turns one inventory, that of the event where the player stands or else that of the business,
 * into sums by rarity and sort of card. The prefix of an item tells the sort, and the rest is the
 * id of its setting.
 */
#include "tools/lab/Promises/HeldCards.h"

#include "engine/Records/EnumNames.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tools::Lab {

using namespace Tovra;

std::map<std::string, int> HeldCards() {
  std::map<std::string, int> cards;
  const auto count = [&cards](const auto& setting, const std::string& kind, int held) {
    // Adds up, since many items share a line: 3 of one Common strain and 4 of another give 7. An
    // item without a setting is left out.
    if (setting) cards[std::string(Engine::EnumName(setting->Rarity)) + kind] += held;
  };
  const auto& event = EventManager::CurrentLocationEventState();
  for (const auto& [item, held] :
       event ? event->Inventory() : BaseNonComponent::gameState()->Business->InventoryState) {
    if (item.starts_with("sc")) count(GameSettingsManager::FindStrain(item.substr(2)), " strain cards", held);
    if (item.starts_with("mc_"))
      count(GameSettingsManager::FindManager(item.substr(3)), " manager cards", held);
  }
  return cards;
}

}  // namespace Tools::Lab
