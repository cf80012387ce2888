/*
 * Gives the player a seat on the leaderboard of his event, posts his cash there and fetches the
 * ranks. Schedule runs two repeating checks, one for joining and the final score, the other for
 * the score during play. Each kind of request has its own slot, which is filled while an answer is
 * due and so keeps a second one of that kind from being sent. Replies to scores and rank requests
 * are dropped if another saved game has been loaded meanwhile.
 */
#include "game/Managers/Events/EventLeaderboardManager.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventRewardGoalManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"

namespace Tovra {
namespace {

using Board = EventLeaderboardManager::Board;

const Engine::ComponentRegistration<EventLeaderboardManager> RegisteredEventLeaderboardManager;

constexpr double SecondsBetweenJoinChecks = 10;
// A board exactly this old still counts as fresh.
constexpr int SecondsOfFreshness = 30;
constexpr int SecondsForFinalScore = 8;

constexpr Language::Text AlreadyJoined{"event_tournament_already_join", "Already joined tournament"};
constexpr Language::Text NotJoined{"event_tournament_join_error",
                                   "Error joining event tournament, try again later."};

// A configuration without one would have the game post without a pause.
double ScoreCooldown() {
  // The configured pause counts only above this floor: 4 becomes 10, and 60 stays 60.
  constexpr float Shortest = 10;
  return std::max(Shortest, GameSettingsManager::Defaults().EventTournamentScoreCooldown);
}

// Another saved game may have been loaded while the server thought.
bool IsStillPlayed(const Board& board) {
  const auto& game = GameStateManager::State();
  // The very same object is asked for, not just the same key, as another saved game may hold a
  // board for the same event.
  return game && FindRecord(game->Challenges->AllTournamentState, board->Key) == board;
}

}  // namespace

// Both are defined here because the header only declares ApiRequest, and the unique pointers need
// the whole type to destroy it.
EventLeaderboardManager::EventLeaderboardManager() = default;
EventLeaderboardManager::~EventLeaderboardManager() = default;

std::int64_t EventLeaderboardManager::LastUpdate() {
  const Board board = ActiveEventLeaderboardState();
  return board ? board->LastLeaderboardUpdateTs() : 0;
}

bool EventLeaderboardManager::IsPlaceKnown() {
  const Board board = ActiveEventLeaderboardState();
  return board && board->IsPlaceKnown();
}

bool EventLeaderboardManager::IsPlayerEligible() {
  const auto& game = GameStateManager::State();
  return game && !game->Account->IsTournamentBanned && TournamentEventManager::IsPlayerEligible();
}

// Posts a 0 that is not final. It is dropped if another score is still under way.
void EventLeaderboardManager::ResetScore() {
  if (const Board board = ActiveEventLeaderboardState()) SubmitScore(board, 0, false);
}

std::int64_t EventLeaderboardManager::TimeUntilNextScoreSubmit() const {
  if (_lastScoreCheck == 0) return 0;
  // With the last check at 1000, a cooldown of 60 and the time at 1045, this gives 15. Away from
  // the event the check is not renewed, so the result falls below 0.
  return _lastScoreCheck + static_cast<std::int64_t>(ScoreCooldown()) - TimeManager::Time();
}

void EventLeaderboardManager::RefreshLeaderboard(OnBoard onBoard) {
  const Board board = ActiveEventLeaderboardState();
  if (!board || _asking) return;
  const bool isYoung = TimeManager::TimeSince(board->LastLeaderboardUpdateTs()) <= SecondsOfFreshness;
  // After the end even a young board is asked for again, since the last ranks may have come in
  // since. Whoever has lost his seat is told at once that his board is fresh, without a request.
  if ((isYoung && !board->HasTournamentEnded()) || board->HasLostSeat()) return onBoard(true);
  Ask(_asking, board, std::move(onBoard));
}

// Has a time stamp and a slot of its own, so both boards can be asked for side by side.
void EventLeaderboardManager::RefreshFriendLeaderboard(OnBoard onBoard) {
  const Board board = ActiveEventLeaderboardState();
  if (!board || _askingForFriends) return;
  const bool isYoung = TimeManager::TimeSince(board->LastFriendboardUpdateTs()) <= SecondsOfFreshness;
  if ((isYoung && !board->HasTournamentEnded()) || board->HasLostSeat()) return onBoard(true);
  Ask(_askingForFriends, board, std::move(onBoard));
}

void EventLeaderboardManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnTournamentBanChanged.Subscribe(*this, [this] { CheckToJoin(); });
  // Arriving at an event starts the checks anew. Any other change of place tries for the final
  // score at once instead of waiting for the next check.
  GameEvents::OnLocationChanged.Subscribe(*this, [this] {
    if (EventManager::IsCurrentLocationEvent()) return Schedule();
    // The way home from an event that is over, whose rewards are about to be shown.
    CheckToSubmitFinalScore();
  });
}

