/*
 * Fills the player's bag and opens the inventory popup on it, with or without milestone cards
 * waiting. Everything is added before the popup is shown, because OpenInventory ends by showing
 * it.
 */
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/MilestoneCards.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

void Hold(std::initializer_list<std::pair<const char*, int>> items) {
  for (const auto& [key, count] : items) InventoryManager::AddItem(key, count, "lab");
}

// A bag with one thing in it, and one that needs more than a row.
void OpenInventory(bool isFull) {
  Hold({{"boost_profit_2x_1h", 2}, {"chest-Crate1", 1}});
  // Both variants hold two kinds of item; the full one adds eight more, ten in all, with counts of
  // up to three digits. It also has one boost running, whose key must be known to the settings
  // since the result is dereferenced.
  if (isFull) {
    Hold({{"boost_profit_2x_10m", 120},
          {"boost_profit_2x_4h", 1},
          {"boost_cash_1h", 3},
          {"boost_cash_4h", 1}});
    Hold({{"chest-Crate2", 3}, {"chest-Manager1", 12}, {"chest-Crate6", 1}, {"chest-Manager2", 1}});
    ConsumableBoostManager::ActivateBoost(*GameSettingsManager::FindConsumableBoost("boost_profit_2x_1h"));
  }
  Screens::Show("PopupInventory");
}

void OpenWithMilestones(bool isLong) {
  EarnMilestoneCards(isLong ? 140 : 3);
  OpenInventory(isLong);
}

const ScreenSampleRegistration InventorySamples[] = {{"PopupInventory", OpenInventory},
                                                     {"PopupInventory milestones", OpenWithMilestones}};

}  // namespace
}  // namespace Tools::Lab
