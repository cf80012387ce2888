/*
 * Sells one deal within a screen, for money through IAPManager or for gems through the deal's own
 * callback. Show stores the screen and the deal and must come before ShowTimeLeft, which relies on
 * both. The countdown and the press of the button each check that the deal still stands, and End
 * closes the screen with a message if it doesn't. Views and clicks are reported to analytics along
 * the way.
 */
#include "game/UI/Popup/Deals/DealSheet.h"

#include <cmath>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Store/IAPInfoSetting.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Shortfall.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DealSheet> RegisteredDealSheet;

std::string_view ProductIdOf(const Deal& deal) { return deal.Product->InAppProductId(); }

AnalyticsManager::Shown ShownBy(const Deal& deal) { return {deal.UiId, "popup", deal.Source}; }

void ReportView(const Deal& deal) {
  if (!deal.EventId.empty())
    return AnalyticsManager::SendIAPOfferViewForPremiumPass(ShownBy(deal), *deal.Product, deal.EventId);
  AnalyticsManager::SendIAPOfferView(ShownBy(deal), deal.Product);
}

void ReportClick(const Deal& deal) {
  // Gems are checked first, so a deal for gems is reported as a resource offer even if it has an
  // event.
  if (deal.BuyForGems)
    return AnalyticsManager::SendResourceOfferView(ShownBy(deal), {deal.Product->Key, "gem", deal.Gems});
  if (!deal.EventId.empty())
    return AnalyticsManager::SendIAPOfferClickForPremiumPass(ShownBy(deal), *deal.Product, deal.EventId);
  AnalyticsManager::SendIAPOfferClick(ShownBy(deal), deal.Product);
}

}  // namespace

void DealSheet::Show(Popup& screen, Deal deal) {
  _screen = &screen;
  _deal = std::move(deal);
  _titleLabel->SetText(_deal.Title);
  // Without a product there is no note on where the goods wait, and the text stands alone.
  const std::string waits = _deal.Product ? ProductGoods::WhereItWaits(*_deal.Product) : std::string();
  _textLabel->SetText(_deal.Text + (waits.empty() ? "" : "\n<color=#1f6a60>" + waits + "</color>"));
  _picture->SetSprite(_deal.Picture);
  if (_gemIcon) _gemIcon->SetActive(static_cast<bool>(_deal.BuyForGems));
  _priceLabel->SetText(_deal.BuyForGems
                           ? std::to_string(_deal.Gems)
                           : IAPManager::GetLocalizedPriceFor(ProductIdOf(_deal), _deal.Product->PriceUSD()));
  _rewards->Rewards = _deal.Rewards;
  // The refresh reads Rewards, so it has to follow the assignment.
  _rewards->Refresh();
  ReportView(_deal);
}

// Rounded up, so 0.2 seconds still count as 1 and 0 means that the time is really over.
double DealSheet::SecondsLeft() const { return _deal.SecondsLeft ? std::ceil(_deal.SecondsLeft()) : 0; }

void DealSheet::ShowTimeLeft() {
  // Without its countdown it would look like one that stays.
  if (SecondsLeft() <= 0 && !_deal.IsOnOffer() && !IAPManager::IsBuying()) return End();
  // A deal that stays has 0 seconds too. It gets past the check above because it is still on
  // offer, and just has its timer hidden.
  _timer->SetActive(SecondsLeft() > 0);
  _timeLabel->SetText(
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(SecondsLeft()), 2));
}

void DealSheet::Buy() {
  // A press during a running purchase is ignored, so it can't start a second one.
  if (!_screen || !_screen->IsVisible() || IAPManager::IsBuying()) return;
  // One that has changed meanwhile, its price say, is not what he was shown.
  const bool isForGems = static_cast<bool>(_deal.BuyForGems);
  // A deal for money must also still have the very product that was shown.
  if (!_deal.IsOnOffer() ||
      (!isForGems && ProductLookups::FindIAPSetting(ProductIdOf(_deal)) != _deal.Product)) {
    return End();
  }
  // Comes after the check, so a press on a deal that is over isn't reported as a click.
  ReportClick(_deal);
  if (isForGems) {
    // The gems are checked before the callback runs. If either says no, the screen stays open.
    if (Shortfall::HasGems(_deal.Gems) && _deal.BuyForGems()) _screen->Hide();
    return;
  }
  IAPManager::BuyProductID(ProductIdOf(_deal), *this, [this, product = _deal.Product](bool isBought) {
    // A late answer leaves another deal open.
    if (isBought && _deal.Product == product) _screen->Hide();
  });
}

void DealSheet::End() {
  Say("deal-over", "This deal is over. The next one is on its way!");
  _screen->Hide();
}

void DealSheet::Disabled() { AnalyticsManager::ResetOfferImpressionTimestamp(); }

void DealSheet::Fields(Engine::FieldList& f) {
  f("TitleLabel", _titleLabel);
  f("TextLabel", _textLabel);
  f("PriceLabel", _priceLabel);
  f("TimeLabel", _timeLabel);
  f("Picture", _picture);
  f("Timer", _timer);
  f("GemIcon", _gemIcon, Engine::FieldOption::MayBeAbsent);
  f("Rewards", _rewards);
  f("Buy", &DealSheet::Buy);
}

}  // namespace Tovra
