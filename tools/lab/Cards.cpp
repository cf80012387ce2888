/*
 * Walks a new player's first row of tables through what cards do to it, and prints the rates after
 * each step. Tour holds one sandboxed game: its constructor builds the location, then UseManager,
 * RaiseStrain and Trade act on the same state in turn, each starting from what the one before has
 * left. Note adds a row to the table and checks that the step had its effect; a failed check
 * throws. The table is printed when the Tour is destroyed.
 */
#include <cmath>
#include <cstdio>

#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Cards/ManagerStateController.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Strains/StrainManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr std::string_view Source = "lab";
constexpr std::string_view StrainKey = "Strain1";
// He starts locked, and adds workers to a row.
constexpr std::string_view ManagerKey = "Manager02";

// A new player's first row of tables, and what cards do to it.
class Tour {
 public:
  Tour() {
    GameStateManager::SetState(_game);
    _game->LoadDefaults();
    _game->SetCurrentLocationId(FirstLocationId);
    _location = _game->FindOrCreateLocationState(FirstLocationId);
    const PlotGroupSetting& row = *_location->LocationSetting()->PlotGroups().front();
    _row = _location->GrowRoom->FindOrCreatePlotGroup(row.PlotGroupId);
    // Takes the tables from the row's first index upwards until an index falls outside of the row.
    for (int index = row.Index; row.Holds(index); index++) {
      _location->FindOrCreatePlot(index)->SetStrainKey(StrainKey);
      _location->FindPlot(index)->AddLevels(9);
    }
    // Both later rooms are raised far beyond the tables. Were one of them to hold back the flow, a
    // better table would not show in Rate(), on which the later checks rest.
    _location->ProcessingRoom->AddLevels(99);
    _location->Dispensary->AddLevels(99);
    _rules.RunFrames();
    Note("At the start", true);
  }
  ~Tour() { _table.Print(); }

  void UseManager() {
    // The yardstick for the boosts. Once a boost has expired, the rate must be exactly this again,
    // so nothing else that affects it may change in between.
    const double plainRate = Rate();
    const auto card = ManagerStateController::FindOrCreateManagerState(ManagerKey);
    const std::string& name = card->managerSetting()->Name;
    const bool wasLocked = !card->IsUnlocked();
    ManagerStateController::AwardCards(ManagerKey, 1, Source);
    Note("A first card unlocks " + name, wasLocked && card->IsUnlocked());

    const Engine::Ptr<ManagerLocationState> manager = _location->FindOrCreateManager(*card->managerSetting());
    // Placing him must leave the rate as it was, because his effect begins with ActivateBoost.
    _row->SetManagerId(manager->ManagerId);
    Note("Placed in the first row", _row->Manager() == manager && Rate() == plainRate);
    manager->ActivateBoost();
    Note("Activated: " + manager->Boost()->ToReadable(manager->Role()), Rate() > plainRate);
    // Waits for the exact duration, so the boost has to be over at its last second, with the
    // cooldown already running.
    Wait(manager->Duration());
    Note("Expired after " + std::to_string(manager->Duration()) + " s",
         manager->IsCooldownActive() && Rate() == plainRate);
    Wait(manager->Cooldown());
    Note("Cooled down after " + std::to_string(manager->Cooldown()) + " s", manager->IsReady());

    // Read before LevelUp changes it. After the next activation the time left must exceed it,
    // which shows that the new level lasts longer.
    const int durationBefore = manager->Duration();
    LevelUp(*card, name);
    manager->ActivateBoost();
    Note("Activated for " + std::to_string(manager->Duration()) + " s",
         manager->ActiveTimeLeft() > durationBefore && Rate() > plainRate);
    Wait(manager->Duration());
    Note("Expired", Rate() == plainRate);
  }

  void RaiseStrain() {
    const double before = Rate();
    StrainState& strain = *StrainManager::FindOrCreateStrainState(StrainKey);
    LevelUp(strain, strain.strainSetting()->Name);
    // LevelUp has already added a row for this step, so only the rate is left to check.
    Expect(Rate() > before, "the strain's level raises the rate");
  }

