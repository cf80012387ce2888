/*
 * Shows one gem purchase for confirmation and runs its delivery when the player agrees. Confirm
 * stores the purchase and the delivery, OnBeforeShow fills the view from them, and OnHide clears
 * both. While visible, the popup closes by itself as soon as the offer ends or the delivery
 * lapses.
 */
#include "game/UI/Popup/Purchase/PopupConfirmPurchase.h"

#include <cmath>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/UI/Popup/Shortfall.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupConfirmPurchase> RegisteredPopupConfirmPurchase;

}  // namespace

void PopupConfirmPurchase::Confirm(GemPurchase purchase, PendingPurchase delivery) {
  _purchase = std::move(purchase);
  _delivery = std::move(delivery);
  Show();
}

void PopupConfirmPurchase::OnBeforeShow() {
  _title->SetText(_purchase.Title.empty()
                      ? Language::Lookup("popup-confirm-purchase-title", "Confirm Purchase")
                      : _purchase.Title);
  const std::string& warning = _purchase.Warning;
  // A warning goes on a line of its own in red; without one, no empty line is added.
  _description->SetText(_purchase.Description +
                        (warning.empty() ? "" : "\n<color=#b93a2b>" + warning + "</color>"));
  _price->SetText(std::to_string(_purchase.Gems));
  // A purchase without its own icon shows the large gem icon.
  _icon->SetSprite(_purchase.Icon ? _purchase.Icon : RewardKind::Of(ERewardType::Gems).LargeIcon());
  KeepFresh([this] { ShowTimeLeft(); }, {[this] { return TimeLeft(); }});
}

void PopupConfirmPurchase::OnHide() {
  // Lets go of the stored functions and whatever they hold, and leaves nothing behind for the next
  // purchase.
  _purchase = {};
  _delivery = {};
}

void PopupConfirmPurchase::StepWhileVisible() {
  if (!IsOnOffer()) Hide();
}

void PopupConfirmPurchase::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Title", _title);
  f("Description", _description);
  f("Price", _price);
  f("Icon", _icon);
  f("Timer", _timer);
  f("TimeLeft", _timeLeft);
  f("ConfirmClicked", &PopupConfirmPurchase::ConfirmClicked);
}

// The owner is asked for first, because the offer's test may use it.
bool PopupConfirmPurchase::IsOnOffer() const {
  return _delivery.IsOpen() && (!_purchase.IsStillOnOffer || _purchase.IsStillOnOffer());
}

void PopupConfirmPurchase::ConfirmClicked() {
  // The offer may have ended since the last step, so the tap is checked too.
  if (!IsOnOffer()) return Hide();
  // Copied because Hide leads to OnHide, which empties both members before they are used below.
  const GemPurchase purchase = _purchase;
  const PendingPurchase delivery = _delivery;
  Hide();
  // Hiding may set other code going, so the owner and the location are checked once more before
  // any gems are spent.
  if (!delivery.IsOpen()) return;
  if (!purchase.StoreItem.empty())
    AnalyticsManager::SendResourceOfferView({"store_screen", "screen", "store_screen"},
                                            {purchase.StoreItem, "gem", purchase.Gems});
  if (!purchase.SpentOn.empty()) {
    // With something to book the gems on, Shortfall takes the payment and the delivery is its
    // callback.
    Shortfall::SpendGems(purchase.Gems, purchase.SpentOn, purchase.SpendCategory, [&] { delivery.Run(); });
  } else if (Shortfall::HasGems(purchase.Gems)) {
    // No gems are taken on this path. The delivery only runs if the player has enough of them.
    delivery.Run();
  }
}

double PopupConfirmPurchase::TimeLeft() const {
  // Rounded up, so 0.3 seconds still count as 1 and the timer stays up until the boost is really
  // over. Without a boost it is 0, which hides the timer.
  return _purchase.Boost ? std::ceil(_purchase.Boost->TimeLeft()) : 0;
}

void PopupConfirmPurchase::ShowTimeLeft() {
  _timer->SetActive(TimeLeft() > 0);
  _timeLeft->SetText(Quelmar::QuelmarTimespanExtensions::ToDigitalString(Quelmar::Duration(TimeLeft())));
}

}  // namespace Tovra
