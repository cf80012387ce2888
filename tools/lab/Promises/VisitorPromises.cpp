// The visitor's words against the cards that he gives.
#include "engine/Core/ParseNumber.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/RewardKind.h"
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

// At some events a table holds those of strains and managers alike.
int CountCards() {
  int count = 0;
  // Adds up all kinds, so a card counts whichever kind the visitor has picked.
  for (const auto& [kind, held] : HeldCards()) count += held;
  return count;
}

const Promise Visitor([](Session& session, Ledger& ledger) {
  const auto& event = EventManager::CurrentLocationEventSetting();
  const auto offers =
      event ? event->BalanceSettings()->EventAdOffers : GameSettingsManager::Settings().AdOffers;
  for (int round = 0; round < Rounds; round++) {
    for (const auto& offer : offers) {
      // Offers of an unknown type or of other goods are passed over, as the count of cards would
      // tell nothing about them.
      const RewardKind* kind = RewardKind::Find(offer->RewardType());
      if (!kind || !kind->IsCard()) continue;
      // Kept from before the claim, so that the comparison uses the words under which the cards
      // were given.
      const std::string label = offer->Label();
      const int before = CountCards();
      AdOfferManager::ClaimOffer(*offer, "lab");
      // The claim gets time to take effect, and whatever it has opened is closed, before the cards
      // are counted again.
      session.played.game.RunFor(0.1);
      Promise::CloseScreens(session);
      // The number is the text before the first space, so "12 cards" promises 12. A label that
      // starts with no number promises 0, and any card then shows as a difference.
      ledger.Expect("visitor", '"' + label + '"',
                    Engine::ParseNumber<int>(label.substr(0, label.find(' '))).value_or(0),
                    CountCards() - before);
    }
  }
});

}  // namespace
}  // namespace Tools::Lab
