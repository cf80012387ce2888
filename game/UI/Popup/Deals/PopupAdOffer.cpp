/*
 * Shows the active ad offer and lets the player claim it with a video or with gems. Both ways end
 * in Claim, which empties _offer before it hides the popup. OnHide reads an empty _offer as
 * claimed, and one that is still set as turned down, which starts the cooldown. While a video
 * plays, the popup neither closes by itself nor takes gems.
 */
#include "game/UI/Popup/Deals/PopupAdOffer.h"

#include <cmath>
#include <functional>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Widgets/VideoReward.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupAdOffer> RegisteredPopupAdOffer;

// Rounded up, so 0.4 seconds still reads as 1, and the value changes once a second rather than
// each frame.
double SecondsLeft() { return std::ceil(AdOfferManager::SecondsLeft()); }

}  // namespace

void PopupAdOffer::ShowForOffer(const Engine::Ptr<AdOfferSetting>& offer) {
  // An offer that is on screen is not replaced by another.
  if (!offer || IsVisible()) return;
  // Set before Show, because OnBeforeShow reads it without a null test.
  _offer = offer;
  Show();
  AnalyticsManager::Send("ad_offer_shown", {{"offer", offer->Key}});
}

void PopupAdOffer::Open(const ScreenRequest&) { ShowForOffer(AdOfferManager::ActiveOffer()); }

void PopupAdOffer::OnBeforeShow() {
  const auto offer = _offer;
  _picture->SetSprite(offer->IconLarge());
  _rewardLabel->SetText(offer->Label());
  _priceLabel->SetText(std::to_string(offer->GemPrice));
  // "gem" rules out the video and "ad" rules out gems; any other value allows both, if there is a
  // price. The decline button stands in where there is no video: "gem" at a price of 20 shows buy
  // and decline.
  const bool hasVideo = offer->PurchaseOption != "gem";
  _buyButton->SetActive(offer->GemPrice > 0 && offer->PurchaseOption != "ad");
  _adButton->Object().SetActive(hasVideo);
  _declineButton->SetActive(!hasVideo);
  // A video that was watched is rewarded even if the screen is closed by then.
  _adButton->Begin(*this,
                   {.Show = std::bind_front(AdRewardManager::ShowOfferAd, std::cref(*offer)),
                    .Reward = [this, offer](bool isSkipped) { Claim(offer, isSkipped ? "VIP" : "Ad"); },
                    .IsOpen = [this] { return static_cast<bool>(_offer); }});
  KeepFresh(
      [this] {
        _timeLabel->SetText(
            Quelmar::QuelmarTimespanExtensions::ToDigitalString(Quelmar::Duration(SecondsLeft())));
      },
      {SecondsLeft});
}

void PopupAdOffer::OnHide() {
  const auto offer = std::exchange(_offer, {});
  // An offer that ran out is no longer the active one and needs no cooldown. During a video it is
  // not started either, as the reward may still come.
  if (offer && offer == AdOfferManager::ActiveOffer() && !_adButton->IsPlaying())
    AdOfferManager::StartCooldown();
}

void PopupAdOffer::StepWhileVisible() {
  if (_offer != AdOfferManager::ActiveOffer() && !_adButton->IsPlaying()) Hide();
}

void PopupAdOffer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("RewardLabel", _rewardLabel);
  f("PriceLabel", _priceLabel);
  f("TimeLabel", _timeLabel);
  f("Picture", _picture);
  f("BuyButton", _buyButton);
  f("DeclineButton", _declineButton);
  f("AdButton", _adButton);
  f("BuyClicked", &PopupAdOffer::BuyClicked);
}

void PopupAdOffer::BuyClicked() {
  const auto offer = _offer;
  if (!offer || _adButton->IsPlaying()) return;
  Shortfall::SpendGems(offer->GemPrice, "AdOffer-" + offer->Key, "AdOfferPurchase",
                       [&] { Claim(offer, "Gems"); });
}

void PopupAdOffer::Claim(const Engine::Ptr<AdOfferSetting>& offer, std::string_view source) {
  // Cleared before Hide, or OnHide would start a cooldown for an offer that was taken. Callers
  // pass a pointer of their own and not _offer itself, which would be empty by the last line.
  _offer = nullptr;
  Hide();
  AdOfferManager::ClaimOffer(*offer, source);
}

}  // namespace Tovra
