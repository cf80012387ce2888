// The visitor's words against the cards that he gives.
#include "engine/Core/ParseNumber.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "tools/lab/Promises/HeldCards.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr int Rounds = 8;

int Count(const std::map<std::string, int>& cards, bool ofManagers) {
  int count = 0;
  for (const auto& [kind, held] : cards) count += kind.ends_with("manager cards") == ofManagers ? held : 0;
  return count;
}

const Promise Visitor([](Session& session, Ledger& ledger) {
  const auto& event = EventManager::CurrentLocationEventSetting();
  const auto offers =
      event ? event->BalanceSettings()->EventAdOffers : GameSettingsManager::Settings().AdOffers;
  for (int round = 0; round < Rounds; round++) {
    for (const auto& offer : offers) {
      const std::string label = offer->Label();
      if (!label.ends_with(" Cards")) continue;
      const bool isOfManagers = label.find("Manager") != std::string::npos;
      const int before = Count(HeldCards(), isOfManagers);
      AdOfferManager::ClaimOffer(*offer, "lab");
      session.played.game.RunFor(0.1);
      Promise::CloseScreens(session);
      ledger.Expect("visitor", '"' + label + '"',
                    Engine::ParseNumber<int>(label.substr(0, label.find(' '))).value_or(0),
                    Count(HeldCards(), isOfManagers) - before);
    }
  }
});

}  // namespace
}  // namespace Tools::Lab
