#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/Routines/Routines.h"
#include "game/Core/BaseGameManager.h"
#include "game/Forward.h"
#include "game/Managers/Tournament/TournamentSeat.h"
#include "game/Online/Backoff.h"
#include "game/Setting/Forward.h"
#include "game/State/Event/EventQueries.h"

namespace Tovra {

class ApiRequest;
class ApiResponse;

// Ranks the players of a live event by the cash that they earn in it. The player joins by himself once the
// event's lesson is over, and his cash is posted every now and then while he plays there.
class EventLeaderboardManager final : public BaseGameManager<EventLeaderboardManager> {
 public:
  using Board = Engine::Ptr<TournamentEventState>;
  // Told whether the board is a fresh one.
  using OnBoard = std::function<void(bool isFresh)>;

  EventLeaderboardManager();
  ~EventLeaderboardManager() override;

  // Players of the event's other balance file have a leaderboard of their own.
  static std::string LeaderboardIdOf(const EventSetting& event) {
    return EventQueries::LeaderboardIdOf(event);
  }
  // That of the event whose rewards the player has yet to collect. Missing until he has joined it.
  static Board ActiveEventLeaderboardState() { return EventQueries::ActiveEventLeaderboardState(); }

  // Of that board; 0 without one.
  static std::int64_t LastUpdate();
  // Until then nobody can say what the player has won there.
  static bool IsPlaceKnown();

  // Whoever has been excluded from tournaments has no place here either.
  static bool IsPlayerEligible();

  // Calls back exactly once, unless the game ends before. It happens by itself, too.
  void AutoJoinEventTournament(const EventSetting& event, TournamentSeat::OnJoined callback);
  // The cash that the player has earned counts again with the next post.
  void ResetScore();

  // Seconds until the cash is posted again. 0 before the first time, and less away from the event.
  std::int64_t TimeUntilNextScoreSubmit() const;
  // Asks the server, unless the stored one is young. Nobody is called back while the last question is open.
  void RefreshLeaderboard(OnBoard onBoard);
  void RefreshFriendLeaderboard(OnBoard onBoard);

  // When the event is over the server may lack what was earned since the last post, and knows the last ranks.
  // It is asked at once if the player waits for them, and else after a while.
  void CheckToSubmitFinalScore(bool isAwaited = false);
  // The server has been told of his cash, and has not answered yet.
  static bool IsAnswerDue() { return Instance() && Instance()->_submitting; }

  void Started() override;
  void OnBootupCompleted() override { Schedule(); }
  void OnConfigReloaded() override { Schedule(); }
  void OnGameQuit() override { CheckToSubmitScore(); }

 private:
  using Request = std::unique_ptr<ApiRequest>;

  void Schedule();
  void CheckToJoin();
  void CheckToSubmitScore();
  void SubmitScore(const Board& board, double cash, bool isFinal);
  void Ask(Request& request, const Board& board, OnBoard onBoard);

  Engine::RoutineHandle _joinChecks, _scoreChecks;
  Request _joining, _submitting, _asking, _askingForFriends;
  Backoff _patience;
  std::int64_t _lastScoreCheck = 0;
  std::int64_t _lastFinalScore = 0;
  // The one whose final score the server has.
  std::string _finished;
};

}  // namespace Tovra
