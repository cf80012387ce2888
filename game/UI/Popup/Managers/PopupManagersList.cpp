/*
 * Fills the list with the managers who fit the role, and in a grow room the row, that the popup
 * holds at that moment. The order comes from a map whose key carries the sorting rules, and each
 * card is then handed its manager and told to refresh.
 */
#include "game/UI/Popup/Managers/PopupManagersList.h"

#include <map>
#include <tuple>

#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Managers/PopupManagers.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<PopupManagersList> RegisteredPopupManagersList;

// Empty means no restriction: another role, no row given, or a row that isn't found.
std::string_view RequiredKey(const PopupManagers& screen) {
  if (screen.Role != ManagerRoles::GrowRoom || screen.PlotGroupId.empty()) return {};
  const auto& row = GameSettingsManager::FindPlotGroup(screen.PlotGroupId);
  return row ? row->RequiredItemId : std::string_view();
}

}  // namespace

std::vector<Ptr<ManagerLocationState>> PopupManagersList::GetDataItems() {
  const PopupManagers& screen = *PopupManagers::Instance();
  const std::string_view required = RequiredKey(screen);
  // False sorts before true, so the unlocked lead. The exact key comes last because two keys that
  // differ in case alone would otherwise overwrite each other.
  std::map<std::tuple<bool, int, std::string, std::string>, Ptr<ManagerLocationState>> sorted;
  for (const auto& setting : GameSettingsManager::FindManagersForCountry(screen.Role)) {
    // Stands before the filter so that managers left out of the list get their record too.
    const auto manager = locationState()->FindOrCreateManager(*setting);
    if (!required.empty() && setting->Key != required) continue;
    sorted[{!manager->IsUnlocked(), setting->RaritySortWeight(), Strings::ToLower(setting->Key),
            setting->Key}] = manager;
  }
  std::vector<Ptr<ManagerLocationState>> managers;
  for (const auto& [order, manager] : sorted) managers.push_back(manager);
  return managers;
}

void PopupManagersList::RefreshDisplayItem(PopupManagerListItem& card,
                                           const Ptr<ManagerLocationState>& manager) {
  card.Manager = manager;
  card.Refresh();
}

}  // namespace Tovra
