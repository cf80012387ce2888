/*
 * Gathers the boosts of one row into a plain snapshot. Of first fills in what holds without an
 * active manager boost, then adds what the manager's card brings. The result does not follow later
 * changes, so callers must ask again.
 */
#include "game/Gameplay/GrowRoom/RowBoosts.h"

#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"

using namespace Engine;

namespace Tovra {

RowBoosts RowBoosts::Of(const GrowLocationState& location, std::string_view plotGroupId) {
  const DefaultSettings& defaults = GrowLocationState::Defaults();
  const auto& setting = location.LocationSetting();
  // The two boosts add up before they multiply the base: with 1.5 and 0.5, a base of 100 becomes
  // 200, and a skill of 1.2 makes it 240.
  const float pace = ManagerBoostQuery::ActiveSweeperWalkSpeedMultiplier(location, plotGroupId) +
                     PowerStationManager::GetActiveBoostEffect(location.CountryId(), location.LocationId,
                                                               BoosterTypes::SweeperSpeed);
  RowBoosts boosts{
      .ExtraSweepers = ManagerBoostQuery::ActiveExtraSweeperCount(location, plotGroupId),
      .SweeperSpeed = defaults.SweeperSpeedBase * pace *
                      ActiveSkills::At(location.LocationId, SkillTreeSkills::CollectorSpeed).value_or(1),
      .TapSeconds = defaults.TapWorkerTimeChunk * (setting ? setting->GrowRoomTapMulitplier : 1)};

  const auto& row = location.GrowRoom->FindPlotGroup(plotGroupId);
  const Ptr<ManagerLocationState> manager = row ? row->Manager() : nullptr;
  // Without an active boost the flags stay false and the tap keeps its basic worth, while sweepers
  // and speed stand as computed above.
  if (!manager || !manager->IsBoostActive() || !manager->Setting()) return boosts;
  const ManagerSetting& card = *manager->Setting();
  boosts.IsManagerActive = true;
  boosts.HasSuperBuds = card.HasBoostType(BoosterTypes::SuperBuds);
  boosts.HasSuperTap = card.HasBoostType(BoosterTypes::SuperTap);
  // Just one multiplier applies: a card with Profit uses that one, and TapProduction is then not
  // asked.
  boosts.TapSeconds *= ManagerBoostQuery::ActiveMultiplierForManager(
      manager, card.HasBoostType(BoosterTypes::Profit) ? BoosterTypes::Profit : BoosterTypes::TapProduction);
  return boosts;
}

}  // namespace Tovra
