/*
 * Fills the albums of strains and managers with cards and opens them, for a beginner or a
 * long-time collector. Both openers derive levels and cards from the index, so the pictures stay
 * the same from run to run.
 */
#include "game/Core/RateMarks.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// A collector of many weeks has nearly all cards, a beginner a few.
bool IsFound(std::size_t index, bool isLong) { return isLong ? index % 9 != 5 : index < 4; }

void OpenStrains(bool isLong) {
  const auto& strains = GameSettingsManager::Settings().Strains;
  for (std::size_t index = 0; index < strains.size(); index++) {
    // Created even for a card that is not found, which then stays as it was created.
    StrainState& card = *State().FindOrCreateStrainState(strains[index]->Key);
    if (!IsFound(index, isLong)) continue;
    // Levels go round from 1 to 4. Index 6 gets level 3 and 42 % 12 = 6 cards; index 5 is a gap in
    // the long album.
    card.Level = 1 + static_cast<int>(index % 4);
    card.AwardCards(static_cast<int>(index * 7 % 12), "lab");
  }
  // Levels were set straight in the state, so the marks are told before the screen opens.
  RateMarks::EverythingChanged();
  State().SetTokins(500);
  Screens::Show("PopupStrains");
}

void OpenManagers(bool isLong) {
  const auto& managers = GameSettingsManager::Settings().Managers;
  for (std::size_t index = 0; index < managers.size(); index++) {
    if (!IsFound(index, isLong)) continue;
    ManagerState& card = *State().FindOrCreateManagerState(managers[index]->Key);
    card.Level = 1 + static_cast<int>(index % 4);
    card.AwardCards(static_cast<int>(index * 7 % 12), "lab");
    // A manager's country is opened along with his card.
    State().FindOrCreateCountryState(managers[index]->CountryId)->IsUnlocked = true;
  }
  RateMarks::EverythingChanged();
  State().SetTokins(500);
  Screens::Show("PopupManagerCollection");
}

const ScreenSampleRegistration AlbumSamples[] = {{"PopupManagerCollection", OpenManagers},
                                                 {"PopupStrains", OpenStrains}};

}  // namespace
}  // namespace Tools::Lab
