/*
 * Turns a lack of cash, gems, tokins or cards into an offer to cover it, and then repeats the
 * purchase that failed. ShowLazyPurchase stores the shortage and the retry, and ShowOffer derives
 * the texts and buttons from them, again whenever the amounts change. Gems and videos both end in
 * Settle, which pays, covers the shortage and runs the retry. The retry also marks the dialog as
 * live: without an open one, it closes at the next step.
 */
#include "game/UI/Popup/Purchase/PopupLazyPurchase.h"

#include <cmath>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Core/Money.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/StoreHere.h"
#include "game/UI/Widgets/VideoReward.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using enum Shortfall::Currency;
using Language::Lookup;

const Engine::ComponentRegistration<PopupLazyPurchase> RegisteredPopupLazyPurchase;

std::string TitleFor(Shortfall::Currency type) {
  if (type == Cash) return Lookup("lazy-title-cash", "Not enough cash");
  if (type == Tokins)
    return Strings::Format(Lookup("lazy-title-tokins", "Not enough {0}"), {CurrencySkin::TokinNamePlural()});
  if (type == Gems) return Lookup("lazy-title-gems", "Not enough gems");
  return Lookup("lazy-title-cards", "Not enough cards");
}

// A cost of 0 means that the shortage is gone, while no cost at all means that gems cannot cover
// it. These two must not be mixed up here or in ShowOffer.
std::string DescriptionFor(const Shortage& shortage, std::optional<int> gemCost) {
  if (gemCost == 0) return Lookup("lazy-covered", "You have enough now!");
  if (const auto seconds = shortage.SecondsToEarn()) {
    // Rounded up and at least 1, so a wait of 0.2 seconds does not read as none.
    const std::string wait = Quelmar::QuelmarTimespanExtensions::ToReadableString(
        Quelmar::Duration(std::max(1.0, std::ceil(*seconds))), 2);
    return Strings::Format(
        gemCost
            ? Lookup("lazy-offer-cash", "At today's income, that takes {0}.\nGet the rest right away?")
            : Lookup("lazy-too-large-cash", "At today's income, that takes {0}.\nGems cannot cover it yet."),
        {wait});
  }
  if (gemCost) return Lookup("lazy-offer", "Get the rest right away?");
  if (shortage.Type == Gems) return Lookup("not-enough-gems-desc", "That takes more gems than you have.");
  return Lookup("lazy-too-large", "Gems cannot cover that yet.\nKeep your business growing!");
}

// Rounded up, so a lack of 0.4 shows as 1 and not as nothing.
std::string AmountText(double missing) {
  const std::string amount(Strings::Trim(EngineExtensions::Readable(std::ceil(missing))));
  return Strings::Format(Lookup("lazy-missing", "{0} missing"), {amount});
}

const Engine::Sprite* IconFor(const Shortage& shortage) {
  if (shortage.Type == Cash) {
    const Engine::Ptr<CountrySetting> country = shortage.Country->Setting();
    const Engine::Sprite* own = country ? country->CashJarIconSprite() : nullptr;
    // Both a country without a setting and a setting without an icon end at the common pile of
    // cash.
    return own ? own : AssetManager::FindSprite("Cash-Pile");
  }
  if (shortage.Type == Tokins) return RewardKind::Of(ERewardType::Tokins).LargeIcon();
  if (shortage.Type == Gems) return RewardKind::Of(ERewardType::Gems).LargeIcon();
  return AssetManager::FindSprite(shortage.Type == StrainCard ? "ui_icon_card_group" : "Icon-Manager-Cards");
}

}  // namespace

void PopupLazyPurchase::ShowLazyPurchase(Shortage shortage, PendingPurchase retry) {
  // The request is dropped, not kept for later.
  if (!TutorialGates::HasCompletedTutorial()) return;
  _shortage = std::move(shortage);
  _retry = std::move(retry);
  Show();
}

void PopupLazyPurchase::OnBeforeShow() {
  // The video pays for everything, hence 0 gems. If the retry has lapsed in the meantime, nothing
  // is covered.
  const auto cover = [this](bool) {
    if (_retry.IsOpen()) Settle(0);
  };
  const auto show = [this](const Engine::Mortal& owner, AdManager::Callback callback) {
    AdRewardManager::ShowLazyAd(_shortage.Record(), owner, std::move(callback));
  };
  _adButton->Begin(Showing(), {.Show = show, .Reward = cover, .IsOpen = [this] { return _retry.IsOpen(); }});
  _title->SetText(TitleFor(_shortage.Type));
  _icon->SetSprite(IconFor(_shortage));
  // The missing amount, the price and the short wait can all change while the dialog is up, for
  // instance as income arrives.
  KeepFresh([this] { ShowOffer(); },
            {[this] { return _shortage.Missing(); }, [this] { return _shortage.GemCost(); },
             [this] { return _shortage.ComesByItself(); }});
}

