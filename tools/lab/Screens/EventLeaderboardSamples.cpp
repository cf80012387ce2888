/*
 * Fills a tournament with a made-up bracket of a hundred players and shows the event's leaderboard
 * popup in several situations. JoinTheFair does the groundwork for all the samples: it starts the
 * event, builds the board and ranks the player. A sample may then change scores or the start time
 * through ActiveBoard or the event's setting, which has to happen after JoinTheFair, since that
 * writes both anew, and before the screen is shown.
 */
#include "game/Core/BaseComponent.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Popup/Events/Leaderboard/PopupEventTournament.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Widgets/UITabController.h"
#include "server/People/Strangers.h"
#include "tools/lab/Screens/Fair.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// A full bracket on the second day, with the player at that rank.
void JoinTheFair(int ownRank, bool isLong) {
  GameState& game = *BaseComponent::gameState();
  EventSetting& event = *EventManager::FindEventSetting(Fair);
  // 100'000 seconds are one day and 13'600 seconds, which puts the present almost four hours into
  // the second day.
  event.SetStartTimestamp(TimeManager::Time() - 100'000);
  EventManager::StartEvent(Fair, event.EventType(), false);
  TournamentEventState& joined = *game.Challenges->FindOrCreateTournamentState(Fair);
  joined.JoinedTimestamp = event.StartTimestamp() + 1;
  joined.AssignedTier = "1";
  // Both boards are one object, so the rows added below, and later changes to them, appear in
  // either.
  const auto board = joined.Leaderboard = joined.Friendboard = Engine::MakePtr<TournamentLeaderboardState>();
  board->UpdatedTs = TimeManager::Time();
  board->PlayerRank = ownRank;
  // The fixed seed gives the same strangers in the same order on each run, so that pictures can be
  // compared.
  Server::Strangers strangers(Engine::RandomGenerator(1));
  for (int rank = 1; rank <= 100; rank++) {
    const auto row = board->AllPlayers.emplace_back(Engine::MakePtr<TournamentLeaderboardRow>());
    row->Rank = rank;
    row->PlayerId = rank == ownRank ? game.Account->PlayerID() : std::to_string(rank);
    // A stranger is drawn for each row, even where the name is replaced, because the avatar still
    // comes from it.
    const auto stranger = strangers.Draw();
    row->Nickname =
        MarkedLanguage::MadeUp(isLong ? "<size=90>W\xC3\xB6lfeschlegelsteinhausen" : stranger.Name);
    row->Avatar = stranger.Avatar;
    // Scores fall with the square of the rank, which keeps them in order: in the short form rank 1
    // has 4.2e9, rank 2 has 1.05e9 and rank 100 has 4.2e5.
    row->Score = (isLong ? 9.87654e20 : 4.2e9) / (rank * rank);
    if (rank == ownRank) board->PlayerScore = row->Score;
  }
  game.Account->Friends.clear();
  // Ids other than the player's are the rank as text, so this friend is the row at rank 9.
  if (isLong) game.Account->Friends.emplace_back(Engine::MakePtr<FriendState>())->PlayerId = "9";
  // Friends help a business.
  RateMarks::EverythingChanged();
}

TournamentLeaderboardState& ActiveBoard() {
  return *BaseComponent::gameState()->Challenges->FindOrCreateTournamentState(Fair)->Leaderboard;
}

const ScreenSampleRegistration EventLeaderboardSamples[] = {
    {"PopupEventTournament",
     [](bool isLong) {
       JoinTheFair(isLong ? 57 : 12, isLong);
       Screens::Show("PopupEventTournament");
     },
     "event"},
    {"PopupEventTournament beginning",
     [](bool isLong) {
       JoinTheFair(isLong ? 3 : 1, isLong);
       // The ranks stay as they were while the scores go to zero. The player's score is a copy
       // held by the board, so it needs its own reset.
       for (const auto& row : ActiveBoard().AllPlayers) row->Score = 0;
       ActiveBoard().PlayerScore = 0;
       Screens::Show("PopupEventTournament");
     },
     "event"},
    // The short form has ended, the long one has not.
    {"PopupEventTournament without a prize",
     [](bool isLong) {
       JoinTheFair(96, isLong);
       EventSetting& event = *EventManager::FindEventSetting(Fair);
       // The start is moved back by the whole duration and one second more, so the event ended a
       // second ago.
       if (!isLong) event.SetStartTimestamp(TimeManager::Time() - event.DurationSeconds() - 1);
       Screens::Show("PopupEventTournament");
     },
     "event"},
    {"PopupEventTournament friends",
     [](bool isLong) {
       JoinTheFair(2, isLong);
       Screens::Show("PopupEventTournament");
       // The popup opens first, as the switch to friends is made on its live instance.
       PopupEventTournament::Instance()->ShowFriends();
     },
     "event"},
};

}  // namespace
}  // namespace Tools::Lab
