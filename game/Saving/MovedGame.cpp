#include "game/Saving/MovedGame.h"

#include <algorithm>

#include "game/Managers/Time/TimeManager.h"
#include "game/Saving/SavedGame.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Tournament/TournamentEventState.h"

namespace Tovra::MovedGame {
namespace {

void TakeAccount(SavedAccount& account, const SavedAccount& resident) {
  account.SaveID = resident.SaveID;
  account.mStoredPlayerId = resident.mStoredPlayerId;
  account.PlayerMetaData = resident.PlayerMetaData;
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

}  // namespace

Engine::Ptr<GameState> Settle(std::string_view text, const GameState* resident, double now) {
  const Engine::Ptr<GameState> game = SavedGame::Parse(text);
  const GameState stranger;
  if (!resident) resident = &stranger;
  TakeAccount(*game->Account, *resident->Account);
  game->Challenges->PinataSideGigs = resident->Challenges->PinataSideGigs;
  game->Commerce->WebShop = resident->Commerce->WebShop;
  for (const auto& [id, tournament] : game->Challenges->AllTournamentState) {
    // He takes another seat there, and keeps his points.
    tournament->LeaderboardId.clear();
    tournament->Leaderboard = tournament->Friendboard = nullptr;
  }
  if (game->Account->TrackedTs > now) TimeManager::SetBack(*game, now);
  return game;
}

}  // namespace Tovra::MovedGame
