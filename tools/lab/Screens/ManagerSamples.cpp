/*
 * Opens the manager popups with cards of chosen levels, some of them at work or cooling down. Give
 * changes the card a player owns, while Placed finds the record of the same manager at a location,
 * which carries the timers. OpenAt moves the game to a location, lets the caller prepare cards and
 * posts, and shows the list last. The details and the upgrade popup need no move and open on a
 * given card directly.
 */
#include "game/Core/RateMarks.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Managers/PopupManagerDetails.h"
#include "game/UI/Popup/Managers/PopupManagerUpgrade.h"
#include "game/UI/Popup/Managers/PopupManagers.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

void Give(std::string_view key, int level, int cards) {
  ManagerState& card = *State().FindOrCreateManagerState(key);
  card.Level = level;
  card.AwardCards(cards, "lab");
  // Comes after the level and the cards have been written, so that whatever is worked out anew
  // sees both.
  RateMarks::EverythingChanged();
}

Engine::Ptr<ManagerLocationState> Placed(std::string_view key) {
  return PopupManagers::Instance()->locationState()->FindOrCreateManager(
      *GameSettingsManager::FindManager(key));
}

// Without the toasts of a hire, which would cover the title.
void PutToWork(PopupManagers& screen, std::string_view key) {
  // The manager is placed first and the timer asked for afterwards, as it is the timer of the
  // running job that is set to 200.
  ManagerHiring::Place(screen.Post(), *Placed(key));
  TimerManager::Instance()->SetTimeLeft(Placed(key)->ActiveTimerId(), 200);
}

// The first location has no managers, so the saved game moves to another; the floor stays behind.
void OpenAt(const char* locationId, ManagerRoles role, const std::function<void(PopupManagers&)>& prepare) {
  State().FindOrCreateLocationState(locationId)->IsUnlocked = true;
  // The order matters: the current country is asked for only after the switch, and the role is set
  // before the preparation, which may use the popup's post.
  State().SetCurrentLocationId(locationId);
  State().CurrentCountryState()->IsUnlocked = true;
  PopupManagers& screen = *PopupManagers::Instance();
  screen.Role = role;
  prepare(screen);
  screen.ShowForRole(role, {});
}

void OpenList(bool isLong) {
  if (!isLong) {
    // Three cards in three conditions: Manager06 is at work with 200 left, Manager09 cools down
    // for 100, and Manager12 has level 8 and no cards awarded.
    return OpenAt("1", ManagerRoles::StockRoom, [](PopupManagers& screen) {
      Give("Manager06", 2, 9);
      Give("Manager09", 1, 2);
      Give("Manager12", 8, 0);
      Placed("Manager09")->StartCooldown(100);
      PutToWork(screen, "Manager06");
    });
  }
  OpenAt("6", ManagerRoles::Dispensary, [](PopupManagers&) {
    Give("Manager20", 1, 0);
    Placed("Manager20")->managerReuseLogic().UpdateReuseSteps();
  });
}

void OpenReplacing(bool) {
  OpenAt("1", ManagerRoles::Dispensary, [](PopupManagers& screen) {
    Give("Manager07", 1, 0);
    PutToWork(screen, "Manager07");
  });
  // Manager07 already holds the post when the popup opens, so choosing Manager04 now means a
  // replacement. It can be chosen only after OpenAt has shown the list.
  PopupManagers::Instance()->Choose(Placed("Manager04"));
}

void OpenDetails(bool isLong) {
  const char* key = isLong ? "Manager09" : "Manager11";
  Give(key, isLong ? 7 : 3, 12);
  State().SetTokins(500);
  Screens::Show("PopupManagerDetails", {.Key = key});
}

void OpenReveal(bool isLong) {
  Give("Manager10", 4, 0);
  PopupManagerUpgrade::Instance()->ShowForManager(
      GameSettingsManager::FindManager("Manager10"),
      {"Duration", "12m", isLong ? "Produktion pro Antippen übermäßig" : "Sale Price", "4.5x"});
}

const ScreenSampleRegistration ManagerSamples[] = {{"PopupManagers", OpenList},
                                                   {"PopupManagers replacing", OpenReplacing},
                                                   {"PopupManagerDetails", OpenDetails},
                                                   {"PopupManagerUpgrade", OpenReveal}};

}  // namespace
}  // namespace Tools::Lab
