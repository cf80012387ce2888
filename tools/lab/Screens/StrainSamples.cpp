/*
 * Prepares strain cards and the tables they grow on, then shows the popups for sorting, choosing,
 * comparing and upgrading strains. Card picks the strain and sets its level, and PlantBadly puts
 * it on a poor table beside a second strain on a better one. Further helpers plant strains on a
 * third table or in another town, so that the choice of strains has those cases too. Cards and
 * tables are shared state and are set to fixed levels on each use.
 */
#include "engine/Scene/Search.h"
#include "game/Core/RateMarks.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Strains/PopupReplant.h"
#include "game/UI/Popup/Strains/PopupStrainUpgraded.h"
#include "game/UI/Popup/UpgradeReveal.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// An early card, or the one with the longest name at the level before its last.
std::string Card(bool isLong) {
  const auto& strains = GameSettingsManager::Settings().Strains;
  const StrainSetting& strain =
      isLong ? **std::ranges::max_element(strains, {},
                                          [](const auto& each) { return std::string(each->Name).size(); })
             : *strains.at(3);
  StrainState& card = *State().FindOrCreateStrainState(strain.Key);
  // The loop below goes on while there is a level two above the present one. If the last level is
  // 10, it moves from 8 to 9, then finds no level 11 and stops at 9, so one upgrade is left to
  // show.
  card.Level = 2;
  while (isLong && GameSettingsManager::FindStrainLevel(card.Level + 2, strain.Key, {})) card.Level++;
  // The level was written straight into the card, so the rates have to be told of it here.
  RateMarks::EverythingChanged();
  // Gives just the cards that are missing for the next level: with 10 required and 4 held, 6. If
  // enough are held already, the difference is negative and is raised to 0.
  if (!isLong) card.AwardCards(std::max(card.CardsRequiredForNextLevel() - card.CardCount(), 0), "sample");
  State().SetTokins(500);
  return strain.Key;
}

// The strong strain stands on the worse table.
void PlantBadly(bool isLong) {
  State().CurrentLocationState()->CreateBuiltPlotGroups();
  // The order of the two keys decides the tables: the card goes to table 1, Strain1 to table 2.
  for (int index = 1; const std::string& key : {Card(isLong), std::string("Strain1")}) {
    PlotState& table = *State().CurrentLocationState()->FindOrCreatePlot(index++);
    table.SetStrainKey(key);
    // AddLevels takes a difference, so table 1 ends at level 1 and table 2 at level 5 from
    // whatever level they had.
    table.AddLevels((table.Index == 1 ? 1 : 5) - table.Level);
  }
}

void Sort(bool isLong, double cooldown) {
  PlantBadly(isLong);
  TimerManager::Instance()->SetTimeLeft(BestTables::CooldownTimer, cooldown);
  Screens::Show("PopupAutoSort");
}

// All its seeds grow on a neighbour.
void PlantBeside(std::string_view strain) {
  State().FindOrCreateStrainState(strain)->Level = 1;
  // Table 3, since PlantBadly fills 1 and 2.
  State().CurrentLocationState()->FindOrCreatePlot(3)->SetStrainKey(strain);
}

// All its seeds grow in another town.
void PlantElsewhere(std::string_view strain) {
  State().FindOrCreateStrainState(strain)->Level = 1;
  State().FindOrCreateCountryState("1")->IsUnlocked = true;
  GrowLocationState& town = *State().FindOrCreateLocationState("2");
  town.IsUnlocked = true;
  town.FindOrCreatePlot(1)->SetStrainKey(strain);
}

void Pick(bool isLong) {
  PlantBadly(isLong);
  PlantBeside("Strain5");
  PlantElsewhere("Strain9");
  // Asks for table 1, where the card itself grows. Strain5 then stands on a neighbour and Strain9
  // in the other town.
  Screens::Show("PopupPickStrainForPlot", {.PlotIndex = 1});
}

// Nothing is chosen yet, or the strain with the longest name.
void CompareStrains(bool isLong) {
  PlantBadly(false);
  // The popup's fields are filled directly and before Show, in place of a key. PlantBadly comes
  // first, so that table 1 has a strain to be compared.
  PopupReplant& screen = *PopupReplant::Instance();
  screen.SelectedPlot = GameScene::Instance()->FindPlot(1);
  screen.ReplacementStrainSetting = isLong ? GameSettingsManager::FindStrain(Card(true)) : nullptr;
  screen.Show();
}

void ShowStrainDetails(bool isLong) {
  PlantBadly(false);
  Screens::Show("PopupStrainDetails", {.Key = Card(isLong)});
}

// Its first step, and with the longest texts its last.
void RevealUpgrade(bool isLong) {
  Screens::Show("PopupStrainUpgraded", {.Key = Card(isLong)});
  UpgradeReveal& reveal = *Engine::FindBelow<UpgradeReveal>(PopupStrainUpgraded::Instance()->Object());
  // Taps and steps alternate within this one call, without waiting for frames. The loop relies on
  // the reveal reaching Finished.
  while (isLong && reveal.CurrentStep() != AnimationSteps::Finished) {
    reveal.Tapped();
    reveal.Step();
  }
}

const ScreenSampleRegistration StrainSamples[] = {
    {"PopupAutoSort ready", [](bool isLong) { Sort(isLong, 0); }},
    {"PopupAutoSort waiting", [](bool isLong) { Sort(isLong, 1500); }},
    {"PopupPickStrainForPlot", Pick},
    {"PopupReplant", CompareStrains},
    {"PopupStrainDetails", ShowStrainDetails},
    {"PopupStrainInfo",
     [](bool isLong) { Screens::Show("PopupStrainInfo", {.Key = isLong ? Card(true) : "Strain9"}); }},
    {"PopupStrainUnlocked", [](bool isLong) { Screens::Show("PopupStrainUnlocked", {.Key = Card(isLong)}); }},
    {"PopupStrainUpgraded", RevealUpgrade}};

}  // namespace
}  // namespace Tools::Lab
