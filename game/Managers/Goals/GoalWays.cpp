/*
 * Finds where the player can act on a goal at this moment and answers with a Destination, which is
 * empty if there is nowhere. For goals tied to a place, FindPlaces lists the towns in order of
 * preference, and FirstWay takes the first in which a search finds a table or a manager's post.
 * The other ways test whether a card, crate, deal or boost is within reach and name the screen to
 * open. Asking can change the game's state, since FindNewTable has the rows built of a town that
 * has none.
 */
#include "game/Managers/Goals/GoalWays.h"

#include <algorithm>
#include <vector>

#include "game/Ads/AdManager.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Purchases/AdBoostExtension.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Goals/GoalMeasures.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Store/DailyDeal.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/FindRecord.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra::GoalWays {
namespace {

using GoalMeasures::Player;
using Place = Engine::Ptr<GrowLocationState>;
using Places = std::vector<Place>;
using Table = Engine::Ptr<PlotState>;

bool IsHome(const GrowLocationState& place) { return place.LocationId == EconomyQueries::HomeTown(); }

// In the order in which he would go there.
Places FindPlaces(const GoalState& goal, bool countsAtEvents) {
  // The goal must have a kind here. An event's goal gets the event's place or nothing, never a
  // town.
  if (goal.Kind()->IsOfEvent()) {
    const auto& event = EventManager::LivePlayerEvent();
    const auto& place = event ? Player().FindLocationState(event->Key) : NoRecord<GrowLocationState>;
    return place ? Places{place} : Places();
  }
  Places places = EconomyQueries::AllUnlockedNonEventLocations();
  std::ranges::reverse(places);
  // Unlocked towns A, B and C with B as home become C, B, A and then B, C, A. The partition has to
  // be a stable one, or the order of the other towns would be lost.
  std::ranges::stable_partition(places, [](const Place& place) { return IsHome(*place); });
  // An event's place goes before home, but only if the player is there now and the goal counts
  // what is done there.
  if (countsAtEvents && EventManager::IsCurrentLocationEvent())
    places.insert(places.begin(), BaseNonComponent::gameState()->CurrentLocationState());
  return places;
}

template <class Find>
Destination FirstWay(const Places& places, Find find) {
  for (const Place& place : places) {
    Destination way = find(place);
    if (!way) continue;
    // The search says what to do in a place, and the place itself is filled in here. What it
    // returns must therefore count as a way before it has a place.
    way.Place = place->LocationId;
    return way;
  }
  return {};
}

Destination To(const Table& table) {
  return table ? Destination{.At = Spot::Table, .Table = table->Index} : Destination();
}

// What waits there is his on arrival.
bool WillHaveCash(const GrowLocationState& place, double price) {
  // With 30 waiting there, a price of 100 needs 70 in the purse. A price of 20 needs nothing, as
  // the difference is kept from falling below 0.
  return place.countryState()->HasCash(std::max(0.0, price - place.UncollectedCash));
}

Table FindNewTable(const Place& place) {
  using enum FloorPurchases::TableOffer;
  // A town that he has never visited has no rows yet.
  if (place->GrowRoomCount() == 0) place->CreateBuiltPlotGroups();
  for (const auto& [id, row] : place->GrowRoom->AllPlotGroups()) {
    for (const Table& table : row->Plots()) {
      // A table without a setting is treated as planted and so passed over. That also keeps the
      // price below from being asked of a setting that is not there.
      const auto offer = table->plotSetting() ? FloorPurchases::OfferOf(*table) : Planted;
      if (offer == Ready || (offer == NeedsCash && WillHaveCash(*place, table->plotSetting()->UnlockCost())))
        return table;
    }
  }
  return nullptr;
}

Table FindTableToRaise(const Place& place) {
  // This is a copy, so striking tables from it leaves the town's own list alone.
  std::vector<Table> tables = place->AssignedPlots();
  // Two prices are at work: a table stays in if its next level can be paid for, but the choice
  // among those left goes by the price of the next milestone. The table chosen may thus need
  // several visits to reach it.
  std::erase_if(tables, [&](const Table& table) {
    return table->MaxLevelReached() || !WillHaveCash(*place, table->GetNextLevelUpgradePrice());
  });
  const auto cheapest = std::ranges::min_element(
      tables, {}, [](const Table& table) { return table->GetNextMilestoneUpgradePrice(); });
  // With no table left, min_element returns the end, which must not be read.
  return cheapest == tables.end() ? nullptr : *cheapest;
}

// Whoever has not joined the event begins with that.
Destination ToInvitation() {
  const EventOccasion occasion = EventOccasion::Now();
  if (occasion.What != EventOccasion::Kind::Open || !EventManager::IsPlayerEligible()) return {};
  return {.Screen = "PopupEventBegin", .Key = occasion.Event->Key};
}

// The cards of a card event are raised there, and all others at home.
template <class CanRaise>
Destination ToCards(const char* screen, CanRaise canRaise) {
  const std::string& here = Player().CurrentLocationId;
  // The place the player is in comes first, and then the way names a screen and no place.
  // Otherwise he is sent home, if a card can be raised there.
  if (EventManager::CurrentKind().IsCardBased && canRaise(here)) return {.Screen = screen};
  const std::string home = EconomyQueries::HomeTown();
  return canRaise(home) ? Destination{.Place = home, .Screen = screen} : Destination();
}

bool CanPayWithGems(int price) { return Player().Gems() >= price; }

bool CanTake(const DailyDeal& deal) {
  // A deal for an ad asks for no price. Any other needs both its gems and its tokins to be at
  // hand.
  if (deal.Setting().RequiresAdView()) return AdManager::MayWatch();
  return CanPayWithGems(deal.GemCost()) && Player().Tokins() >= deal.TokinCost();
}

Destination ToStoreAtHome() {
  return {.Place = EconomyQueries::HomeTown(), .Screen = "PopupStore", .Key = "Crates"};
}

}  // namespace

