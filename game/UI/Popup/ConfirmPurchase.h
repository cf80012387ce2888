#pragma once

#include <functional>
#include <string>

#include "engine/Core/Mortal.h"
#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// Something that is bought with gems.
struct GemPurchase {
  int Gems = 0;
  // Empty is "Confirm Purchase".
  std::string Title{};
  std::string Description{};
  // Why it would bring nothing yet. Empty where it brings something.
  std::string Warning{};
  const Engine::Sprite* Icon = nullptr;
  // Empty when what delivers it takes the gems, too.
  std::string SpentOn{};
  std::string SpendCategory{};
  // The dialog closes unpaid once this says no: the wait that was to be skipped is over, say.
  std::function<bool()> IsStillOnOffer{};
  // What a store sells here, for analytics.
  std::string StoreItem{};
  // Its time left is shown.
  Engine::Ptr<ConsumableBoostState> Boost{};
};

namespace ConfirmPurchase {

// Asks the player. When they agree, the gems are spent and `deliver` runs, or they are told that they are
// short: once at most, and not at all when the owner is gone or the player stands in another location.
void Ask(const Engine::Mortal& owner, GemPurchase purchase, std::function<void()> deliver);

}  // namespace ConfirmPurchase
}  // namespace Tovra
