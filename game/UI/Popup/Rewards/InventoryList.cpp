/*
 * Collects the held boosts or chests, according to its type, and turns them into slots. Refresh
 * lets the base class rebuild these first, and then decides from the result whether the list and
 * its hint show.
 */
#include "game/UI/Popup/Rewards/InventoryList.h"

#include <algorithm>

#include "game/Managers/Rewards/HeldItems.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<InventoryList> RegisteredInventoryList;

}  // namespace

void InventoryList::Refresh() {
  UIListController::Refresh();
  Object().SetActive(!DataItems().empty());
  const auto isEmpty = [](const InventoryItem& item) { return item == InventoryItem{}; };
  // This also holds for a list without slots. The hint is optional, so its reference is tested
  // first.
  if (_hint) _hint->SetActive(std::ranges::all_of(DataItems(), isEmpty));
}

void InventoryList::Fields(Engine::FieldList& f) {
  LimitedUIListController::Fields(f);
  f("Type", Type);
  f("Hint", _hint, Engine::FieldOption::MayBeAbsent);
}

std::vector<InventoryItem> InventoryList::GetDataItems() {
  std::vector<InventoryItem> items;
  // Whatever is not Boost lists chests, Empty included.
  if (Type == InventoryItemType::Boost) {
    for (auto& boost : HeldItems::Boosts()) items.push_back({.Boost = std::move(boost)});
  } else {
    for (auto& chest : HeldItems::Chests()) items.push_back({.Chest = std::move(chest)});
  }
  return FillExtraDataItems(ClampDataItems(std::move(items)));
}

}  // namespace Tovra
