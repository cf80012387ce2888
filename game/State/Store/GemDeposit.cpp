/*
 * Moves gems from the player's balance into two metadata entries of the account, and later spends
 * them or gives them back. The entry for free gems also marks that a deposit exists, so Spend,
 * GiveBack or Forget has to end one before Make accepts the next.
 */
#include "game/State/Store/GemDeposit.h"

#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "game/Core/PlayedGame.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// They go back to where they were: gems that were paid for stay apart from the others.
constexpr std::string_view FreeGems = "depositedFreeGems";
constexpr std::string_view PaidGems = "depositedPaidGems";

int Count(const GameState& game, std::string_view key) {
  const auto text = game.Account->GetPlayerMetaData(key);
  // A missing entry, text that is no number and a negative number all count as 0, so giving back
  // never lowers a balance.
  return std::max(Engine::ParseNumber<int>(text.value_or("")).value_or(0), 0);
}

}  // namespace

bool GemDeposit::Make(int gems) {
  GameState& game = *PlayedGame::State();
  // What counts is that the entry exists, not its value: a deposit of paid gems alone writes 0
  // there and still blocks a second one.
  if (gems < 0 || game.Gems() < gems || game.Account->GetPlayerMetaData(FreeGems)) return false;
  const int free = std::min(gems, game.Business->mFreeGems);
  game.Business->mFreeGems -= free;
  game.Business->mPaidGems -= gems - free;
  game.Account->AddPlayerMetaData(FreeGems, std::to_string(free));
  game.Account->AddPlayerMetaData(PaidGems, std::to_string(gems - free));
  return true;
}

int GemDeposit::Held() {
  const GameState& game = *PlayedGame::State();
  return SafeConvert::SaturatingAdd(Count(game, FreeGems), Count(game, PaidGems));
}

void GemDeposit::Spend(std::string_view spentOn, std::string_view spendCategory) {
  GameState& game = *PlayedGame::State();
  const int before = game.Gems();
  // The gems return to the balance first, so that DeductGems can take them as an ordinary expense.
  // The rise is the amount: from 20 to 70 it is 50, and 0 where nothing was set aside.
  GiveBack();
  game.DeductGems(game.Gems() - before, spentOn, spendCategory);
}

void GemDeposit::GiveBack() { GiveBack(*PlayedGame::State()); }

void GemDeposit::GiveBack(GameState& game) {
  SavedBusiness& business = *game.Business;
  business.mFreeGems = SafeConvert::SaturatingAdd(business.mFreeGems, Count(game, FreeGems));
  business.mPaidGems = SafeConvert::SaturatingAdd(business.mPaidGems, Count(game, PaidGems));
  // Has to follow the two additions, which read these entries. Left in place, they would be paid
  // out again by the next call.
  Forget(*game.Account);
}

void GemDeposit::Forget(SavedAccount& account) {
  account.RemovePlayerMetaData(FreeGems);
  account.RemovePlayerMetaData(PaidGems);
}

}  // namespace Tovra
