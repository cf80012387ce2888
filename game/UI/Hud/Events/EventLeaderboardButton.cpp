/*
 * Puts a leaderboard button on the HUD while the player is at an event that has a board, with the
 * player's rank on it. Started ties Refresh to changes of location, leaderboard data and popups.
 * Refresh reads the board anew each time, so no rank is kept between two runs.
 */
#include "game/UI/Hud/Events/EventLeaderboardButton.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventLeaderboardButton> RegisteredEventLeaderboardButton;

}  // namespace

void EventLeaderboardButton::OnClicked() { Screens::Show("PopupEventTournament", {.Source = "hud"}); }

void EventLeaderboardButton::Started() {
  KeepFresh([this] { Refresh(); }, {GameEvents::OnLocationChanged, GameEvents::OnEventLeaderboardDataUpdated,
                                    GameEvents::OnPopupStateChanged});
}

void EventLeaderboardButton::Fields(Engine::FieldList& f) {
  f("root", _root);
  f("rankLabel", _rankLabel);
  f("OnClicked", &EventLeaderboardButton::OnClicked);
}

void EventLeaderboardButton::Refresh() {
  // Away from an event the board is null without the leaderboard manager being asked, and that
  // alone hides the button.
  const auto board = EventManager::IsCurrentLocationEvent()
                         ? EventLeaderboardManager::ActiveEventLeaderboardState()
                         : nullptr;
  _root->SetActive(bool(board));
  // A rank of 0 or less counts as none: 3 gives "#3", 0 gives "-". Without a board the label is
  // left as it was.
  if (board) _rankLabel->SetText(board->PlayerRank() > 0 ? "#" + std::to_string(board->PlayerRank()) : "-");
}

}  // namespace Tovra
