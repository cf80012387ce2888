/*
 * Takes the gems before it delivers, so a refusal never reaches deliver, and saves last, so that
 * the save holds both payment and goods.
 */
#include "game/State/Store/GemSale.h"

#include "game/Core/PlayedGame.h"
#include "game/Core/SaveRequests.h"
#include "game/State/GameState.h"

bool Tovra::GemSale::Sell(int gems, std::string_view spentOn, std::string_view spendCategory,
                          const std::function<void()>& deliver) {
  if (!PlayedGame::State()->DeductGems(gems, spentOn, spendCategory)) return false;
  deliver();
  SaveRequests::SaveEverywhere();
  return true;
}
