/*
 * Plays a whole tournament bracket against a game server in this process: all join and score, the
 * best is banned, and the others are ranked and paid. Crowd's steps must run in that order.
 * Joining yields the leaderboard id that later calls send, the ranks count on the best being gone,
 * and paying sets the tournament's end. All players share one PlayedGame, and so its gems, account
 * and settings, while each has a record of his own.
 */
#include <cstdio>
#include <map>
#include <stdexcept>

#include "bench/samples/PlayedGame.h"
#include "bench/samples/PlayersCall.h"
#include "engine/Core/Arguments.h"
#include "game/Core/BaseComponent.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "server/GameServer.h"
#include "server/Operator/Commands.h"
#include "tools/lab/Expect.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Record = Engine::Ptr<TournamentEventState>;

// Players of one tournament, each on a phone of his own, with the game's own records and rules.
class Crowd {
 public:
  // The server goes by the tournament's own date.
  Crowd(int players, const TournamentEventSetting& tournament, std::int64_t date)
      : _tournament(tournament), _server(_folder.Path(), Engine::Resources::BuiltIn(), [date] {
          // The date is copied, so the server's clock stands still through all the steps.
          return Engine::Timestamp(std::chrono::seconds(date));
        }) {
    for (int player = 1; player <= players; player++) {
      const Record record = _records["player " + std::to_string(player)] =
          Engine::MakePtr<TournamentEventState>(tournament.Key);
      record->AssignedTier = "1";
    }
  }

  void Join() {
    for (const auto& [player, record] : _records) {
      const ApiResponse reply = Call("autoJoin", player,
                                     {{"eventId", record->Key},
                                      {"nickname", "<b>" + player},
                                      {"tierId", record->AssignedTier},
                                      {"timeLeft", std::to_string(_tournament.TimeRemaining())}});
      record->JoinedTimestamp = TimeManager::Time();
      // Post and Refresh send this id back as leaderboardId; an empty one is taken as a refusal.
      record->LeaderboardId = reply.Get("groupId").Text;
      Require(!record->LeaderboardId.empty(), player + " was not let in");
    }
    std::printf("%zu players have joined bracket %s\n", _records.size(),
                _records.begin()->second->LeaderboardId.c_str());
  }

  // The higher a player's number, the more he scores. Each post is sent twice, as after a lost reply.
  void Post() {
    constexpr int Goals = 3;
    // goal / 2 turns the six rounds into the score ids 0, 0, 1, 1, 2, 2. Between a player's two
    // posts of one id come the posts of all the others.
    for (int goal = 0; goal < 2 * Goals; goal++) {
      for (const auto& [player, record] : _records) {
        const ApiResponse reply = Call("score", player,
                                       {{"eventId", record->Key},
                                        {"leaderboardId", record->LeaderboardId},
                                        {"scoreId", std::to_string(goal / 2)},
                                        {"points", std::to_string(NumberOf(player) * 10)}});
        Require(record->UpdateLeaderboardFromServer(reply, false), player + " could not score");
      }
    }
    // Player 7 must have 3 * 10 * 7 = 210 points; if repeated posts counted too, he would have
    // 420.
    for (const auto& [player, record] : _records)
      Require(record->Points == Goals * 10 * NumberOf(player), player + " has not what he scored");
    std::printf("each has scored %d times, and every post counts once\n", Goals);
  }

  // The highest number has the most points, so he would be first. The ban is carried out on the
  // server's data alone, and the game learns of it through the next refresh. He is erased last,
  // since Refresh looks him up in the records, and Rank then counts only those who remain.
  void BanTheBest() {
    const std::string best = "player " + std::to_string(_records.size());
    Server::Operator::CarryOut(_server.data(),
                               Engine::Arguments({"ban-tournaments", best, "--reason", "scored too well"}));
    Refresh(best);
    Require(BaseComponent::gameState()->Account->IsTournamentBanned, best + " was not told of his ban");
    _records.erase(best);
    std::printf("%s is banned, and was told so\n", best.c_str());
  }

