/*
 * Recording verbs for crates, items and belongings. Belongings are written out as one text, and
 * that text is remembered from one call to the next, so a recording can ask whether something
 * between two lines changed what the player has. Claiming a crate and giving an item are ways to
 * bring such a change about.
 */
#include <cstdio>
#include <stdexcept>

#include "game/Core/BaseNonComponent.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Gems, tokins and all that the inventory holds, cards included. An event's are its own.
std::string Belongings() {
  const GameState& state = *BaseNonComponent::gameState();
  const auto& event = EventManager::CurrentLocationEventState();
  std::string text = std::to_string(state.Gems()) + " gems, " +
                     std::to_string(state.GetTokinsAtLocation(state.CurrentLocationId)) + " tokins";
  // During an event its own inventory is listed in place of the business's. Items with a count of
  // 0 are left out, so one that was used up reads the same as one never held.
  for (const auto& [item, count] : event ? event->Inventory() : state.Business->InventoryState)
    if (count > 0) text += ", " + std::to_string(count) + " " + item;
  return text;
}

void ClaimCrate(Session& session, Engine::Arguments&) {
  if (!ChestUtils::ClaimFreeCrate()) throw std::runtime_error("no crate is ready");
  session.played.game.RunFor(0.5);
}

void PrintBelongings(Session&, Engine::Arguments& arguments) {
  // Shared by all calls in the process and empty at first. A recording therefore needs one plain
  // call before --same can hold.
  static std::string before;
  const bool mustBeSame = arguments.TakeFlag("--same"), mustDiffer = arguments.TakeFlag("--more");
  const std::string now = Belongings();
  std::printf("    %s\n", now.c_str());
  if (mustBeSame && now != before) throw std::runtime_error("the player had " + before);
  // Any difference satisfies --more, as only the texts are compared.
  if (mustDiffer && now == before) throw std::runtime_error("nothing has come");
  // Reached only when the checks have passed, so the next call compares with this one.
  before = now;
}

void Item(Session&, Engine::Arguments& arguments) {
  const int given = std::stoi(arguments.TakeText("--give").value_or("0"));
  const auto expected = arguments.TakeText("--is");
  const std::string key = arguments.TakeWord("item");
  // A number of 0 or less gives nothing.
  if (given > 0) InventoryManager::AddItem(key, given, "lab");
  const int held = InventoryManager::CountItem(key);
  std::printf("    %d of them, and %d things wait to be used\n", held, HeldItems::Count());
  if (expected && std::stoi(*expected) != held)
    throw std::runtime_error("the player does not hold " + *expected);
}

const Session::Registration RewardVerbs[] = {
    {"crate", ClaimCrate}, {"belongings", PrintBelongings}, {"item", Item}};

}  // namespace
}  // namespace Tools::Lab
