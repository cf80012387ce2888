// What is sold for good: the figures of its sheet against what it does for the business here.
#include "engine/Core/ParseNumber.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Deals/DealRewardList.h"
#include "game/UI/Popup/PopupController.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// "2x", now and with the purchase.
std::vector<double> FiguresOf(Engine::SceneObject& sheet) {
  std::vector<double> figures;
  for (const auto& row : Engine::FindAllBelow<DealRewardRow>(sheet)) {
    const auto label = Engine::FindNamed(row->Object(), "QuantityLabel");
    const std::string& text = Engine::FindOn<Engine::Label>(*label)->Text();
    figures.push_back(Engine::ParseNumber<double>(text.substr(0, text.find('x'))).value_or(0));
  }
  return figures;
}

void BuyOnItsSheet(Session& session, Ledger& ledger, PermanentOfferSetting& offer) {
  // The purse of a lab is as small as any player's.
  offer.IAPPrice = 0.01f;
  Screens::Show("Popup4xDeal", {.Key = offer.InAppProductId()});
  session.played.game.RunFor(1);
  const std::vector<double> figures = FiguresOf(PopupController::Instance()->Find("Popup4xDeal")->Object());
  const double before = GameStateQuery::Instance()->ProfitPerSecond();
  session.Play("tap Popup4xDeal/Buy\nwait 1\ntap PopupPayment/PayButton\nwait 1");
  Promise::CloseScreens(session);
  // The sheet speaks of all towns, and not of events.
  const bool isTown = !EventManager::IsCurrentLocationEvent();
  ledger.Expect("for good", PermanentOffers::NameOf(offer), isTown ? figures.at(1) / figures.at(0) : 1,
                GameStateQuery::Instance()->ProfitPerSecond() / before);
  ledger.Expect("bought for good", PermanentOffers::NameOf(offer), 1, PermanentOffers::IsOwned(offer));
}

const Promise Lasting([](Session& session, Ledger& ledger) {
  // One of them is felt only while a video's boost runs.
  GlobalAdBoostManager::ExtendLocationBoost(BaseComponent::gameState()->CurrentLocationId, 3600);
  BaseComponent::gameState()->Commerce->IsEligibleFor4xDeal = true;
  TimerManager::Instance()->SetTimeLeft(PermanentOffers::Timer4xDeal, 3600);
  session.played.game.RunFor(0.1);
  for (const auto& offer : ProductLookups::GetAllPermanentOffers()) {
    if (PermanentOffers::CanGive(*offer)) BuyOnItsSheet(session, ledger, *offer);
  }
});

}  // namespace
}  // namespace Tools::Lab
