#include <cstdio>
#include <stdexcept>

#include "game/Core/BaseNonComponent.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/State/GameState.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Gems, tokins and all that the inventory holds, cards included.
std::string Belongings() {
  const GameState& state = *BaseNonComponent::gameState();
  std::string text = std::to_string(state.Gems()) + " gems, " + std::to_string(state.Tokins()) + " tokins";
  for (const auto& [item, count] : state.InventoryState)
    if (count > 0) text += ", " + std::to_string(count) + " " + item;
  return text;
}

void ClaimCrate(Session& session, Engine::Arguments&) {
  if (!ChestUtils::ClaimFreeCrate()) throw std::runtime_error("no crate is ready");
  session.played.game.RunFor(0.5);
}

void PrintBelongings(Session&, Engine::Arguments& arguments) {
  static std::string before;
  const bool mustBeSame = arguments.TakeFlag("--same"), mustDiffer = arguments.TakeFlag("--more");
  const std::string now = Belongings();
  std::printf("    %s\n", now.c_str());
  if (mustBeSame && now != before) throw std::runtime_error("the player had " + before);
  if (mustDiffer && now == before) throw std::runtime_error("nothing has come");
  before = now;
}

const Session::Registration RewardVerbs[] = {{"crate", ClaimCrate}, {"belongings", PrintBelongings}};

}  // namespace
}  // namespace Tools::Lab
