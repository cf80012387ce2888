/*
 * Prepares the current location, or other towns, for the popups that show details, a missing
 * strain, idle income or a slow room. The table, dispensary and processing room samples first add
 * levels to their own part and then pass through ShowDetails, which sets cash and the upgrade
 * option and opens the screen. The others open their screens themselves. Long forms use huge
 * amounts or long names to fill the layout.
 */
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/PlotBuyButton.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/IdleIncome/PopupIdleIncome.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Shared by the long forms as cash, as idle income and as uncollected cash.
constexpr double Fortune = 8.8888e44;

// The current location is dereferenced unchecked, so a game with a location must be running before
// a sample calls this.
GrowLocationState& Here() { return *BaseComponent::gameState()->CurrentLocationState(); }

// The longest name is measured in bytes, so accented letters count for more than one in UTF-8.
// Among names of equal length the first in the list wins. The short form takes the first strain,
// and both need a list that is not empty.
const StrainSetting& StrainFor(bool isLong) {
  const auto& strains = GameSettingsManager::Settings().Strains;
  return *(isLong ? std::ranges::max(strains, {},
                                     [](const auto& strain) { return std::string(strain->Name).size(); })
                  : strains.front());
}

// The long form is that of a rich player who buys all that there is.
void ShowDetails(const char* screen, bool isLong) {
  // Cash belongs to the country of the current location and is set, not added, so the short form
  // has exactly nothing to spend.
  Here().countryState()->SetCash(isLong ? Fortune : 0);
  BaseComponent::gameState()->Account->Options->LevelUpgradeOption =
      isLong ? LevelUpgradeOptions::Max : LevelUpgradeOptions::x1;
  Screens::Show(screen, {.PlotIndex = 1});
}

void ShowTable(bool isLong) {
  // The same index, 1, is handed to the screen by ShowDetails. Changing one without the other
  // would prepare one table and show another.
  PlotState& table = *Here().FindOrCreatePlot(1);
  table.SetStrainKey(StrainFor(isLong).Key);
  table.AddLevels(isLong ? 10'000 : 3);
  ShowDetails("PopupTableDetails", isLong);
}

void ShowDispensary(bool isLong) {
  Here().Dispensary->AddLevels(isLong ? 10 : 2);
  ShowDetails("PopupDispensaryDetails", isLong);
}

void ShowProcessingRoom(bool isLong) {
  Here().ProcessingRoom->AddLevels(isLong ? 10 : 2);
  ShowDetails("PopupProcessingRoomDetails", isLong);
}

void ShowRequirement(bool isLong) {
  // This writes to the table's setting and not to its saved state, so the requirement is made up
  // for the sample. Table 2 has to exist in the scene, as the result is dereferenced at once.
  PlotSetting& table = *GameScene::Instance()->FindPlot(2)->plotSetting();
  table.RequiredStrainKey = StrainFor(isLong).Key;
  table.RequiredStrainLevel = 12;
  const auto reason = isLong ? ETableRequireStrainReason::Level : ETableRequireStrainReason::Seeds;
  // The reason travels as a double because that is what the Number argument holds; the enum value
  // is cast on the way in.
  Screens::Show("PopupTableRequiresStrain", {.PlotIndex = 2, .Number = static_cast<double>(reason)});
}

// The long form names a town in which nothing grows.
void ShowIdleIncome(bool isLong) {
  GameState& game = *BaseComponent::gameState();
  game.FindOrCreateCountryState("3");
  game.FindOrCreateLocationState("14")->IsUnlocked = isLong;
  // The times are chosen for their length: 43'199 seconds are 11:59:59, one second short of twelve
  // hours, and 8040 seconds are 2 hours and 14 minutes.
  PopupIdleIncome::Instance()->ShowForTimestep(
      {.Seconds = isLong ? 43'199.0 : 8040.0, .Income = isLong ? Fortune : 18.4e6}, isLong ? "3" : "", true);
}

// It waits in towns that the player is not in.
void ShowWaitingCash(bool isLong) {
  GameState& game = *BaseComponent::gameState();
  // Called for its effect alone: the country's state exists before the town's is made.
  game.FindOrCreateCountryState("1");
  GrowLocationState& town = *game.FindOrCreateLocationState("1");
  town.IsUnlocked = true;
  town.UncollectedCash = isLong ? Fortune : 18.4e6;
  Screens::Show("PopupIdleIncome", {.Key = "1"});
}

void ShowSlowRoom(bool isLong) {
  // The role picks which room is called slow and goes to the screen as a number, while the key
  // carries a text to display, a long one or a short one.
  const ManagerRoles room = isLong ? ManagerRoles::Dispensary : ManagerRoles::StockRoom;
  Screens::Show("PopupSlowRoom", {.Key = isLong ? "888.8 aa" : "95", .Number = static_cast<double>(room)});
}

const ScreenSampleRegistration DetailsSamples[] = {{"PopupTableDetails", ShowTable},
                                                   {"PopupDispensaryDetails", ShowDispensary},
                                                   {"PopupProcessingRoomDetails", ShowProcessingRoom},
                                                   {"PopupTableRequiresStrain", ShowRequirement},
                                                   {"PopupSlowRoom", ShowSlowRoom},
                                                   {"PopupIdleIncome", ShowIdleIncome},
                                                   {"PopupIdleIncome waiting", ShowWaitingCash}};

}  // namespace
}  // namespace Tools::Lab
