#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Tournament/TournamentSeat.h"
#include "game/Online/Backoff.h"
#include "game/Setting/Forward.h"

namespace Tovra {

class ApiRequest;

// The player's way through the goal tournaments: he joins each by himself, leaves none that he has begun, and
// collects what he has won. Leaderboards of live events stand in the same list of the saved game, and are
// left alone here.
class TournamentEventManager final : public BaseGameManager<TournamentEventManager> {
 public:
  using State = Engine::Ptr<TournamentEventState>;
  using Setting = Engine::Ptr<TournamentEventSetting>;

  TournamentEventManager();
  ~TournamentEventManager() override;

  // Events' leaderboards included.
  static std::vector<State> AllTournamentsWithState();
  // Joined, and still running.
  static const State& ActiveTournamentState();
  static bool IsPlayerInActiveTournament() { return ActiveTournamentState() != nullptr; }
  static const Setting& ActiveTournamentSetting();
  // Ended, and the player has scored.
  static const State& TournamentWithUncollectedRewards();
  static const State& UncollectedOrActiveTournamentState();
  // Of the leaderboard of an event.
  static const State& UncollectedEventTournamentState();
  static const Setting& LiveTournamentSetting();
  // The one to announce.
  static const Setting& NextUpcomingTournament();
  static const Setting& LiveOrUpcomingTournament();
  static const Setting& UncollectedTournamentSetting();
  static const Setting& UncollectedOrLiveTournamentSetting();

  static bool IsPlayerEligible();
  // Whoever has scored stays, even if the server does not know of it yet.
  static bool HasParticipated(const State& tournament);
  bool IsJoiningTournament() const { return _joining != nullptr; }
  bool CanAutoJoinTournament(const Setting& tournament) const;

  void TryAutoJoinTournament(std::string_view tournamentId);
  // Calls back exactly once, unless the game ends before.
  void AutoJoinTournament(std::string_view tournamentId, TournamentSeat::OnJoined callback);
  // Asks the server first whether the player has really scored nothing. True when he is out.
  void LeaveTournament(const State& tournament, std::function<void(bool)> onDone);
  // Asks the server for the places of today, or the last ones, until they are known.
  void CountPlaces(const State& tournament);
  // Books what was won, forgets the tournament and saves, all in one go. Nothing comes before the places are
  // known.
  static void CollectRewardsForTournament(const State& tournament);
  static void RemoveTournamentState(std::string_view key);
  // Events' leaderboards included.
  static void ResetAllTournamentData();
  // Clears the way for it.
  static void ShowTournamentTutorial();

  void OnBootupCompleted() override;

 private:
  // Records of tournaments that can bring the player nothing any more.
  static void RemoveStaleStates();
  void Check();
  // Each kind of tournament is introduced once, when nothing else wants the player's attention.
  static void Introduce();
  // The next one waits until he has seen how he did.
  void ShowResult();

  std::unique_ptr<ApiRequest> _joining, _leaving, _counting;
  Backoff _patience, _patienceToCount;
};

}  // namespace Tovra
