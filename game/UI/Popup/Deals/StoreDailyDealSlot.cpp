/*
 * Shows one slot of the daily deals and carries out the tap on it. Show stores the slot and its
 * deal, then chooses between locked, nothing to give, open, taken, and taken with a boost still to
 * use. OnClick, OnUse and the video button act on what Show stored. Because the slot can be filled
 * anew at any time, whatever answers later holds its own copy of the deal instead of reading
 * _deal.
 */
#include "game/UI/Popup/Deals/StoreDailyDealSlot.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/Skins/CurrencySkin.h"
#include "game/Skins/RarityFrames.h"
#include "game/State/Cards/CardState.h"
#include "game/State/GameState.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Boosts/BoostQuestion.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Widgets/VideoReward.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<StoreDailyDealSlot> RegisteredStoreDailyDealSlot;

// For a card the id is the value that was assigned to the slot; for other kinds it is the one in
// the setting. A boost is described by its effect, in words that depend on whether it is kept here
// or elsewhere.
std::string NameOf(const DailyDealSlotState& slot, const RewardKind& kind) {
  const std::string& id = kind.IsCard() ? slot.AssignedOfferValue : slot.AssignedOfferSetting()->RewardValue;
  const auto& boost = GameSettingsManager::FindConsumableBoost(id);
  const Keeper keeper = Keeper::Of(kind.Type, id, Keeper::OfDealsHere().LocationId());
  if (kind.Type == ERewardType::Boost && boost)
    return keeper.IsHere() ? boost->Description() : boost->DescriptionAnywhere();
  return kind.Name(id, slot.AssignedOfferDropInt(), keeper.LocationId());
}

// An event's slots open with its renovations.
std::string OpensWith(const DailyDealSlotState& slot) {
  const std::string& required = slot.Setting()->RequiredLocation;
  // At an event the requirement is a number, and the text names the renovation before it: "3"
  // gives "Opens after renovation 2". Text that is no number counts as 2 and so gives 1.
  if (!Keeper::OfDealsHere().IsHome())
    return Strings::Format(Lookup("daily-deal-opens-renovated", "Opens after renovation {0}"),
                           {std::to_string(Strings::ToNumber<int>(required).value_or(2) - 1)});
  // At home the requirement is the id of a location. If none is found, the text stays vague.
  const auto location = GameSettingsManager::FindLocation(required);
  if (!location) return Lookup("daily-deal-later", "Opens later");
  return Strings::Format(Lookup("daily-deal-opens", "Opens with {0}"), {location->Name});
}

}  // namespace

void StoreDailyDealSlot::Show(const Engine::Ptr<DailyDealSlotState>& slot) {
  _slot = slot;
  _deal = DailyDeal::In(slot);
  const bool isLocked = !slot->IsUnlocked();
  // An unlocked slot can still have nothing that it can give. It then shares the locked view but
  // says "Nothing today".
  const bool isKnown = !isLocked && DailyDeal::CanGive(*slot);
  _dealRoot->SetActive(isKnown);
  _lockedRoot->SetActive(!isKnown);
  const bool isTaken = isKnown && slot->HasPurchased;
  // A boost does nothing before it is used, and cash is not in the balance yet.
  _boost = isTaken ? HeldItems::FindBoost(slot->AssignedOfferSetting()->RewardValue) : nullptr;
  // A taken slot shows either the use button or the taken mark, not both. The button lasts as long
  // as the boost is found among the held items when the slot is shown.
  _useButton->SetActive(static_cast<bool>(_boost));
  _takenRoot->SetActive(isTaken && !_boost);
  _lockedLabel->SetText(isLocked ? OpensWith(*slot) : Lookup("daily-deal-none", "Nothing today"));
  // At most one of the two buttons is active, and neither without a deal.
  _buyButton->SetActive(_deal && !_deal->Setting().RequiresAdView());
  _adButton->Object().SetActive(_deal && _deal->Setting().RequiresAdView());
  // What follows reads the assigned offer, which a locked or empty slot need not have.
  if (!isKnown) return;

  const RewardKind& kind = *RewardKind::Find(Engine::EnumName(slot->AssignedOfferSetting()->RewardType));
  const auto card = kind.Card(slot->AssignedOfferValue, Keeper::OfDealsHere().LocationId());
  _picture->SetSprite(slot->AssignedOfferIcon());
  // A card without a rarity gets the common frame. Other rewards get none, and the frame is hidden
  // below.
  _frame->SetSprite(card ? RarityFrames::Lookup(card->Rarity().value_or(RarityLevels::Common)) : nullptr);
  _frame->Object().SetActive(static_cast<bool>(card));
  _nameLabel->SetText(NameOf(*slot, kind));
  const int count = slot->AssignedOfferDropInt();
  // A single item needs no count: 1 leaves the label empty, 3 gives "x3".
  _amountLabel->SetText(count > 1 ? "x" + std::to_string(count) : "");
  if (_deal) ShowPrice();
}

