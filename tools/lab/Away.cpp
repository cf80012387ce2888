/*
 * Shows what a young business earns while the player is away, and checks the sum against a second
 * calculation. Away saves the game, lets the time pass in one step and makes a table row of each
 * payment that OnCashAdded reports. It then loads the save again, has PlainEconomy work through
 * the same seconds and throws if the two incomes differ.
 */
#include <cstdio>

#include "bench/rivals/PlainEconomy.h"
#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Records/Json.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr double AdBoostSeconds = 20 * 60;

// Zero and negative times do not reach the formatter.
std::string Duration(double seconds) {
  return seconds > 0 ? Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds))
                     : "0s";
}

// A few minutes into the first location, with an ad boost and a bought one running.
GrowLocationState& StartYoungBusiness() {
  const auto game = Engine::MakePtr<GameState>();
  // The boost managers further down take no state as an argument, so the new game has to be the
  // current one before they are called.
  GameStateManager::SetState(game);
  game->LoadDefaults();
  game->SetCurrentLocationId(FirstLocationId);
  GrowLocationState& location = *game->FindOrCreateLocationState(FirstLocationId);
  const PlotGroupSetting& row = *location.LocationSetting()->PlotGroups().front();
  location.GrowRoom->FindOrCreatePlotGroup(row.PlotGroupId);
  // Fills the first group of plots from its first index up to the last that the row holds.
  for (int index = row.Index; row.Holds(index); index++) {
    location.FindOrCreatePlot(index)->SetStrainKey("Strain1");
    // The line before has created the plot, so the search finds it.
    location.FindPlot(index)->AddLevels(24);
  }
  location.ProcessingRoom->AddLevels(70);
  location.Dispensary->AddLevels(70);
  GlobalAdBoostManager::ExtendLocationBoost(location.LocationId, AdBoostSeconds);
  ConsumableBoostManager::ActivateBoost(
      *GameSettingsManager::FindConsumableBoost(GameSettingsManager::Defaults().TutorialBoostKey));
  return location;
}

double IncomeByThePlainFormulas(const std::string& save, double seconds) {
  const auto copy = Engine::Json::Parse<Engine::Ptr<GameState>>(save);
  // Takes the place of the game just played, so the caller must have read that game's figures
  // before.
  GameStateManager::SetState(copy);
  ::Bench::PlainEconomy::AddSeconds(seconds);
  return copy->FindLocationState(FirstLocationId)->UncollectedCash;
}

}  // namespace

void Away(Engine::Arguments& arguments) {
  // Hours on the command line, seconds from here on: the default of 8 makes 28800.
  const double seconds = arguments.TakeNumber("--hours").value_or(8) * 3600;
  arguments.ExpectEnd();

  Engine::HeadlessPlatform platform;
  const ::Bench::Sandbox rules(platform);
  GrowLocationState& location = StartYoungBusiness();
  // Taken before any time passes, as both calculations have to start from the same state and the
  // same boosts.
  const std::string save = Engine::Json::Write(GameStateManager::State());
  std::printf("Leaving %s for %s, with these boosts running:\n",
              location.LocationSetting()->Name.English.c_str(), Duration(seconds).c_str());
  for (const auto& [key, left] : GameStateManager::State()->Business->CountdownTimers) {
    std::printf("  %s for %s\n", key.c_str(), Duration(left).c_str());
  }

  TextTable table({">From", ">For", ">Boosts", ">Profit/s", ">Income"});
  double paidSeconds = 0;
  // Declared after the table and the sum that the listener refers to, so it ends before they do.
  const Engine::Lifetime listening;
  // Each payment stands for a stretch at one rate, whose length follows from the amount: 500 at 5
  // a second are 100 seconds. This counts on the boosts of the stretch still being in force when
  // the event comes.
  GameEvents::OnCashAdded.Subscribe(listening, [&](const std::string&, double amount) {
    const double rate = GameStateQuery::Instance()->LocationProfitPerSecond(location);
    const double boosts = ProfitBoostManager::GetTimedProfitBoostMultiplierInLocation(location.LocationId);
    table.AddRow(
        {Duration(paidSeconds), Duration(amount / rate), 'x' + Amount(boosts), Amount(rate), Amount(amount)});
    // Added after the row is made, because the row shows where its stretch began.
    paidSeconds += amount / rate;
  });
  GameStateManager::Instance()->AddSeconds(seconds, TimestepReason::Sync);
  // Read before the plain calculation puts another game in place.
  const double income = GameStateManager::Instance()->CurrentTimeStep.Income;

  std::puts("");
  table.Print();
  std::printf("\nBack again: %s for %s of work.\n", Amount(income).c_str(), Duration(paidSeconds).c_str());
  const double expected = IncomeByThePlainFormulas(save, seconds);
  // Compared without tolerance: both ways must agree to the last bit.
  if (income != expected)
    throw std::runtime_error("the formulas, written out plainly, give " + Amount(expected));
}

}  // namespace Tools::Lab
