/*
 * Leads the player to the community's server and invites him there from time to time. The start, a
 * change of location and a return to the game each begin the wait anew in WaitToInvite. IEAutoShow
 * then waits for a quiet moment and makes its final checks once. If one of them fails, nothing
 * more happens until the next such occasion.
 */
#include "game/Managers/Friends/DiscordManager.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Analytics.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/TrustedClock.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Player/DiscordState.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DiscordManager> RegisteredDiscordManager;

// Whoever is still shown around would not know what to talk about.
bool KnowsHisWay() {
  // Asked again and again by IEAutoShow, also before a game or the presentation is there, hence
  // the tests for both. MayBeInterrupted relies on them when it uses the presentation.
  const auto& game = BaseComponent::gameState();
  if (!game || !Service<Presentation>() || game->CurrentLocationId == TutorialLocationId) return false;
  const SavedGuidance& lessons = *game->Guidance;
  return TutorialGates::HasCompletedTutorial() &&
         TutorialGates::HasCompleted(lessons.HasCompletedPostRenovateTutorial) &&
         TutorialGates::HasCompleted(lessons.HasCompletedLocationExpandTutorial);
}

bool MayBeInterrupted() {
  const auto& event = EventQueries::CurrentLocationEventState();
  return (!event || event->HasCompletedTutorials()) && !Presentation::Current().IsScreenInTheWay();
}

}  // namespace

bool DiscordManager::HasServer() { return !defaultSettings().DiscordServerUrl.empty(); }

// Noting the time here starts the pause anew, so a player who has just gone there himself is not
// invited soon after.
void DiscordManager::OpenDiscordServer() {
  UpdateClickCount();
  UpdateDiscordLastTimeShowPopup();
  Engine::Platform::Current().device().OpenWebAddress(defaultSettings().DiscordServerUrl);
  Analytics::Send(DiscordEvent);
}

void DiscordManager::UpdateDiscordLastTimeShowPopup() {
  gameState()->discordState()->LastTimeShowed = TrustedClock::Time();
}

void DiscordManager::UpdateClickCount() {
  if (gameState()) gameState()->discordState()->ShowCount++;
}

// Counts only a popup that was really shown. The time of the last invitation is left as it is.
void DiscordManager::ShowPopup() {
  if (Presentation::Current().ShowScreen("DiscordPopup")) UpdateClickCount();
}

// Without a highest location, 2 is assumed; one that is no number counts as 0. With a start
// location of 3, a player who has reached 2 is not invited yet.
bool DiscordManager::IsEnabled() {
  const std::string highest = EconomyQueries::HighestUnlockedLocation();
  const int reached = Engine::ParseNumber<int>(highest.empty() ? "2" : highest).value_or(0);
  return HasServer() && defaultSettings().IsDiscordEnabled &&
         reached >= defaultSettings().DiscordStartLocation;
}

// A configured pause of 0 means the fallback, not no pause. Last shown at 1,000,000, the popup is
// due again once the clock is past 1,604,800.
bool DiscordManager::ShouldAutoShow() {
  if (!gameState()) return false;
  const int pause = defaultSettings().DiscordPopupShowFrequency;
  return TrustedClock::Time() >
         gameState()->discordState()->LastTimeShowed + (pause == 0 ? FrequencyFallBack : pause);
}

void DiscordManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnLocationChanged.Subscribe(*this, &DiscordManager::WaitToInvite);
  WaitToInvite();
}

void DiscordManager::WaitToInvite() {
  // The old routine goes first; otherwise every change of location would leave another one
  // waiting, and several could show the popup.
  _waiting.Stop();
  _waiting = StartRoutine(IEAutoShow());
}

Engine::Routine<> DiscordManager::IEAutoShow() {
  co_await Engine::Until(KnowsHisWay);
  co_await Engine::Seconds(1);
  co_await Engine::Until(MayBeInterrupted);
  if (Presentation::Current().MayOpenUnasked() && IsEnabled() && ShouldAutoShow()) ShowPopup();
}

}  // namespace Tovra