Destination ToNewTable(const GoalState& goal) {
  const Destination table = FirstWay(FindPlaces(goal, goal.IsTournamentGoal),
                                     [](const Place& place) { return To(FindNewTable(place)); });
  // A way that was found is returned as it is. Without one, an event's goal may still lead to the
  // invitation, and other goals get an empty answer.
  return table || !goal.Kind()->IsOfEvent() ? table : ToInvitation();
}

Destination ToTableLevels(const GoalState& goal) {
  return FirstWay(FindPlaces(goal, goal.IsTournamentGoal),
                  [](const Place& place) { return To(FindTableToRaise(place)); });
}

Destination ToPlant(const GoalState& goal) {
  // The place of a running event is left out, as the seeds below are counted for the main game
  // alone.
  const Places places = FindPlaces(goal, false);
  const Destination plant = FirstWay(places, [&](const Place& place) {
    return To(
        FirstRecord(place->Plots, [&](const PlotState& table) { return table.StrainKey == goal.Data; }));
  });
  const auto& strain = Player().FindNonEventStrainState(goal.Data);
  // A strain with 3 seeds of which 3 are placed has none to spare, so the answer stays empty. With
  // 2 placed, the third can go to a new table. A strain that the player has no record of ends
  // here, too.
  if (plant || !strain || strain->MaxSeedsAvailable() <= strain->PlacementCountInMainGame()) return plant;
  return ToNewTable(goal);
}

Destination ToManagers(const GoalState& goal) {
  const auto rarity = GoalMeasures::RarityOf(goal.Target());
  const ManagerRoles room = goal.TargetRoom();
  if (!FeatureManager::IsOpen(Feature::Managers)) return {};
  const Destination way = FirstWay(FindPlaces(goal, true), [&](const Place& place) -> Destination {
    const ManagerHiring::Post post = ManagerHiring::FindFreePost(place, room, rarity);
    // A role of None is the answer for no free post, and FirstWay then tries the next town.
    if (post.Role == ManagerRoles::None) return {};
    return {.Key = post.PlotGroupId, .At = Spot::Manager, .Room = post.Role};
  });
  return way || !goal.Kind()->IsOfEvent() ? way : ToInvitation();
}

