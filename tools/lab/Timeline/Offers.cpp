#include "tools/lab/Timeline/Offers.h"

#include <algorithm>

#include "game/Economy/ConcentrateIncome.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tools/lab/Timeline/Floor.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// A rich player does not buy level by level: each purchase is as much bother as this share of his cash.
constexpr double Bother = 0.01;
// What one purchase of many milestones may take of the cash, so that some is left for the other rooms.
constexpr double BulkShare = 0.1;
// A gain in one room pays only when the other two keep up.
constexpr double RoomsToPay = 2;

// Keeps the best of the purchases that it is shown.
class Comparison {
 public:
  Comparison(const Budget& budget, double multiplier) : _budget(budget), _multiplier(multiplier) {}

  // One level, ten, those up to the next milestone, and those up to the last milestone within the bulk share.
  void ConsiderLevels(int level, const auto& milestones, auto priceOf, auto gainOf, auto buy) {
    const auto next =
        std::ranges::find_if(milestones, [=](const auto& milestone) { return milestone->Level > level; });
    if (next == milestones.end()) return;
    const auto consider = [&](int levels) {
      const double price = priceOf(levels);
      if (price > _budget.MostPrice) return false;
      Consider(price, gainOf(levels), [=] { return buy(levels); });
      return true;
    };
    const int toMilestone = (*next)->Level - level;
    if (!consider(1) || (toMilestone > 10 && !consider(10)) || !consider(toMilestone)) return;
    const auto beyond = std::partition_point(next + 1, milestones.end(), [&](const auto& milestone) {
      return priceOf(milestone->Level - level) <= BulkShare * _budget.Cash;
    });
    if (beyond != next + 1) consider((*(beyond - 1))->Level - level);
  }

  std::optional<Offer> Best;

 private:
  void Consider(double price, double gain, auto buy) {
    const double profit = gain * _multiplier / RoomsToPay;
    if (!(profit > 0) || price / profit > _budget.LongestPayback) return;
    const double rank = (price + Bother * _budget.Cash) / profit;
    if (!Best || rank < Best->Rank) Best = Offer{price, price / profit, rank, buy};
  }

  Budget _budget;
  double _multiplier;
};

// By which its row's machine, if it has one, multiplies what a table grows.
double MachineFactor(const GrowLocationState& location, const PlotState& table) {
  if (!ConcentrateIncome::AppliesAt(location)) return 1;
  const auto& row = GameSettingsManager::FindPlotGroupForPlot(table.PlotKey);
  return ConcentrateIncome::OfRow(location, *location.GrowRoom->FindPlotGroup(row->PlotGroupId), 1);
}

void ConsiderTables(Comparison& comparison, GrowLocationState& location) {
  GameStateQuery& query = *GameStateQuery::Instance();
  for (const auto& table : location.AssignedPlots()) {
    const double factor = MachineFactor(location, *table);
    comparison.ConsiderLevels(
        table->Level, table->MilestoneSettings(),
        [&](int levels) { return table->GetUpgradePriceForNextLevels(levels); },
        [&](int levels) {
          const auto raised = query.GetPlotBaseProductionStats(location, table->Index, table->Level + levels);
          return factor * (raised.ProfitPerSecond() - table->BaseProfitPerSecond());
        },
        [table](int levels) {
          const auto source =
              levels > 1 ? ETableLevelupSource::MaxUpgrade : ETableLevelupSource::SingleUpgrade;
          return GrowLocationManager::Instance()->UpgradePlot(table, levels, source).Result ==
                 EUpgradePlotResult::SUCCESS;
        });
  }
}

void ConsiderRoom(Comparison& comparison, RoomState& room, auto rateAtLevel) {
  comparison.ConsiderLevels(
      room.Level, room.MilestoneSettings(),
      [&](int levels) { return room.GetUpgradeCostToLevel(room.Level + levels); },
      [&](int levels) { return rateAtLevel(room.Level + levels) - rateAtLevel(room.Level); },
      [&room](int levels) { return Floor::BuyLevels(room, levels); });
}

}  // namespace

std::optional<Offer> FindBestOffer(GrowLocationState& location, const Budget& budget) {
  GameStateQuery& query = *GameStateQuery::Instance();
  const double grown = location.GrowRoom->BaseProductionPerSecond();
  const double bottled = location.ProcessingRoom->BaseTransportationPerSecond();
  const double sold = location.Dispensary->BaseProfitPerSecond();

  Comparison comparison(budget, query.BaseProfitMultiplierForLocation(location));
  const auto isWanted = [&](double rate) {
    return budget.IsForAnyRoom || rate <= std::min({grown, bottled, sold});
  };
  if (isWanted(grown)) ConsiderTables(comparison, location);
  if (isWanted(bottled)) {
    ConsiderRoom(comparison, *location.ProcessingRoom, [&](int level) {
      return query.GetProcessingRoomState(location, level)->BaseTransportationPerSecond();
    });
  }
  if (isWanted(sold)) {
    ConsiderRoom(comparison, *location.Dispensary,
                 [&](int level) { return query.GetDispensaryStats(location, level)->BaseProfitPerSecond(); });
  }
  return comparison.Best;
}

}  // namespace Tools::Lab
