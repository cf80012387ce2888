#pragma once

#include <string_view>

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

}  // namespace Tovra::GemDeposit
