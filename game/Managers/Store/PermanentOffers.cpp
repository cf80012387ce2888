#include "game/Managers/Store/PermanentOffers.h"

#include <utility>

#include "game/Core/Events/StoreEvents.h"
#include "game/Economy/RateMarks.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Language.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/State/GameState.h"

namespace Tovra::PermanentOffers {

bool IsOwned(const PermanentOfferSetting& offer) {
  const GameState& player = *BaseNonComponent::gameState();
  if (offer.RewardType == "ProfitMult") return player.HasPurchasedPermanentProfitMult;
  return offer.RewardType == "AdMult" && player.HasPurchased4xDeal;
}

std::string EffectOf(const PermanentOfferSetting& offer) {
  return offer.RewardType == "ProfitMult"
             ? Language::Lookup("permanent-profit-effect", "All you sell brings more, and always will.")
             : Language::Lookup("permanent-video-effect",
                                "Boosts from videos are stronger, and always will be.");
}

void Give(const PermanentOfferSetting& offer) {
  GameState& player = *BaseNonComponent::gameState();
  if (offer.RewardType == "ProfitMult") {
    player.HasPurchasedPermanentProfitMult = true;
    return RateMarks::ProfitMultipliersChanged();
  }
  if (offer.RewardType != "AdMult")
    return Quelmar::Dev::LogError("No permanent reward defined for " + offer.RewardType);
  if (std::exchange(player.HasPurchased4xDeal, true)) return;
  RateMarks::ProfitMultipliersChanged();
  GameEvents::Trigger_4xDealPurchased();
}

}  // namespace Tovra::PermanentOffers
