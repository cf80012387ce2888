#pragma once

#include <string_view>

#include "game/Forward.h"

// Gems that are set aside for something that the server has yet to grant. The saved game remembers them, so
// that whoever is killed meanwhile gets them back.
namespace Tovra::GemDeposit {

// False, with nothing changed, for a player who lacks the gems or has set some aside already.
bool Make(int gems);
// How many that are at the moment.
int Held();
// It has been granted.
void Spend(std::string_view spentOn, std::string_view spendCategory);
// Changes nothing where none is set aside.
void GiveBack();
// In a game that need not be the one that is played.
void GiveBack(GameState& game);
// For an account that goes on with another game: they stay with the one in which they were set aside.
void Forget(SavedAccount& account);

}  // namespace Tovra::GemDeposit
