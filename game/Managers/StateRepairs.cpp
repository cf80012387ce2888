/*
 * Repairs the loaded game in place. RunAll goes through the repairs in a fixed order, and they all
 * work on the shared TheGame() and on the current configuration; nothing is handed from one to the
 * next except through that state. Several leave something behind that makes a second run find
 * nothing to do, such as a known ticket price, a total that is no longer 0 or a flag. The repairs
 * that other code can call by themselves first test that a game is there, while the private ones
 * rely on it.
 */
#include "game/Managers/StateRepairs.h"

#include <algorithm>
#include <utility>

#include "engine/Core/Guarded.h"
#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/SortOptions.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/TheGame.h"
#include "game/Util/SafeConvert.h"

namespace Tovra::StateRepairs {
namespace {

using namespace Quelmar;

GameStateQuery& Query() { return *GameStateQuery::Instance(); }

// A manager is unknown when the room has an id assigned but no manager can be found for it. Works
// on any room type with these members, which is how one function serves dispensaries, processing
// rooms and plot groups.
void DismissUnknownManager(auto& room, const std::string& locationId, const char* role) {
  if (!room.HasAssignedManager() || room.Manager()) return;
  Dev::LogError("MANAGER invalid at location " + locationId +
                ", manager id: " + std::to_string(room.ManagerId) + ", role: " + role);
  // Comes after the log line, which needs the old id.
  room.SetManagerId(-1);
}

void DismissUnknownManagers() {
  for (const auto& [id, location] : TheGame().Business->AllGrowLocationsState) {
    // Without its configuration, as for an event whose balance file is yet to come, no manager is known.
    if (!location->LocationSetting()) continue;
    DismissUnknownManager(*location->Dispensary, id, "Dispensary");
    DismissUnknownManager(*location->ProcessingRoom, id, "ProcessingRoom");
    for (const auto& [rowId, row] : location->GrowRoom->AllPlotGroups())
      DismissUnknownManager(*row, id, "GrowRoom");
  }
}

void ReplantUnknownStrains() {
  for (const auto& location : Query().AllUnlockedNonEventLocations()) {
    for (const auto& plot : location->AssignedPlots()) {
      // A strain is looked up together with the location, so the same key can be known in one
      // place and unknown in another.
      if (TheGame().FindStrainState(plot->StrainKey, location->LocationId)) continue;
      const auto strains = StrainStateQuery::Instance()->UnlockedStrainsWithSeeds();
      // Takes the first unlocked strain that has seeds. With none, the plot still gets a key to
      // work with, the fixed one.
      plot->SetStrainKey(strains.empty() ? "Strain1" : strains.front()->Key);
    }
  }
}

// Games installed with version 272 or earlier may lack the global counts, which add up the main
// game and the event. With 40 tables bought in the main game and 5 at the event, a global count of
// 0 becomes 45.
void FillGlobalPurchaseCounts() {
  constexpr int LastVersionWithout = 272;
  if (TheGame().Account->InstallVersionInt() > LastVersionWithout) return;
  const EventState* event = EventManager::ActivePlayerEvent().Get();
  const auto fill = [](int& global, int inMainGame, int inEvent) {
    // A count above 0 is left alone, so running this again adds nothing twice. A negative event
    // count is taken as 0, and the sum stops at the limit of int instead of overflowing.
    if (global == 0 && inMainGame > 0) global = SafeConvert::SaturatingAdd(inMainGame, std::max(inEvent, 0));
  };
  fill(TheGame().Totals->GlobalTableMilestonesPurchased, TheGame().Totals->TotalTableMilestonesPurchased,
       event ? event->TotalTableMilestonesPurchased : 0);
  fill(TheGame().Totals->GlobalTablesPurchased, TheGame().Totals->TotalTablesPurchased,
       event ? event->TotalTablesPurchased : 0);
}

// Of games that are older than the total.
void CountPastRenovations() {
  // Once the total is above 0 it is kept as it is; adding the locations' counts again would double
  // it.
  if (TheGame().Totals->TotalRenovationCount > 0) return;
  for (const auto& [id, location] : TheGame().Business->AllGrowLocationsState)
    TheGame().Totals->TotalRenovationCount =
        SafeConvert::SaturatingAdd(TheGame().Totals->TotalRenovationCount, location->PrestigeCount);
}

void ForgiveDebts() {
  for (const auto& country : Query().AllUnlockedCountriesWithEvents()) {
    const double cash = country->Cash();
    if (cash >= 0) continue;
    Dev::LogCrashReportException("Player had negative cash: " + Engine::ShortestText(cash) + ", adding " +
                                 Engine::ShortestText(-cash) + " to fix!");
    // Adds exactly what is missing: cash of -250 gets 250 and ends at 0.
    country->AddCash(-cash);
  }
}

// In the first two versions of the world, whose games did not keep them.
struct OldTicket {
  std::string_view Country;
  double First;
  double Second;
};
// The second price is not always the higher one: for country 6 it falls from 5e35 to 3.8e35.
constexpr OldTicket OldTickets[] = {{"2", 2.9e23, 3e24},   {"3", 1.5e27, 1.6e28}, {"4", 5e29, 2e30},
                                    {"5", 5.9e30, 9.8e32}, {"6", 5e35, 3.8e35},   {"7", 8e39, 3e39}};

// Tries three sources in turn: the price saved in the game, then the table of old prices, then
// today's price. A country in neither of the first two thus counts as unchanged. For country 2 the
// table gives 3e24 if the game knows the second prices and 2.9e23 if not.
double KnownTicketPrice(const CountrySetting& country) {
  if (const double* known = TheGame().Guidance->KnownTicketPrices.Find(country.Id)) return *known;
  const auto old = std::ranges::find(OldTickets, country.Id, &OldTicket::Country);
  if (old == std::end(OldTickets)) return country.UnlockCost();
  return TheGame().Guidance->KnowsSecondTicketPrices ? old->Second : old->First;
}

// It lies there when the game was left with the map open, and the player would never come across it.
void CollectCashAtHand() {
  const auto here = TheGame().FindLocationState(TheGame().CurrentLocationId);
  if (here && here->countryState()) here->CollectCash();
}

// Acts only on lists of more than ten entries; shorter ones stay as they are, even with repeats.
// Twelve entries with three different ids among them shrink to three, in the order of their first
// claim.
void DropRepeatedGoalRewards() {
  constexpr std::int64_t MostRewards = 10;
  std::vector<std::string>& claimed = TheGame().Challenges->DailyGoalRewardsClaimed;
  const std::int64_t before = std::ssize(claimed);
  if (before <= MostRewards) return;
  std::vector<std::string> distinct;
  for (std::string& reward : claimed) {
    if (std::ranges::find(distinct, reward) == distinct.end()) distinct.push_back(std::move(reward));
  }
  // The strings were moved out of the old list, so it has to be replaced as a whole.
  claimed = std::move(distinct);
  AnalyticsManager::Send("fix_goal_rewards_claimed_duplicates",
                         {{"prev_reward_count", before}, {"fixed_reward_count", std::ssize(claimed)}});
}

// Once: the player may turn them back.
void PutBestCardsFirst() {
  // Reads the old flag and sets it in one step, so a later run ends here and leaves the player's
  // own choice alone.
  if (std::exchange(TheGame().Guidance->HasBestCardsFirst, true)) return;
  SavedAccount& account = *TheGame().Account;
  for (std::string* order :
       {&account.StrainSortOrder, &account.ManagerSortOrder, &account.EventStrainSortOrder})
    *order = StrainSortOptions::HighToLow;
}

void MoveEventItems() {
  // Without an active event there is no event inventory to move anything to.
  if (!EventManager::ActivePlayerEvent()) return;
  Dev::LogWarning("FixInventory:");
  EventManager::MoveEventsItemsToTheEventInventory();
}

}  // namespace

// Scales the savings by the same factor as the price. If a ticket went from 100 to 400 and the
// payer has 50, the factor is 4 and the cash becomes 200: half the price before and after. The new
// price is then the known one, so the next run compares 400 with 400 and does nothing.
void RaiseSavingsForTickets() {
  if (!GameStateManager::State()) return;
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    const double known = KnownTicketPrice(*country);
    // The highest stays: a copy of an older world may be in use for a while.
    TheGame().Guidance->KnownTicketPrices.Set(country->Id, std::max(known, country->UnlockCost()));
    // A price that has fallen takes nothing away from the player, and a known price of 0 could not
    // be divided by.
    if (country->UnlockCost() <= known || known <= 0) continue;
    const auto& state = TheGame().FindCountryState(country->Id);
    const auto& payer = TheGame().FindCountryState(country->UnlockCostCountryCurrency);
    // A country already unlocked needs no more saving. The payer is the country in whose currency
    // the ticket is sold, not the one it leads to.
    if ((state && state->IsUnlocked) || !payer) continue;
    // Nothing was earned, so no goal counts it.
    const double factor = country->UnlockCost() / known;
    payer->SetCash(payer->Cash() * factor);
    // Cash still lying in the payer's towns is part of the savings too, so it grows by the same
    // factor.
    for (const auto& [townId, town] : TheGame().Business->AllGrowLocationsState) {
      if (town->CountryId() == payer->CountryId) town->UncollectedCash *= factor;
    }
  }
}