// The old routines are stopped first, so that a reloaded configuration does not leave two sets
// running. The score's pause is read anew here, and with tournaments switched off nothing is
// started again.
void EventLeaderboardManager::Schedule() {
  _joinChecks.Stop();
  _scoreChecks.Stop();
  if (!GameSettingsManager::Defaults().EventTournamentsEnabled) return;
  _joinChecks = Engine::Routines::Every(*this, 0, SecondsBetweenJoinChecks, [this] {
    CheckToJoin();
    CheckToSubmitFinalScore();
  });
  _scoreChecks = Engine::Routines::Every(*this, 0, ScoreCooldown(), [this] { CheckToSubmitScore(); });
}

void EventLeaderboardManager::CheckToJoin() {
  if (!GameStateManager::State()) return;
  const auto& event = EventManager::ActivePlayerEvent();
  const auto setting = event ? event->eventSetting() : nullptr;
  if (!setting || setting->LeaderboardRewardGroup.empty()) return;
  const Board board = ActiveEventLeaderboardState();
  // Whoever has lost his place, as on a friend's server, need not come back to the event for another.
  if (!(board && board->HasLostSeat()) && setting != EventManager::CurrentLocationEventSetting()) return;
  // Whoever has his seat gets no request; the listeners are just told again, at each check.
  if (board && !board->HasLostSeat()) return GameEvents::Trigger_OnLeaderboardStateChange(true);
  // A newcomer needs more time left than the join window, while a lost seat may be replaced until
  // the event ends. With a window of 600 and 500 seconds left, only the latter still gets in.
  const int window = board ? 0 : GameSettingsManager::Defaults().EventTournamentJoinWindow;
  if (!_joining && _patience.IsOver() && setting->TimeRemaining() > window && event->HasCompletedTutorials())
    AutoJoinEventTournament(*setting, {});
}

void EventLeaderboardManager::AutoJoinEventTournament(const EventSetting& event,
                                                      TournamentSeat::OnJoined callback) {
  // CheckToJoin passes an empty callback, so each way out answers through this wrapper.
  const auto answer = [callback = std::move(callback)](const JoinTournamentResult& result) {
    if (callback) callback(result);
  };
  const auto& record = EventManager::ActivePlayerEvent();
  // Refused while another request is open, or if the event is not the one the player is in.
  if (_joining || !record || record->Key != event.Key)
    return answer(JoinTournamentResult::Refused(NotJoined));
  const Board board =
      GameStateManager::State()->Challenges->FindOrCreateTournamentState(LeaderboardIdOf(event));
  if (board->HasJoinedTournament() && !board->HasLostSeat())
    return answer(JoinTournamentResult::Refused(AlreadyJoined));
  // The tier is drawn for a first seat only. A player who has lost his seat keeps the tier he had.
  if (!board->HasLostSeat())
    board->AssignedTier = GameSettingsManager::TournamentTier(event.LeaderboardRewardGroup);
  // Perhaps he was offline until now, and has earned for hours.
  const std::int64_t timePlayed = TimeManager::TimeSince(record->StartedTimestamp);
  _joining = TournamentSeat::Request(*board, timePlayed, event.TimeRemaining());
  _joining->SetCallback([this, board, answer](const ApiResponse& reply) {
    _joining.reset();
    const bool isIn = TournamentSeat::Take(board, reply);
    // A failure does not count against a banned player, and so does not delay him once the ban is
    // lifted.
    _patience.Note(!isIn && !GameStateManager::State()->Account->IsTournamentBanned);
    if (isIn) GameEvents::Trigger_OnLeaderboardStateChange(true);
    answer(TournamentSeat::ResultOf(*board, reply, NotJoined));
  });
  _joining->Send(*this);
}

