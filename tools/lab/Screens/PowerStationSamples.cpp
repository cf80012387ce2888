/*
 * Builds a new power station with its generators in mixed states and opens one of the two station
 * popups on it. The settings decide which generators there are, and the place of each in that list
 * decides its level, timer and cash.
 */
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/PowerStation/PowerStationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Europe has the fewest generators, Mars the most. There each is in another state.
void ShowStation(const char* screen, bool isLong) {
  const std::string id = isLong ? "7" : "3";
  GameState& game = *BaseComponent::gameState();
  // A new record takes the place of the old one, so nothing carries over from an earlier sample.
  auto& station = game.Business->PowerStations.Set(id, Engine::MakePtr<PowerStationState>());
  int number = 0;
  for (const auto& [payerId, rows] : PowerStationSettingsService::GetPowerStationSetting(id)->Generators) {
    auto& generator = station->Generators.Set(payerId, Engine::MakePtr<PowerStationGeneratorState>());
    // Levels fall from 8 by one per place, except the fifth, which goes one above its number of
    // rows: with 20 rows it gets 21.
    generator->Level = number == 4 ? static_cast<int>(rows.size()) + 1 : 8 - number;
    if (number % 3 == 2) generator->LastLevelUpTime = TimeManager::Time() - 250;
    // Places 1, 4 and 7 have little cash, while 2, 5 and 8 have just been levelled up.
    game.FindOrCreateCountryState(payerId)->SetCash(number % 3 == 1 ? 4e9 : 8.8888e60);
    number++;
  }
  Screens::Show(screen, {.Key = id});
}

const ScreenSampleRegistration PowerStationSamples[] = {
    {"PowerStationMilestonesPopup", [](bool isLong) { ShowStation("PowerStationMilestonesPopup", isLong); }},
    {"PowerStationPopup", [](bool isLong) { ShowStation("PowerStationPopup", isLong); }}};

}  // namespace
}  // namespace Tools::Lab
