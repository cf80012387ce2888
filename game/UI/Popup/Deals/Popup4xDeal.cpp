/*
 * Fills a sheet with one permanent offer and shows it as a popup. Open picks the offer from the
 * request, ShowForOffer turns down what is gone and fills the sheet, and then the popup shows
 * itself. It can also open by itself: a watched boost video leads through ShouldShow to Open with
 * an empty key. Each showing restarts the timer that ShouldShow asks, so the two share PopTimerId.
 */
#include "game/UI/Popup/Deals/Popup4xDeal.h"

#include "engine/Core/NumberText.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/OfferPace.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/PermanentOfferSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Ads/StrongerVideoBoost.h"
#include "game/UI/Messages/Say.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<Popup4xDeal> RegisteredPopup4xDeal;

constexpr std::string_view PopTimerId = "permanent_4x_deal_pop";
// 24 hours of 3,600 seconds each.
constexpr double SecondsBetweenPops = 86'400;
constexpr std::string_view BoostVideo = "2x_boost";

std::string Times(float factor) { return Engine::FloatText(factor) + "x"; }

}  // namespace

bool Popup4xDeal::ShouldShow() {
  // It does nothing for events.
  return PermanentOffers::Current4xDeal() && !EventManager::IsCurrentLocationEvent() &&
         !OfferPace::AreFirstDays() && TimerManager::Instance()->HasFinished(PopTimerId, true);
}

void Popup4xDeal::Open(const ScreenRequest& request) {
  ShowForOffer(request.Key.empty() ? PermanentOffers::Current4xDeal()
                                   : ProductLookups::FindPermanentOffer(request.Key),
               request.Source);
}

void Popup4xDeal::Started() {
  GameEvents::OnAdViewed.Subscribe(*this, [this](const std::string& source, bool wasWatched) {
    // With no key in the request, Open falls back to the current video deal, the same one that
    // ShouldShow has just found.
    if (wasWatched && source == BoostVideo && ShouldShow()) Open({.Source = "autopopup"});
  });
}

void Popup4xDeal::OnBeforeShow() {
  // This runs for every showing, also one from the store, so a player who has just looked at an
  // offer is not shown one by itself soon after.
  TimerManager::Instance()->SetTimeLeft(PopTimerId, SecondsBetweenPops);
  KeepFresh([this] { _sheet->ShowTimeLeft(); }, {[this] { return _sheet->SecondsLeft(); }});
}

void Popup4xDeal::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Sheet", _sheet);
}

void Popup4xDeal::ShowForOffer(const Engine::Ptr<PermanentOfferSetting>& offer, std::string_view source) {
  const bool isForVideos = offer && PermanentOffers::IsForVideos(*offer);
  // A video deal must also be the current one, since a key can still name one whose time has
  // passed. The null test comes first because the others read the offer.
  if (!offer || PermanentOffers::IsOwned(*offer) ||
      (isForVideos && offer != PermanentOffers::Current4xDeal()))
    return Say("deal-over", "This deal is over. The next one is on its way!");
  const float boost = defaultSettings().AdViewMultiplierBoost(false);
  const Engine::Sprite* icon = AssetManager::FindSprite("Boost-Profit");
  const std::string now = isForVideos ? Lookup("deal-4x-now", "Profit with a boost video")
                                      : Lookup("deal-profit-now", "Profit in all your towns");
  // The sheet is filled before Show, as OnBeforeShow reads the time left from it. The two rewards
  // compare now with afterwards: with a boost of 2 and a StrongerVideoBoost of 2, the factors are
  // 2 and 4. The functions capture the pointer by value because they can run after this method has
  // returned.
  _sheet->Show(
      *this,
      {.Product = offer,
       .Title = PermanentOffers::NameOf(*offer),
       .Text = PermanentOffers::EffectOf(*offer),
       .Picture = offer->IconSprite(),
       .Rewards = {{icon, now, isForVideos ? Times(boost) : "1x"},
                   {icon, Lookup("deal-with-this", "From now on"),
                    isForVideos ? Times(boost * StrongerVideoBoost) : offer->RewardValue + "x"}},
       .IsOnOffer = [offer] { return !PermanentOffers::IsOwned(*offer); },
       .SecondsLeft = [isForVideos] { return isForVideos ? PermanentOffers::SecondsLeftOf4xDeal() : 0; },
       .Source = std::string(source),
       .UiId = "profit_deal_popup"});
  Show();
}

}  // namespace Tovra
