/*
 * Shows a VIP how long the status lasts, which gems wait and whether it renews. Two redraws are
 * kept apart: the times follow the clock, while the renewal text and its buttons follow changes of
 * the subscription. The buttons hand their work to VIPManager, or swap this screen for the offer.
 */
#include "game/UI/Popup/Store/Vip/PopupVIPStatus.h"

#include <cmath>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/State/GameState.h"
#include "game/State/Store/VIPState.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupVIPStatus> RegisteredPopupVIPStatus;

// The first match wins. A failed payment is looked at before expiry, so a player who still counts
// as a VIP reads about the purse even if the subscription has expired. What is left at the end is
// a status that renews, priced by the active offer, or with an empty price if there is none.
std::string RenewalText(const VIPState& vip) {
  if (vip.HasGPPaymentFailed() && VIPManager::IsVipUser())
    return Language::Lookup("vip-renewal-failed", "There is too little in your purse to renew it yet.");
  if (vip.IsVIPExpired()) return Language::Lookup("vip-over", "Your time as a VIP is over.");
  if (vip.IsVIPCancelled()) return Language::Lookup("vip-ends", "It ends then, and costs nothing more.");
  const auto& offer = VIPManager::GetActiveVIPSetting();
  return Strings::ReplaceAll(Language::Lookup("vip-renews", "It renews by itself for {0} of play money."),
                             "{0}", offer ? offer->PriceFormatted() : "");
}

}  // namespace

void PopupVIPStatus::OnBeforeShow() {
  KeepFresh([this] { RefreshTimes(); }, {[] { return static_cast<double>(TimeManager::Time()); }});
  KeepFresh([this] { RefreshRenewal(); }, {GameEvents::OnVIPSubscriptionChanged});
}

void PopupVIPStatus::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TimeLeft", _timeLeft);
  f("NextGems", _nextGems);
  f("Gems", _gems);
  f("Renewal", _renewal);
  f("RenewalAnswer", _renewalAnswer);
  f("CollectButton", _collectButton);
  f("RenewalButton", _renewalButton);
  f("OfferButton", _offerButton);
  f("CollectClicked", &PopupVIPStatus::CollectClicked);
  f("RenewalClicked", &PopupVIPStatus::RenewalClicked);
  f("OfferClicked", &PopupVIPStatus::OfferClicked);
}

void PopupVIPStatus::CollectClicked() {
  VIPManager::CollectGems();
  // Redrawn at once, so the collected gems do not stay on show until the clock next changes.
  RefreshTimes();
}

// Flips the present choice. The answer's label is not touched here but in RefreshRenewal, which
// follows the subscription event.
void PopupVIPStatus::RenewalClicked() { VIPManager::SetRenewing(!gameState()->vipState()->IsVIPRenewing()); }

void PopupVIPStatus::OfferClicked() {
  Hide();
  Screens::Show("PopupVIPOffer", {.Source = "vip_status"});
}

void PopupVIPStatus::RefreshTimes() {
  const VIPState& vip = *gameState()->vipState();
  // The grace is told of only once it has begun.
  const Quelmar::Duration grace(vip.IsSubscribed() ? 0 : VIPManager::StatusSecondsLeft());
  // While subscribed, grace is 0 and the subscription's own countdown is shown. Once it is over
  // with 3600 seconds of status left, grace is 3600 and is shown instead.
  _timeLeft->SetText(grace.count() > 0 ? Quelmar::QuelmarTimespanExtensions::ToReadableString(grace, 2)
                                       : vip.StringTimeTillSubEnds());
  _nextGems->SetText(vip.IsSubscribed() ? vip.StringTimeTillNextGemDripCollection() : "-");
  _gems->SetText(std::to_string(VIPManager::GemsToCollect()));
  _collectButton->SetActive(VIPManager::GemsToCollect() > 0);
}

void PopupVIPStatus::RefreshRenewal() {
  const VIPState& vip = *gameState()->vipState();
  _renewal->SetText(RenewalText(vip));
  // Renewal can be changed only while the player counts as a VIP; the offer button depends on
  // availability alone.
  _renewalButton->SetActive(VIPManager::IsVipUser());
  _renewalAnswer->SetText(vip.IsVIPRenewing() ? Language::Lookup("vip-stop-renewal", "Don't renew")
                                              : Language::Lookup("vip-start-renewal", "Let it renew"));
  _offerButton->SetActive(VIPManager::AvailableToPurchase());
}

}  // namespace Tovra
