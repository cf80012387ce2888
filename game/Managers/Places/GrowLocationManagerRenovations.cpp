/*
 * Renovates locations, for cash or, with the tutorial, for nothing. PrestigeLocation and
 * DoInstantLocationPrestige both ask CanPrestigeLocation first, change the location within the
 * payment's callback and save at the end. An instant renovation pays the milestones again:
 * PayMilestonesAgain grants them from the location's own sums, while
 * BuildInstantPrestigeMilestoneDrops lists them one by one for analytics and grants nothing.
 */
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

using PrestigeResult = EPrestigeGrowLocationResult;

constexpr std::string_view RewardSource = "instant_prestige_purchase";

// The floor shows the current location only.
void SettleGoodsOf(const GrowLocationState& location) {
  if (location.LocationId == BaseComponent::gameState()->CurrentLocationId) {
    Presentation::Current().Floor().SettleGoods();
  }
}

// Only describes a reward. A milestone of level 25 without a type, at 5 tokins, gives a Tokin drop
// of 5 with StartLevel 25. One that pays nothing again still gives a drop, with its milestone and
// level but no type.
PlotMilestoneDrop DropPaidAgain(const Engine::Ptr<PlotMilestoneSetting>& milestone, int tokins,
                                bool includeCardsAndSkills) {
  PlotMilestoneDrop drop{.Milestone = milestone, .StartLevel = milestone->Level};
  const std::string& type = milestone->MilestoneDropType;
  // A milestone that names no type counts as one that pays tokins.
  if (type.empty() || type == MilestoneDropTypes::Tokin) {
    if (tokins <= 0) return drop;
    drop.DropType = MilestoneDropTypes::Tokin;
    drop.Amount = tokins;
  } else if (includeCardsAndSkills && type == MilestoneDropTypes::LootTable &&
             milestone->LocationId.empty()) {
    // Only a milestone that is bound to no location comes here. The amount is 1 because it names
    // one table, not a quantity.
    drop.DropType = type;
    drop.Amount = 1;
    drop.LootTableId = milestone->mDropValueString;
  } else if (includeCardsAndSkills && type == MilestoneDropTypes::EventSkillPoint &&
             milestone->DropValue() > 0) {
    drop.DropType = type;
    drop.Amount = milestone->DropValue();
  }
  return drop;
}

}  // namespace

PrestigeResult GrowLocationManager::PrestigeLocation(std::string_view locationId) {
  if (const PrestigeResult answer = CanPrestigeLocation(locationId); answer != PrestigeResult::SUCCESS)
    return answer;
  const auto location = FindGrowLocationState(locationId);
  // The tutorial is singled out before NextPrestige is read, so no price is needed for it.
  if (locationId == TUTORIAL_LOCATION_ID) {
    RenovateTutorial(*location);
  } else if (!location->DeductCash(location->NextPrestige()->Cost(), [&] { location->Prestige(); })) {
    return PrestigeResult::NOT_ENOUGH_CASH;
  }
  SaveRequests::SaveEverywhere();
  return PrestigeResult::SUCCESS;
}

// It costs nothing: the tutorial's cash and boost go with the player to the first location.
void GrowLocationManager::RenovateTutorial(GrowLocationState& tutorial) {
  // The goods are settled while the tutorial's tables are still there, as this kind of renovation
  // does not keep them.
  SettleGoodsOf(tutorial);
  tutorial.Prestige();
  const auto first = FindOrCreateLocationState(FIRST_LOCATION_ID);
  // The rollover is a fixed extra, paid even if the tutorial's country has no cash. With 500 there
  // and a rollover of 100, the first location's country gets 600.
  first->countryState()->AddCash(tutorial.countryState()->Cash() +
                                 defaultSettings().TutorialPrestigeCashRollover);
  CopyAdBoost(TUTORIAL_LOCATION_ID, FIRST_LOCATION_ID);
}