// Adds up what the learned levels cost now and compares it with what was spent. If the levels cost
// 1, 2 and 3 the worth is 6; with 10 spent, 4 points come back and the spent total becomes 6, so a
// second run returns nothing.
void ReturnOverpaidResearch() {
  if (!GameStateManager::State()) return;
  int worth = 0;
  for (const auto& [key, skill] : TheGame().Business->AllSkills) {
    // Levels count from 1 up to and including the reached one. A null skill adds nothing.
    for (int number = 1; skill && number <= skill->Level; number++) {
      const auto& level = GameSettingsManager::FindSkillLevel(key, number);
      // Another configuration may know it, and would give it for nothing.
      if (!level) return;
      worth = SafeConvert::SaturatingAdd(worth, level->SkillPointCost);
    }
  }
  int& spent = TheGame().Totals->TotalSkillPointsSpent;
  // Where research has become dearer, the player is not charged the difference.
  if (spent <= worth) return;
  int& points = TheGame().Business->SkillPoints;
  points = SafeConvert::SaturatingAdd(points, spent - worth);
  spent = worth;
}

void RunAll() {
  for (void (*repair)() :
       {DismissUnknownManagers, ReplantUnknownStrains, RebuildMilestoneMultipliers, FillGlobalPurchaseCounts,
        CountPastRenovations, ForgiveDebts, RaiseSavingsForTickets, ReturnOverpaidResearch, CollectCashAtHand,
        DropRepeatedGoalRewards, PutBestCardsFirst, MoveEventItems}) {
    // Guarded one by one, so that a repair which fails does not keep the later ones from running.
    Engine::Guarded("a repair of the saved game", repair);
  }
}

void RebuildMilestoneMultipliers() {
  if (!GameStateManager::State()) return;
  for (const auto& location : Query().AllUnlockedLocationsWithEvents()) {
    const auto& setting = location->LocationSetting();
    // A location with any of the three milestone lists missing is passed over whole, so its
    // multipliers stay as they were rather than being rebuilt from incomplete settings.
    if (!setting || setting->PlotMilestones().empty() || setting->DispensaryMilestones().empty() ||
        setting->ProcessingMilestones().empty())
      continue;
    location->Dispensary->RebuildMultipliersFromMilestones();
    location->ProcessingRoom->RebuildMultipliersFromMilestones();
    for (const auto& plot : location->AssignedPlots()) {
      // Kept from before the rebuild, which can change it; the floor is then told whether the
      // number of workers differs.
      const int workers = plot->ExtraWorkers;
      plot->RebuildMultipliersFromMilestones();
      // Only the current location is on the floor, so plots elsewhere need no refresh.
      if (location->LocationId == TheGame().CurrentLocationId)
        Presentation::Current().Floor().RefreshPlot(plot->Index, plot->ExtraWorkers != workers);
    }
  }
}

}  // namespace Tovra::StateRepairs
