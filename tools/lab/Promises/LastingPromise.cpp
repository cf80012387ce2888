// A profit that is sold for good, against what it does for the business here.
#include "engine/Core/ParseNumber.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

const Promise Lasting([](Session&, Ledger& ledger) {
  using namespace Tovra;
  GameState& game = *BaseNonComponent::gameState();
  GameStateQuery& query = *GameStateQuery::Instance();
  const double before = query.ProfitPerSecond();
  if (game.Commerce->HasPurchasedPermanentProfitMult || !(before > 0)) return;
  game.Commerce->HasPurchasedPermanentProfitMult = true;
  RateMarks::ProfitMultipliersChanged();
  // The sheet speaks of all towns, and not of events.
  const bool isTown = !EventManager::IsCurrentLocationEvent();
  for (const auto& offer : ProductLookups::GetAllPermanentOffers()) {
    if (PermanentOffers::IsOwned(*offer))
      ledger.Expect("for good", PermanentOffers::NameOf(*offer),
                    isTown ? Engine::ParseNumber<double>(offer->RewardValue).value_or(0) : 1,
                    query.ProfitPerSecond() / before);
  }
  game.Commerce->HasPurchasedPermanentProfitMult = false;
  RateMarks::ProfitMultipliersChanged();
});

}  // namespace
}  // namespace Tools::Lab