void StoreDailyDealSlot::OnClick() {
  // A copy, because buying can lead to a new Show that replaces _deal while this method still
  // runs. The callbacks below copy it once more, as they can come after the method has ended.
  const auto deal = _deal;
  if (!deal || !deal->IsOpen()) return Say("daily-deal-gone", "There are new deals already!");
  if (deal->Setting().IsFree()) {
    deal->Buy();
    return;
  }
  constexpr AnalyticsManager::Shown Store{"store_screen", "screen", "store_screen"};
  const std::string& key = deal->Setting().Key;
  // Tokins are tried before gems. With a cost of 50 and a balance of 30 the shortfall is offered,
  // and the purchase is passed along with it. With 50 or more it is bought at once, with no
  // question.
  if (deal->TokinCost() > 0) {
    AnalyticsManager::SendDailyDealView(Store, {key, "tokin", deal->TokinCost()});
    if (gameState()->Tokins() < deal->TokinCost())
      return Shortfall::Offer(*this, Shortfall::Currency::Tokins, deal->TokinCost(), [deal] { deal->Buy(); });
    AnalyticsManager::SendResourceOfferView(Store, {key, "tokin", deal->TokinCost()});
    deal->Buy();
    return;
  }
  AnalyticsManager::SendDailyDealView(Store, {key, "gem", deal->GemCost()});
  const std::string waits = deal->KeptBy().WhereItWaits();
  // The deal may end while the question is open, so the question can ask whether it still holds.
  // The description is put together from the labels, with a line added when the reward waits
  // somewhere else.
  ConfirmPurchase::Ask(
      *this,
      {.Gems = deal->GemCost(),
       .Description = _nameLabel->Text() + "  " + _amountLabel->Text() + (waits.empty() ? "" : "\n" + waits),
       .Icon = _slot->AssignedOfferIcon(),
       .IsStillOnOffer = [deal] { return deal->IsOpen(); },
       .StoreItem = key},
      [deal] { deal->Buy(); });
}

void StoreDailyDealSlot::OnUse() {
  // Empty unless the last Show found a taken slot whose boost is still held.
  if (_boost) BoostQuestion::Use(_boost);
}

void StoreDailyDealSlot::Fields(Engine::FieldList& f) {
  f("DealRoot", _dealRoot);
  f("LockedRoot", _lockedRoot);
  f("TakenRoot", _takenRoot);
  f("UseButton", _useButton);
  f("BuyButton", _buyButton);
  f("AdButton", _adButton);
  f("Picture", _picture);
  f("Frame", _frame);
  f("CurrencyIcon", _currencyIcon);
  f("NameLabel", _nameLabel);
  f("AmountLabel", _amountLabel);
  f("PriceLabel", _priceLabel);
  f("LockedLabel", _lockedLabel);
  f("OnClick", &StoreDailyDealSlot::OnClick);
  f("OnUse", &StoreDailyDealSlot::OnUse);
}

// Needs _deal to be set, which Show makes sure of. The label takes the larger of the two costs, so
// 20 gems and 0 tokins read "20" beside the gem icon.
void StoreDailyDealSlot::ShowPrice() {
  const DailyDeal& deal = *_deal;
  _currencyIcon->Object().SetActive(!deal.Setting().IsFree());
  _currencyIcon->SetSprite(deal.GemCost() > 0
                               ? RewardKind::Of(ERewardType::Gems).Icon({}, {})
                               : CurrencySkin::TokinSpriteForLocation(Keeper::OfDealsHere().LocationId()));
  _priceLabel->SetText(deal.Setting().IsFree() ? Lookup("daily-deal-free", "Free")
                                               : std::to_string(std::max(deal.GemCost(), deal.TokinCost())));
  if (!deal.Setting().RequiresAdView()) return;
  // Although deal is a reference to _deal, capturing it by value copies the deal itself, so a
  // later Show does not change what these functions hold.
  const auto show = [deal](const Engine::Mortal& owner, AdManager::Callback callback) {
    AdRewardManager::ShowDailyDealAd(deal, owner, std::move(callback));
  };
  // The answer is to the deal that was tapped, whatever the slot shows by then.
  _adButton->Begin(*this, {.Show = show,
                           .Reward = [deal](bool) { deal.TakeForVideo(); },
                           .IsOpen = [deal] { return deal.IsOpen(); }});
}

}  // namespace Tovra