Destination ToReplanting(const GoalState&) {
  const EventKind& kind = EventManager::CurrentKind();
  const auto& here = BaseNonComponent::gameState()->CurrentLocationState();
  if (!kind.AllowsReplanting || kind.MakesConcentrates || !BestTables::ShouldSort(*here)) return {};
  return {.Screen = "PopupAutoSort"};
}

Destination ToBoost(const GoalState& goal) {
  // He has it all the time.
  if (VIPManager::IsVipUser()) return {};
  std::vector<std::string> countries{std::string(goal.Target())};
  if (GoalMeasures::IsForAny(goal)) {
    // The country he is in is tried first. It may come up again among the unlocked ones, which
    // does no harm, since the search stops at the first that will do.
    countries = {BaseNonComponent::gameState()->CurrentCountryId()};
    for (const auto& country : EconomyQueries::AllUnlockedCountriesExceptTutorial())
      countries.push_back(country->CountryId);
  }
  const auto country = std::ranges::find_if(countries, [](const std::string& id) {
    // Either an ad or enough gems will do, but the boost must be possible in that country in any
    // case.
    return AdBoostExtension::IsPossible(id) &&
           (AdManager::MayWatch() || CanPayWithGems(AdBoostExtension::GemPrice(id)));
  });
  return country == countries.end() ? Destination() : Destination{.Screen = "PopupAdBoost", .Key = *country};
}

Destination ToStrainCards(const GoalState& goal) {
  return ToCards("PopupStrains", [&](const std::string& place) {
    // A single card that fits the rarity, is below its highest level and can be paid for at that
    // place is enough.
    return std::ranges::any_of(StrainStateQuery::StrainStatesByLocation(place), [&](const auto& card) {
      return GoalMeasures::IsOfRarity(*card, goal) && !card->isMaxPropertyLevel() &&
             card->CanAffordLevelUpAt(place);
    });
  });
}

Destination ToManagerCards(const GoalState& goal) {
  return ToCards("PopupManagerCollection", [&](const std::string& place) {
    const auto canRaise = [&](const auto& entry) {
      const Engine::Ptr<ManagerState>& card = entry.second;
      // An entry may hold no card, so that is tested before anything is read from it.
      return card && GoalMeasures::IsOfRarity(*card, goal) && card->IsCountryUnlocked() &&
             !card->IsMaxUpgradeLevel() && card->CanAffordLevelUpAt(place);
    };
    // An event with a state of its own has its own managers. For any other place, those of the
    // whole business are searched.
    const auto& event = EventManager::FindEventState(place);
    return event ? std::ranges::any_of(event->EventManagers, canRaise)
                 : std::ranges::any_of(Player().Business->AllManagers, canRaise);
  });
}

Destination ToFreeCrate(const GoalState&) {
  return ChestUtils::GetCrateCountReadyToCollect() > 0 ? ToStoreAtHome() : Destination();
}

Destination ToCrates(const GoalState& goal) {
  const bool canBuy = std::ranges::any_of(GemPurchases::CratesAtHome(),
                                          [](const auto& crate) { return CanPayWithGems(crate->GemCost); });
  // If no crate can be paid for, one that is free may still be waiting.
  return canBuy ? ToStoreAtHome() : ToFreeCrate(goal);
}

Destination ToDeals(const GoalState&) {
  const bool canTake = std::ranges::any_of(DailyDealManager::GetSlotStateList(), [](const auto& slot) {
    // A slot may hold no deal, and such a slot is passed over.
    const auto deal = DailyDeal::In(slot);
    return deal && CanTake(*deal);
  });
  if (!canTake) return {};
  // The deals have the same key in both stores, but at an event they are shown in the event's
  // store.
  return {.Screen = EventManager::IsCurrentLocationEvent() ? "PopupEventStore" : "PopupStore",
          .Key = "DailyDeals"};
}

Destination ToAdOffer(const GoalState&) {
  return AdOfferManager::IsAdOfferActive() ? Destination{.Screen = "PopupAdOffer"} : Destination();
}

Destination ToTournament(const GoalState&) {
  const auto& tournament = TournamentEventManager::ActiveTournamentState();
  return tournament ? Destination{.Screen = "PopupTournamentRules", .Key = tournament->Key} : Destination();
}

}  // namespace Tovra::GoalWays
