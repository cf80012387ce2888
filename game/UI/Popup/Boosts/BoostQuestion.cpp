/*
 * Uses a boost at once, or asks first when something would keep it from earning. An empty warning
 * is the sign that no question is needed.
 */
#include "game/UI/Popup/Boosts/BoostQuestion.h"

#include <string>
#include <string_view>
#include <utility>

#include "game/Core/PlayedGame.h"
#include "game/Economy/Prospect.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {

std::string BoostQuestion::Warning(const ConsumableBoostSetting& boost) {
  // Works out what the boost would do at the current location and puts what holds it up into
  // words.
  const auto& here = PlayedGame::State()->CurrentLocationState();
  return RoomGuide::WhyNoProfit(Prospect::OfBoost(*here, boost).HeldUpBy());
}

void BoostQuestion::Use(const Engine::Ptr<ConsumableBoostSetting>& boost, std::function<void()> onUsed) {
  const std::string warning = Warning(*boost);
  // Keeps its own copies of the boost and the callback, because the answer may come long after
  // this function has returned.
  const auto use = [boost, onUsed = std::move(onUsed)] {
    // The callback runs only if the boost was really used, and may be empty.
    if (HeldItems::UseBoost(*boost) && onUsed) onUsed();
  };
  if (warning.empty()) return use();
  Screens::Show("PopupGenericConfirm", {.Key = boost->Key,
                                        .Title = Language::Lookup("boost-held-up-title", "Use it anyway?"),
                                        .Text = warning,
                                        .OnChosen = [use](std::string_view) { use(); }});
}

}  // namespace Tovra
