/*
 * Takes the player to a pinata's backyard and back, behind a travel screen. Enter picks the way:
 * an ended pinata gets its closing screen, a joined one opens, and otherwise the player joins a
 * team first, after choosing a name if there is none yet. Open and GoBack are routines run by the
 * pinata handler, since both wait while the travel screen is up.
 */
#include "game/UI/Popup/SideGigs/PinataEntrance.h"

#include "engine/Core/Random.h"
#include "engine/Routines/Routines.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigAnalytics.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/UI/Popup/Profile/PopupChooseName.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra::PinataEntrance {
namespace {

using Controller = PinataSideGigTypeHandler::Controller;

constexpr std::string_view Waiting = "PopupLoading";
constexpr std::string_view Travel = "PopupPinataTravel";
constexpr std::string_view Backyard = "PopupPinataSideGig";

constexpr float ShortestTravel = 0.5f;
constexpr float LongestTravel = 1;
// A bat that a table has just won may be on its way.
constexpr double LongestWaitForBats = 5;

PinataSideGigTypeHandler& Pinatas() { return *PinataSideGigTypeHandler::Instance(); }

float SecondsToTravel() { return Engine::Random::Range(ShortestTravel, LongestTravel); }

// Takes its arguments by value, as the routine goes on after its caller has returned.
Engine::Routine<> Open(Controller pinata, std::string source) {
  Pinatas().RefreshTeamRoster(pinata->Id());
  Screens::Show(Travel, {.Text = Language::Lookup("pinata-travel-to", "Grandma's backyard")});
  co_await Engine::Seconds(SecondsToTravel());
  // Counted from the end of the travel time, so the screen may stay for up to about 6 seconds: at
  // most 1 of travel and 5 for the bats. After that the backyard opens even with bats still
  // pending.
  const double end = Engine::Clock::Current().RealTime() + LongestWaitForBats;
  const auto isReady = [&pinata, end] {
    return !pinata->HasPendingBatIssues() || Engine::Clock::Current().RealTime() >= end;
  };
  co_await Engine::Until(isReady);
  // Otherwise what there is to say opens by itself.
  if (Pinatas().FindController(pinata->Id()) && !pinata->HasEnded()) {
    // Shown before the travel screen is hidden, so there is no gap between them. The pinata is
    // looked up again because it may have ended or gone during the wait.
    Screens::Show(Backyard, {.Key = pinata->Id(), .Source = source});
    PinataSideGigAnalytics::SendView(*pinata, source);
  }
  // Outside the condition, or a pinata that ended meanwhile would leave the player stuck on the
  // travel screen.
  Screens::Hide(Travel);
}

// The travel screen comes up before the backyard is hidden and goes last, so it covers the change.
Engine::Routine<> GoBack() {
  const std::string& home = BaseComponent::gameState()->CurrentLocationId;
  Screens::Show(Travel, {.Key = home, .Text = TravelManager::NameOf(home)});
  co_await Engine::Seconds(SecondsToTravel());
  Screens::Hide(Backyard);
  Screens::Hide(Travel);
}

void Join(const Controller& pinata, const std::string& source) {
  Screens::Show(Waiting);
  Pinatas().TryEnterTeam(pinata->Id(), [pinata, source](bool isJoined) {
    // Hidden whatever the answer is. While it is visible, Enter ignores further calls, so a second
    // tap does not ask to join twice.
    Screens::Hide(Waiting);
    if (isJoined) {
      Pinatas().StartRoutine(Open(pinata, source));
    } else if (OverlayMessageManager::Instance()) {
      OverlayMessageManager::Instance()->Show(
          Language::Lookup("pinata-join-error", "There was an error connecting to our servers"));
    }
  });
}

}  // namespace

void Enter(std::string_view sideGigId, std::string_view source) {
  // The instance is tested first because Pinatas() dereferences it.
  if (!PinataSideGigTypeHandler::Instance() || Pinatas().IsSuspended()) return;
  const Controller pinata = Pinatas().FindController(sideGigId);
  // The player is on his way already.
  if (!pinata || Screens::IsVisible(Waiting) || Screens::IsVisible(Travel)) return;
  if (pinata->HasEnded()) {
    Screens::Show("PopupPinataEnd", {.Key = pinata->Id()});
  } else if (pinata->HasJoinedTeam()) {
    Pinatas().StartRoutine(Open(pinata, std::string(source)));
  } else if (BaseComponent::gameState()->Account->HasSetPlayerName) {
    Join(pinata, std::string(source));
  } else if (PopupChooseName::Instance()) {
    // The callback keeps copies of the id and the source, since the views passed in may be gone by
    // the time a name is chosen. It goes through Enter again, so a pinata that ended meanwhile is
    // handled as ended.
    PopupChooseName::Instance()->ShowNamePopup(
        source, [id = pinata->Id(), source = std::string(source)](std::string_view) { Enter(id, source); });
  }
}

// Needs the pinata handler to exist; unlike Enter, it does not test for it.
void Leave() { Pinatas().StartRoutine(GoBack()); }

}  // namespace Tovra::PinataEntrance
