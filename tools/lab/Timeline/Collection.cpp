/*
 * Makes the scripted player's choices about levels, seeds, boosts and tables from the game's
 * current state, which it reads anew on each call. BuyLevel spends on one thing at a time in a
 * fixed order. Replant takes a strain such as FindBestSeed gives, and HoldsSeedFor asks beforehand
 * whether FreeSeedFor could free a seed for another place. Thresholds on the gain keep him from
 * replanting for trifles, and habits that are left out close some of these ways.
 */
#include "tools/lab/Timeline/Collection.h"

#include <algorithm>
#include <set>
#include <string>

#include "game/Core/Money.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/Store/DailyDeal.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "tools/lab/Timeline/Floor.h"
#include "tools/lab/Timeline/Habits.h"

namespace Tools::Lab::Collection {
namespace {

using namespace Tovra;

// Of the whole grow room's output.
constexpr double LeastReplantingGain = 0.03;
constexpr double LeastSortingGain = 0.05;
constexpr int LeastTablesToSort = 8;
// How much better than the plant in whose place it would come a seed must be to be fetched.
constexpr double LeastFetchingGain = 2;

StrainStateQuery::Strains StrainsByWorth() {
  auto strains = StrainStateQuery::UnlockedStrains();
  std::ranges::stable_sort(strains, std::greater(),
                           [](const auto& strain) { return strain->BaseProductionPPS(); });
  return strains;
}

// What golden tables of open towns still wait for.
std::set<std::string> WantedByGoldenTables() {
  std::set<std::string> strains;
  // An empty set reserves nothing, so FindBestSeed then gives rare seeds away freely.
  if (!Habits::Has(Habit::GoldenTables)) return strains;
  for (const auto& [id, location] : GameStateManager::State()->Business->AllGrowLocationsState) {
    if (!location->IsUnlocked || location->IsEventLocation() || !location->LocationSetting()) continue;
    for (const auto& setting : location->LocationSetting()->Plots()) {
      if (setting->RequiredStrainKey.empty()) continue;
      const auto table = location->FindPlot(setting->Index);
      if (!table || !table->IsAssigned()) strains.insert(setting->RequiredStrainKey);
    }
  }
  return strains;
}

bool BuySkillLevel() {
  SkillTreeManager::CheckForUnlockedNodes();
  const bool isOfEvent = EventManager::CurrentKind().HasOwnSkillTree;
  const auto& skills = isOfEvent ? EventManager::CurrentLocationEventState()->AllSkills
                                 : GameStateManager::State()->Business->AllSkills;
  Engine::Ptr<SkillState> cheapest;
  for (const auto& [key, skill] : skills) {
    if (!skill->CanPurchaseUpgrade()) continue;
    // The strict comparison keeps the first of several equally cheap skills. Next levels are asked
    // for only from skills that passed the check above.
    if (!cheapest ||
        skill->NextLevelSettings()->SkillPointCost < cheapest->NextLevelSettings()->SkillPointCost)
      cheapest = skill;
  }
  return cheapest && cheapest->LevelUp();
}

// Null also when no strain is asked for, when there is no state for it, or when it has the level
// already: for level 3, a strain at 2 is returned and one at 3 is not.
Engine::Ptr<StrainState> BelowLevel(const std::string& strainKey, int level) {
  const auto strain = strainKey.empty() ? nullptr : GameStateManager::State()->FindStrainState(strainKey);
  return strain && strain->Level < level ? strain : nullptr;
}

// The strain for whose next level the event's next table or row waits.
Engine::Ptr<StrainState> FindAwaitedStrain() {
  if (EventManager::CurrentKind().AllowsReplanting) return {};
  GrowLocationState& here = *GameStateManager::State()->CurrentLocationState();
  const auto& rows = here.LocationSetting()->PlotGroups();
  // The first row comes without an expansion, so 2 expansions mean rows 0 to 2, cut off at the
  // number of rows there are.
  for (int row = 0; row < std::min<int>(here.ExpansionsAdded + 1, std::ssize(rows)); row++) {
    for (int index = rows[row]->Index; rows[row]->Holds(index); index++) {
      const auto table = here.FindOrCreatePlot(index);
      const PlotSetting& setting = *table->plotSetting();
      // The first empty table decides alone. If its strain has the level already, the answer is
      // null, and later tables and the next row are not asked.
      if (!table->IsAssigned()) return BelowLevel(setting.RequiredStrainKey, setting.RequiredStrainLevel);
    }
  }
  const auto& next = here.NextPlotGroupSetting();
  return next ? BelowLevel(next->RequiredItemId, next->RequiredItemLevel) : nullptr;
}

// Of a concentrate event's machines, the one whose next level costs least.
bool TuneMachine() {
  if (!EventManager::CurrentKind().MakesConcentrates) return false;
  const auto event = EventManager::CurrentLocationEventState();
  Engine::Ptr<ConcentrateState> best;
  // Starts as the gears in hand and falls with the machines chosen: with 50 gears and prices of
  // 40, 30 and 60, it goes to 40, then 30, and the last is skipped. A later machine at the same
  // price replaces the earlier.
  int price = event->Gears();
  for (const auto& [id, row] : event->locationState()->GrowRoom->AllPlotGroups()) {
    const auto machine = GameStateManager::State()->FindOrCreateConcentrateState(id);
    const auto level = [&](int ahead) {
      return GameSettingsManager::GetConcentrateProperty(machine->AssignedType,
                                                         machine->ConcentrateLevel + ahead);
    };
    // A level's own row holds the price of leaving it. Without a row for the next level the
    // machine is at its top.
    if (!level(1) || level(0)->GearsRequired > price) continue;
    best = machine;
    price = level(0)->GearsRequired;
  }
  if (!best || !event->DeductGears(price, "upgradeConcentrate")) return false;
  best->ConcentrateLevel++;
  RateMarks::EverythingChanged();
  return true;
}

bool ReplantForMachines(GrowLocationState& location) {
  for (const auto& table : location.AssignedPlots()) {
    const StrainState* liked = Floor::SeedForMachine(*table);
    const auto present = GameStateManager::State()->FindStrainState(table->StrainKey);
    if (!liked || !present || liked->Key == present->Key) continue;
    const bool fits = present->strainSetting()->PlantType == liked->strainSetting()->PlantType;
    // A plant of another type than the machine's choice is replaced whatever the new one yields.
    // With the same type the new one must yield 3 percent more: against 100, a seed of 102 is left
    // and one of 104 is planted.
    if (fits && liked->BaseProductionPPS() < (1 + LeastReplantingGain) * present->BaseProductionPPS())
      continue;
    table->SetStrainKey(liked->Key);
    return true;
  }
  return false;
}

// The output of the weakest plant that the player chose himself.
double WeakestPlant(const GrowLocationState& location) {
  double weakest = Money::NotForSale;
  for (const auto& table : location.AssignedPlots()) {
    const auto strain = GameStateManager::State()->FindStrainState(table->StrainKey);
    if (strain && table->plotSetting()->RequiredStrainKey.empty())
      weakest = std::min(weakest, strain->BaseProductionPPS());
  }
  return weakest;
}

Engine::Ptr<PlotState> TableWithSeedFor(const GrowLocationState& other, const GrowLocationState& location) {
  // If the weakest plant over there yields 50, a seed must yield 100. The first table that has one
  // is taken, not the best.
  const double least = LeastFetchingGain * WeakestPlant(other);
  for (const auto& table : location.AssignedPlots()) {
    const auto strain = GameStateManager::State()->FindStrainState(table->StrainKey);
    if (strain && strain->Rarity() != RarityLevels::Common &&
        table->plotSetting()->RequiredStrainKey.empty() && strain->BaseProductionPPS() >= least)
      return table;
  }
  return {};
}

const StrainState* FindBestCommonSeed() {
  for (const auto& strain : StrainsByWorth()) {
    if (strain->Rarity() == RarityLevels::Common && strain->IsUnderPlacementLimit()) return strain.Get();
  }
  return nullptr;
}

// An event has managers of its own.
Engine::Ptr<ManagerState> FindManagerToRaise() {
  const auto event = EventManager::CurrentLocationEventState();
  if (!event) return ManagerStateQuery::ManagersAvailableToUpgrade();
  for (const auto& [key, manager] : event->EventManagers) {
    if (manager->IsUnlocked() && !manager->IsMaxUpgradeLevel() && manager->CanAffordLevelUp()) return manager;
  }
  return {};
}

}  // namespace

bool BuyLevel() {
  // Milestone drops come before any spending, and end the call whether or not they open.
  if (EventManager::IsCurrentLocationEvent() && HeldItems::PendingMilestoneDrops() > 0)
    return HeldItems::OpenMilestoneDrops();
  if (TuneMachine()) return true;
  if (Habits::Has(Habit::StrainLevels)) {
    // With the cards in hand but not the price, he stops here and spends on nothing below, which
    // saves for the strain that the next table or row needs. Without the cards he goes on to the
    // others.
    if (const auto awaited = FindAwaitedStrain(); awaited && awaited->HasCardsForLevelUp())
      return awaited->CanAffordLevelUp() && awaited->LevelUp();
    for (const auto& strain : StrainsByWorth()) {
      if (strain->CanAffordLevelUp()) return strain->LevelUp();
    }
  }
  if (Habits::Has(Habit::ManagerLevels)) {
    if (const auto manager = FindManagerToRaise()) return manager->LevelUp();
  }
  return Habits::Has(Habit::Research) && BuySkillLevel();
}

// The caller gets a bare pointer, which does not keep the strain alive.
const StrainState* FindBestSeed() {
  const std::set<std::string> wanted = WantedByGoldenTables();
  for (const auto& strain : StrainsByWorth()) {
    // Of Commons there are seeds to spare.
    if (strain->Rarity() != RarityLevels::Common && wanted.contains(strain->Key)) continue;
    if (strain->IsUnderPlacementLimit()) return strain.Get();
  }
  return nullptr;
}

void UseGifts() {
  for (const auto& slot : DailyDealManager::GetSlotStateList()) {
    const auto deal = DailyDeal::In(slot);
    if (deal && deal->TokinCost() + deal->GemCost() == 0) deal->Buy();
  }
  // Asked for after the deals, so that a boost which a deal has just added is used at once.
  for (const auto& boost : HeldItems::Boosts()) HeldItems::UseBoost(*boost);
}

bool Replant(GrowLocationState& location, const StrainState& strain) {
  // Here the machines decide what is planted, and the strain passed in is not looked at.
  if (EventManager::CurrentKind().MakesConcentrates) return ReplantForMachines(location);
  GameStateQuery& query = *GameStateQuery::Instance();
  // The bar is set by the whole room, not by the table: at a room output of 1000 a swap must add
  // more than 30 a second.
  double bestGain = LeastReplantingGain * location.GrowRoom->BaseProductionPerSecond();
  Engine::Ptr<PlotState> best;
  for (const auto& table : location.AssignedPlots()) {
    if (!table->plotSetting()->RequiredStrainKey.empty()) continue;
    const double gain =
        query.GetPlotBaseProductionStats(location, table->Index, 0, strain.Key).ProfitPerSecond() -
        table->BaseProfitPerSecond();
    if (gain <= bestGain) continue;
    bestGain = gain;
    best = table;
  }
  if (best) best->SetStrainKey(strain.Key);
  return static_cast<bool>(best);
}

bool HoldsSeedFor(const GrowLocationState& other, const GrowLocationState& location) {
  // Makes the same two searches as FreeSeedFor without planting, so a yes holds as long as nothing
  // changes in between. Both must succeed, since the rare plant's table needs a Common to follow
  // it.
  return FindBestCommonSeed() && TableWithSeedFor(other, location);
}

bool FreeSeedFor(const GrowLocationState& other, GrowLocationState& location) {
  const StrainState* common = FindBestCommonSeed();
  const auto table = TableWithSeedFor(other, location);
  if (!common || !table) return false;
  table->SetStrainKey(common->Key);
  return true;
}

bool Sort(GrowLocationState& location) {
  GrowRoomState& room = *location.GrowRoom;
  const double output = room.ProductionPerSecond();
  // The last condition asks for a gain of 5 percent: with output at 200, the best arrangement must
  // promise 210. A room without output is turned away before that, since any promise would beat
  // zero.
  if (location.AssignedPlotCount() < LeastTablesToSort || output <= 0 ||
      GameStateQuery::Instance()->GetOptimizedGrowRoomOutput(true) < (1 + LeastSortingGain) * output)
    return false;
  const auto tables = room.PlotStatesSortedByBasePPSIgnoreRequireStrain();
  const auto strains = room.StrainsSortedByBasePPSIgnoreRequireStrain();
  // Pairs the two lists by rank; the shorter one ends it, so neither is read past its end.
  for (std::size_t index = 0; index < std::min(tables.size(), strains.size()); index++)
    tables[index]->SetStrainKey(strains[index]->Key);
  return true;
}

}  // namespace Tools::Lab::Collection
