#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/Scene/SceneObject.h"
#include "tools/lab/Promises/Ledger.h"

namespace Tools::Lab {

// How many there are of each kind of reward: gems, tokins, research points and all else.
using Wealth = std::map<std::string_view, double>;

// What the player has at home.
Wealth WealthAtHome();
// What the pictures of rewards below that object promise. One without a number is a single thing.
Wealth ReadRewards(Engine::SceneObject& object);
// A list fills only the rows in sight by itself.
template <class List>
Wealth ReadRewardsOf(List& list) {
  list.CurrentDisplayItems();
  return ReadRewards(list.Object());
}
// Since then he has got just that.
void ExpectGain(Ledger& ledger, const std::string& kind, const std::string& what, const Wealth& said,
                const Wealth& before);

}  // namespace Tools::Lab