PrestigeResult GrowLocationManager::DoInstantLocationPrestige(std::string_view locationId, bool instant) {
  if (const PrestigeResult answer = CanPrestigeLocation(locationId); answer != PrestigeResult::SUCCESS)
    return answer;
  const auto location = FindGrowLocationState(locationId);

  int milestones = 0;
  const bool isPaid = location->DeductCash(location->NextPrestige()->Cost(), [&] {
    // A negative number of expansions adds nothing to the total.
    gameState()->Totals->RoomExpansionCount += std::max(0, location->ExpansionsAdded);
    // An instant renovation keeps the tables, so their goods can stay on the floor; otherwise they
    // are settled first.
    if (instant) {
      milestones = PayMilestonesAgain(*location);
    } else {
      SettleGoodsOf(*location);
    }
    // This comes last, since the payout and the count of expansions read the location as it was
    // before the renovation.
    location->InstantPrestige(instant);
  });
  if (!isPaid) return PrestigeResult::NOT_ENOUGH_CASH;

  // Listeners hear of it after the payment is through. Without an instant renovation the number is
  // still 0 and nothing is sent.
  if (milestones > 0) GameEvents::Trigger_PlotMilestonesReawarded(location->LocationId, milestones);
  SaveRequests::SaveEverywhere();
  return PrestigeResult::SUCCESS;
}

bool GrowLocationManager::PaysCardsAndSkillsAgain(const GrowLocationState& location) {
  return location.IsEventLocation() || gameState()->IsMilestoneRewardGroup();
}

// The number given back is that of the location's milestones, whether or not tokins, cards or
// skill points were paid for them.
int GrowLocationManager::PayMilestonesAgain(GrowLocationState& location) {
  GameState& state = *gameState();
  const int milestones = location.LocationMilestoneCount();
  state.Totals->GlobalTableMilestonesPurchased += milestones;
  state.Totals->GlobalTablesPurchased += location.AssignedPlotCount();
  if (const int tokins = location.MilestonePrestigeTokinRewardCount(); tokins > 0) {
    state.AddTokinsAtLocation(tokins, location.LocationId, RewardSource);
  }

  if (PaysCardsAndSkillsAgain(location)) {
    // The location's id also serves to find the event. The loot tables are not opened here: their
    // ids wait in the event's list, or in that of the business where there is no event state.
    const auto event = state.Challenges->FindEventState(location.LocationId);
    auto& lootTables = event ? event->PendingMilestoneLootTables : state.Business->PendingMilestoneLootTables;
    for (const auto& milestone : location.PrestigeMilestoneCards()) {
      lootTables.push_back(milestone->mDropValueString);
    }
    if (const int points = location.MilestonePrestigeSkillRewardCount(); points > 0) {
      state.AddSkillPointsAtLocation(points, location.LocationId, RewardSource);
    }
  }
  // The list is built from the completed milestones, so it has to be made before InstantPrestige
  // changes the location.
  AnalyticsManager::SendTableLevelupBatch(
      BuildInstantPrestigeMilestoneDrops(location, PaysCardsAndSkillsAgain(location)),
      ETableLevelupSource::VipRenovation);
  return milestones;
}

GrowLocationManager::MilestonePairs GrowLocationManager::BuildInstantPrestigeMilestoneDrops(
    GrowLocationState& location, bool includeCardsAndSkills) const {
  const auto setting = location.LocationSetting();
  const int tokinsPerMilestone = setting ? setting->TokinsPerMilestone : 0;
  MilestonePairs pairs;
  for (const auto& plot : location.AssignedPlots()) {
    for (const auto& milestone : plot->CompletedMilestones()) {
      // At an event each milestone has its own amount, elsewhere the location sets one for all. At
      // 5 per milestone, a table with two completed tokin milestones gives two pairs of 5 each.
      // Without a setting the amount is 0.
      const int tokins = location.IsEventLocation() ? milestone->DropValue() : tokinsPerMilestone;
      pairs.emplace_back(plot, DropPaidAgain(milestone, tokins, includeCardsAndSkills));
    }
  }
  return pairs;
}

}  // namespace Tovra
