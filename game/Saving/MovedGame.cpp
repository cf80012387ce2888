#include "game/Saving/MovedGame.h"

#include <algorithm>

#include "game/Managers/Time/TimeManager.h"
#include "game/Saving/SavedGame.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/GemDeposit.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"

namespace Tovra::MovedGame {
namespace {

void TakeAccount(SavedAccount& account, const SavedAccount& resident) {
  account.SaveID = resident.SaveID;
  account.mStoredPlayerId = resident.mStoredPlayerId;
  account.Lineage = resident.Lineage;
  account.PlayerMetaData = resident.PlayerMetaData;
  GemDeposit::Forget(account);
  account.Friends = resident.Friends;
  account.Inbox = resident.Inbox;
  account.PlayerEmail = resident.PlayerEmail;
  account.IsTournamentBanned = resident.IsTournamentBanned;
  account.DevTag = resident.DevTag;
  account.TestGroupDatas = resident.TestGroupDatas;
  account.AssignedGameConfigGroup = resident.AssignedGameConfigGroup;
  // The next server may set the clock back to what it holds for right.
  account.IsTimeOfDevice = true;
  // Guests who came meanwhile are counted only once.
  account.TotalReferralCount = std::max(account.TotalReferralCount, resident.TotalReferralCount);
}

// Of the game that moves, which need not be the one that is played.
bool IsOver(const SavedChallenges& challenges, const TournamentEventState& tournament) {
  if (!tournament.IsLeaderboardEvent()) return tournament.HasTournamentEnded();
  const auto& event = challenges.FindEventState(tournament.Key.substr(0, tournament.Key.find("__")));
  return event && event->HasEventEnded();
}

// The place that he has won, without the people of that server.
Engine::Ptr<TournamentLeaderboardState> PlaceOn(const TournamentLeaderboardState& board) {
  auto place = Engine::MakePtr<TournamentLeaderboardState>();
  place->UpdatedTs = board.UpdatedTs;
  place->PlayerRank = board.PlayerRank;
  place->PlayerScore = board.PlayerScore;
  return place;
}

}  // namespace

Engine::Ptr<GameState> Settle(std::string_view text, const GameState* resident, double now) {
  const Engine::Ptr<GameState> game = SavedGame::Parse(text);
  const GameState stranger;
  if (!resident) resident = &stranger;
  // What that server has yet to grant for them, it grants to the game that he leaves there.
  GemDeposit::GiveBack(*game);
  TakeAccount(*game->Account, *resident->Account);
  game->Challenges->PinataSideGigs = resident->Challenges->PinataSideGigs;
  game->Commerce->WebShop = resident->Commerce->WebShop;
  for (const auto& [id, tournament] : game->Challenges->AllTournamentState) {
    // He takes another seat there, and keeps his points, or the prize of a contest that is over.
    tournament->LeaderboardId.clear();
    tournament->Friendboard = nullptr;
    if (tournament->Leaderboard)
      tournament->Leaderboard =
          IsOver(*game->Challenges, *tournament) ? PlaceOn(*tournament->Leaderboard) : nullptr;
  }
  if (game->Account->TrackedTs > now) TimeManager::SetBack(*game, now);
  return game;
}

}  // namespace Tovra::MovedGame
