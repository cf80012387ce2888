/*
 * A recording verb that can hand the player an item, then prints how many he holds beside a few
 * totals of the game state, and checks the number if asked. The count is taken after the giving,
 * so the check includes what was just given.
 */
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/Rewards/InventoryManager.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Sums the copies over a keyed collection of cards. It is a template because strains and managers
// lie in maps of different card types; an empty map gives 0.
template <class Cards>
int CountCards(const Cards& collection) {
  int count = 0;
  for (const auto& [key, card] : collection) count += card->CardCount();
  return count;
}

void Item(Session&, Engine::Arguments& arguments) {
  const int given = std::stoi(arguments.TakeText("--give").value_or("0"));
  const auto expected = arguments.TakeText("--is");
  const std::string key = arguments.TakeWord("item");
  // Without --give the number is 0 and the verb merely looks.
  if (given > 0) InventoryManager::AddItem(key, given, "lab");
  const int held = InventoryManager::CountItem(key);
  const GameState& state = *BaseComponent::gameState();
  std::printf("    %d of %s; %d items wait; %d crates opened, %d cards, %d tokins\n", held, key.c_str(),
              HeldItems::Count(), state.TotalCratesOpened,
              CountCards(state.AllStrains) + CountCards(state.AllManagers), state.Tokins());
  if (expected && std::stoi(*expected) != held)
    throw std::runtime_error("the player does not hold " + *expected);
}

const Session::Registration RegisteredItem{"item", Item};

}  // namespace
}  // namespace Tools::Lab