// The shortage stays, because TravelToCountry still reads its country after hiding.
void PopupLazyPurchase::OnHide() { _retry = {}; }

void PopupLazyPurchase::StepWhileVisible() {
  if (!_retry.IsOpen()) Hide();
}

void PopupLazyPurchase::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Title", _title);
  f("Description", _description);
  f("Amount", _amount);
  f("Price", _price);
  f("Icon", _icon);
  f("BuyButton", _buyButton);
  f("ContinueButton", _continueButton);
  f("StoreButton", _storeButton);
  f("TravelButton", _travelButton);
  f("DeclineButton", _declineButton);
  f("CloseButton", _closeButton);
  f("AdButton", _adButton);
  f("ConfirmClicked", &PopupLazyPurchase::ConfirmClicked);
  f("StoreClicked", &PopupLazyPurchase::StoreClicked);
  f("TravelToCountry", &PopupLazyPurchase::TravelToCountry);
}

void PopupLazyPurchase::ConfirmClicked() {
  if (!_retry.IsOpen()) return Hide();
  // What the player saw is kept before ShowOffer puts the current price in its place. Agreed at 10
  // and now 8, it costs 8; now 12, nothing is paid and the new price is on view. If it has come
  // down to 0, the retry runs free of charge.
  const std::optional<int> agreed = _gemCost;
  ShowOffer();
  // A price that has risen since it was shown needs another tap.
  if (agreed && _gemCost && *_gemCost <= *agreed) Settle(*_gemCost);
}

void PopupLazyPurchase::StoreClicked() {
  Hide();
  Screens::Show(StoreHere(), {.Key = "Gems", .Source = "lazy_purchase"});
}

void PopupLazyPurchase::TravelToCountry() {
  Hide();
  Screens::Show("SingleCountryMapPopup", {.Key = _shortage.Country->CountryId, .Source = "lazy_purchase"});
}

void PopupLazyPurchase::Settle(int gems) {
  // Taken out first: whoever hears of the payment may open this dialog anew.
  const PendingPurchase retry = std::exchange(_retry, {});
  // A copy, since a dialog opened anew during the payment would replace the member.
  const Shortage shortage = _shortage;
  const auto deliver = [&] {
    // The member was emptied above, so an open retry here belongs to a dialog opened anew, which
    // must stay up.
    if (!_retry.IsOpen()) Hide();
    // Covered before the retry runs, so the repeated purchase finds enough and does not fall short
    // again.
    shortage.Cover();
    retry.Run();
  };
  // Covers both the video and a shortage that has gone by itself.
  if (gems < 1) return deliver();
  Shortfall::SpendGems(gems, shortage.Reason(), "LazyPurchase", deliver);
}

void PopupLazyPurchase::ShowOffer() {
  // Both are kept as members, so ConfirmClicked can compare against the price on view.
  _currencyDifference = _shortage.Missing();
  _gemCost = _shortage.GemCost();
  // An absent cost is not greater than 0, so this and isForSale are both false when gems cannot
  // cover the shortage.
  const bool comesByItself = _gemCost > 0 && _shortage.ComesByItself();
  const bool isForSale = _gemCost > 0 && !comesByItself;
  const bool leadsToStore = !_gemCost && _shortage.Type == Gems && Screens::Exists(StoreHere());
  const bool hasVideo = isForSale && _shortage.IsForVideo();
  // Here an absent cost does count: travelling helps where gems cannot. Only a cost of 0 rules it
  // out, along with events and the country the player is already in.
  const bool isAbroad = _gemCost != 0 && _shortage.Type == Cash && !_shortage.Country->IsEvent() &&
                        _shortage.Country != gameState()->CurrentCountryState();
  // A cost beyond the most cash there can be gets no amount, as earning the rest would not make it
  // payable.
  const bool hasAmount = _currencyDifference > 0 && _shortage.Cost <= Money::MostCash;
  _description->SetText(comesByItself ? Lookup("lazy-soon", "Your business earns that within seconds.")
                                      : DescriptionFor(_shortage, _gemCost));
  _amount->SetText(hasAmount ? AmountText(_currencyDifference) : "");
  _price->SetText(std::to_string(_gemCost.value_or(0)));
  _buyButton->SetActive(isForSale);
  _adButton->Object().SetActive(hasVideo);
  _continueButton->SetActive(_gemCost == 0);
  _storeButton->SetActive(leadsToStore);
  // There is room for two.
  _travelButton->SetActive(isAbroad && !hasVideo);
  // Fills the second place beside the buy button when neither the video nor the journey takes it.
  // For 20 gems and cash missing abroad, the player sees buy and travel; if a video is on offer
  // too, buy and video.
  _declineButton->SetActive(isForSale && !isAbroad && !hasVideo);
  // The way out when nothing is for sale. It also stands beside the travel button when the cash
  // comes by itself.
  _closeButton->SetActive(comesByItself || (!_gemCost && !leadsToStore && !isAbroad));
}

}  // namespace Tovra