void EventLeaderboardManager::CheckToSubmitScore() {
  if (!GameSettingsManager::Defaults().EventTournamentsEnabled || !GameStateManager::State() ||
      !EventManager::IsCurrentLocationEvent())
    return;
  // Noted before it is known whether a score can be posted, so the countdown runs from check to
  // check and not from post to post.
  _lastScoreCheck = TimeManager::Time();
  if (const Board board = ActiveEventLeaderboardState())
    SubmitScore(board, EventManager::ActivePlayerEvent()->countryState()->LifeTimeEarning, false);
}

// Comes round with each join check and each way home, so it must do nothing once the server has
// the final score of this board.
void EventLeaderboardManager::CheckToSubmitFinalScore(bool isAwaited) {
  if (!GameStateManager::State()) return;
  const auto& event = EventManager::EventWithUncollectedRewards();
  const Board board = event ? ActiveEventLeaderboardState() : nullptr;
  if (!board || event != EventManager::ActivePlayerEvent() || _finished == board->Key || _submitting) return;
  // A failed post is tried again after the cooldown. Being awaited lifts this wait, but none of
  // the conditions above.
  if (!isAwaited && TimeManager::TimeSince(_lastFinalScore) < ScoreCooldown()) return;
  _lastFinalScore = TimeManager::Time();
  // Comes before the earnings are read, so that whatever cash it brings is part of the final
  // score.
  EventRewardGoalManager::CollectLeftovers(*event);
  SubmitScore(board, event->countryState()->LifeTimeEarning, true);
}

// A score that comes while another is under way is dropped, not queued; the next check sends the
// newer sum.
void EventLeaderboardManager::SubmitScore(const Board& board, double cash, bool isFinal) {
  if (_submitting || board->HasLostSeat()) return;
  GameState& game = *GameStateManager::State();
  _submitting = TournamentSeat::Ask("score", *board);
  // The player may be waiting for his prizes.
  if (isFinal) _submitting->requestTimeout = SecondsForFinalScore;
  // Sent as a whole number, without decimals.
  _submitting->AddField("points", Engine::FixedText(cash, 0));
  _submitting->AddField("goalsCleared", "eventGoals");
  _submitting->AddField("avatar", game.Account->GetCurrentAvatarKey());
  _submitting->AddField("goalId", "tournamentGoal" + std::to_string(board->TimeInEvent()));
  _submitting->SetCallback([this, board, isFinal](const ApiResponse& reply) {
    _submitting.reset();
    if (!IsStillPlayed(board)) return;
    board->UpdateLeaderboardFromServer(reply, true);
    // Only a successful reply closes the matter. After a failed one _finished stays as it was, and
    // a later check posts again.
    if (isFinal && reply.Success()) _finished = board->Key;
  });
  _submitting->Send(*this);
}

// The reply clears the slot through the reference, so the request passed in has to be a member
// that lasts until then.
void EventLeaderboardManager::Ask(Request& request, const Board& board, OnBoard onBoard) {
  // The slot itself tells which board is meant: its address is compared, not its content.
  const bool isForFriends = &request == &_askingForFriends;
  request = TournamentSeat::Ask(isForFriends ? "friendboard" : "leaderboard", *board);
  request->SetCallback(
      [&request, board, isForFriends, onBoard = std::move(onBoard)](const ApiResponse& reply) {
        request.reset();
        // In this case the caller is never called back.
        if (!IsStillPlayed(board)) return;
        // The caller hears whether the board could be updated from the reply.
        onBoard(isForFriends ? board->UpdateFriendLeaderboardFromServer(reply)
                             : board->UpdateLeaderboardFromServer(reply, true));
      });
  request->Send(*this);
}

}  // namespace Tovra