  void Trade() {
    // Trades begin with the second location.
    _game->FindOrCreateLocationState("2")->IsUnlocked = true;
    StrainState& given = *StrainManager::FindOrCreateStrainState(StrainKey);
    StrainState& wanted = *StrainManager::FindOrCreateStrainState(
        GameSettingsManager::FindStrainsByRarity(RarityLevels::Rare).front()->Key);
    // RaiseStrain has left this strain without cards, so it now holds twelve more than its next
    // level takes. Those are the spare ones that can be traded.
    given.AwardCards(given.CardsRequiredForNextLevel() + 12, Source);
    wanted.AwardCards(2, Source);

    TradeOfferManager& trades = *TradeOfferManager::Instance();
    const std::vector<std::string> offer{given.Key, wanted.Key};
    // Clears and draws again until the offer is this very pair in this order. After 1,000 draws
    // without it the step fails, where the loop would otherwise run on.
    for (int draws = 0; trades.GetEligibleTradeItems() != offer; draws++) {
      Expect(draws < 1000, "a trade of spare common cards for rare ones is offered");
      trades.ClearTrades();
    }
    const TradeSetting& rule = *trades.CurrentTradeSetting();
    const int paid = trades.GetInputCountForStrain(given);
    // Rounds up twice. With 7 cards paid, an InputValue of 1.5 and an OutputValue of 4, 10.5
    // becomes 11, and 11 / 4 = 2.75 becomes 3 cards.
    const int received =
        static_cast<int>(std::ceil(std::ceil(rule.InputValue * static_cast<float>(paid)) / rule.OutputValue));
    const bool isPaid = InventoryManager::DeductItem(given.ItemKey(), paid);
    wanted.AwardCards(received, Source);
    trades.ClearTrades();
    // The strain given away must still afford its next level, so only spare cards may have gone,
    // and the other must hold more than the two awarded above.
    Note("Traded " + std::to_string(paid) + ' ' + given.strainSetting()->Name.English + " for " +
             std::to_string(received) + ' ' + wanted.strainSetting()->Name.English,
         isPaid && given.HasCardsForLevelUp() && wanted.CardCount() > 2);
  }

 private:
  static void Expect(bool holds, const std::string& what) {
    if (!holds) throw std::runtime_error("this step did not have its effect: " + what);
  }

  double Rate() { return GameStateQuery::Instance()->LocationProfitPerSecond(*_location); }

  // The row is added before the check, so a step that fails still shows its rates in the table.
  void Note(const std::string& step, bool hadItsEffect) {
    _table.AddRow({step, Amount(_location->GrowRoom->ProductionPerSecond()),
                   Amount(_location->ProcessingRoom->TransportationPerSecond()),
                   Amount(_location->Dispensary->ProfitPerSecond()), Amount(Rate())});
    Expect(hadItsEffect, step);
  }

  // The seconds pass in one step of game time. The frames after it let the rules catch up before a
  // rate is read.
  void Wait(double seconds) {
    GameStateManager::Instance()->AddSeconds(seconds, TimestepReason::Sync);
    _rules.RunFrames();
  }

  // Serves managers and strains alike. It hands over just the cards that are lacking, 7 if 3 of 10
  // are held, and the whole price in tokins. A right purchase then leaves no cards and as many
  // tokins as before the gift. The card must have a next level, or value() throws.
  void LevelUp(auto& card, const std::string& name) {
    const CardState::LevelCost cost = card.NextLevelCost().value();
    const int level = card.Level + 1;
    const int tokins = _game->Tokins();
    card.AwardCards(cost.Cards - card.CardCount(), Source);
    _game->AddTokins(static_cast<int>(cost.Tokins), Source);
    const bool isBought = card.LevelUp();
    Note(name + " to level " + std::to_string(level) + " for " + std::to_string(cost.Cards) + " cards, " +
             Amount(cost.Tokins) + " tokins",
         isBought && card.Level == level && card.CardCount() == 0 && _game->Tokins() == tokins);
  }

  // Must stay the first member: members are made in this order and destroyed in reverse, and
  // _rules is built on the platform.
  Engine::HeadlessPlatform _platform;
  ::Bench::Sandbox _rules{_platform};
  Engine::Ptr<GameState> _game = Engine::MakePtr<GameState>();
  Engine::Ptr<GrowLocationState> _location;
  Engine::Ptr<PlotGroupState> _row;
  TextTable _table{{"Step", ">Grow room", ">Processing", ">Dispensary", ">Profit/s"}};
};

}  // namespace

void Cards(Engine::Arguments& arguments) {
  arguments.ExpectEnd();
  Tour tour;
  tour.UseManager();
  tour.RaiseStrain();
  tour.Trade();
}

}  // namespace Tools::Lab
