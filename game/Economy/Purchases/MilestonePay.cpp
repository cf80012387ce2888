/*
 * Picks between two sources of pay: the drop that the milestone names, for tables at events and
 * for players in the reward group, and otherwise the fixed tokins of the table's location.
 * Whatever comes out below 1, or finds no source, ends as an empty pay.
 */
#include "game/Economy/Purchases/MilestonePay.h"

#include <algorithm>
#include <array>

#include "game/Core/PlayedGame.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra {
namespace {

namespace Types = MilestoneDropTypes;

constexpr std::array PaidAnywhere = {Types::Tokin, Types::Gem, Types::LootTable};
constexpr std::array PaidAtEvents = {Types::EventSkillPoint, Types::Gear};

}  // namespace

MilestonePay MilestonePay::Of(const PlotState& table, const PlotMilestoneSetting& milestone) {
  const bool isAtEvent = EventQueries::IsEventId(table.LocationId);
  MilestonePay pay;
  if (isAtEvent || PlayedGame::State()->IsMilestoneRewardGroup()) {
    const std::string_view type = milestone.MilestoneDropType;
    // A type outside these lists pays nothing, with no return to the location's tokins: Gear at
    // home stays empty even for a player in the reward group.
    const bool isPaid = std::ranges::count(PaidAnywhere, type) > 0 ||
                        (isAtEvent && std::ranges::count(PaidAtEvents, type) > 0);
    if (isPaid) pay = {type, milestone.DropValue()};
  } else if (const auto& location = GameSettingsManager::FindLocation(table.LocationId)) {
    pay = {Types::Tokin, location->TokinsPerMilestone};
  }
  // Drops the type along with the amount, so that an amount of 0 leaves no type behind.
  return pay.Amount < 1 ? MilestonePay() : pay;
}

}  // namespace Tovra