  void Rank() {
    const int count = static_cast<int>(_records.size());
    for (const auto& [player, record] : _records) {
      Require(Refresh(player), player + " has no leaderboard");
      // Of 50 players 49 are left after the ban: player 49 must have rank 49 + 1 - 49 = 1, and
      // player 1 rank 49. The map's order, in which "player 10" precedes "player 2", does not
      // matter, as the number is read from the name.
      Require(record->PlayerRank() == count + 1 - NumberOf(player), player + " has a wrong rank");
    }
    std::printf("all others are ranked by their points, from 1 to %d\n", count);
  }

  void Pay() {
    GameState& game = *BaseComponent::gameState();
    std::map<int, int> winners;
    for (const auto& [player, record] : _records) {
      // Nobody is paid for a place that he may still lose.
      record->TournamentSetting()->EndTimestamp = TimeManager::Time();
      // Asked for after the end has been set, so that the prize below is chosen by the final rank.
      Require(Refresh(player), player + " is not told how it has ended");
      const auto prize = record->CurrentRewardSetting();
      int promised = 0;
      // A rank without a prize gives an empty list and so a promise of 0 gems, which is then
      // checked like any other.
      for (const auto& drop : prize ? prize->Rewards : decltype(prize->Rewards)()) {
        if (drop->RewardType() == "Gems") promised = drop->CountFromReward(1);
      }
      const int before = game.Gems();
      // All records carry the same tournament key, so each player's record takes the place of the
      // one before.
      game.Challenges->AllTournamentState.Set(record->Key, record);
      // Collected twice, as by an impatient tap; the gems may rise by the prize only once.
      for (int tap = 0; tap < 2; tap++) TournamentEventManager::CollectRewardsForTournament(record);
      Require(game.Gems() - before == promised, player + " was not paid what his rank wins");
      winners[promised]++;
    }
    for (const auto& [gems, players] : winners) std::printf("%3d have won %d gems\n", players, gems);
  }

 private:
  // The blank stays in the text and stoi skips it: "player 12" gives " 12" and then 12.
  static int NumberOf(const std::string& player) { return std::stoi(player.substr(player.find(' '))); }

  ApiResponse Call(const std::string& path, const std::string& player,
                   const Engine::SignedEnvelope::Fields& fields) {
    return ApiResponse(_server.Answer(::Bench::PlayersCall("tournament/" + path, fields, player)));
  }
  // False when the record does not accept the reply. The player must still be in the records, or
  // at() throws.
  bool Refresh(const std::string& player) {
    const Record& record = _records.at(player);
    const ApiResponse reply =
        Call("leaderboard", player, {{"eventId", record->Key}, {"leaderboardId", record->LeaderboardId}});
    return record->UpdateLeaderboardFromServer(reply, false);
  }

  const TournamentEventSetting& _tournament;
  // Stands before the server, which is given its path: members are destroyed in reverse order, so
  // the folder outlives the server.
  Engine::TemporaryFolder _folder;
  Server::GameServer _server;
  std::map<std::string, Record> _records;
};

}  // namespace

void Tournament(Engine::Arguments& arguments) {
  const int players = static_cast<int>(arguments.TakeNumber("--players").value_or(50));
  arguments.ExpectEnd();
  if (players < 2 || players > 100) throw std::invalid_argument("a bracket has 2 to 100 players");

  RankAnEvent();
  const ::Bench::PlayedGame game;
  TournamentEventSetting& tournament = *GameSettingsManager::Settings().Tournaments.at(0);
  // Read before the start is overwritten. The server thus stands one second after the setting's
  // own start, while the game sees a tournament that starts now and lasts a day.
  const std::int64_t date = tournament.StartTimestamp + 1;
  tournament.StartTimestamp = TimeManager::Time();
  tournament.EndTimestamp = TimeManager::Time() + 86'400;
  Crowd crowd(players, tournament, date);
  crowd.Join();
  crowd.Post();
  crowd.BanTheBest();
  crowd.Rank();
  crowd.Pay();
}

}  // namespace Tools::Lab
