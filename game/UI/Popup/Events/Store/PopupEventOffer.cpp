/*
 * Sells one offer of the current event, opened by key, as the first active offer, or unasked
 * through the auto-open entry. ShowOffer turns the offer and its rewards into a Deal, gives it to
 * the sheet and shows the popup. Each showing restarts the timer that MayOfferUnasked checks,
 * whatever opened it. From ShowOffer until OnHide, SlotProductStoreID in the game state holds the
 * offer's slot.
 */
#include "game/UI/Popup/Events/Store/PopupEventOffer.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOfferManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Store/PurchaseQuery.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/AutoOpenPopupController.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;
using Strings::Format;

const Engine::ComponentRegistration<PopupEventOffer> RegisteredPopupEventOffer;

constexpr std::string_view Music = "Crate-Open-Music";

std::string Describe(const EventOfferRewardSetting& reward, const RewardKind& kind,
                     std::string_view eventId) {
  const auto& boost = GameSettingsManager::FindConsumableBoost(reward.Value);
  // A boost has its own description; if none is found for the value, the reward falls through to
  // its plain name.
  if (kind.Type == ERewardType::Boost && boost) return boost->DescriptionAnywhere();
  const std::string name = kind.Name(reward.Value, reward.Quantity, eventId);
  // Asked before IsCard, so that a strain card can't end up with the manager card's text.
  if (kind.IsStrainCard()) return Format(Lookup("offer-strain-card", "{0} Strain Card"), {name});
  return kind.IsCard() ? Format(Lookup("offer-manager-card", "{0} Manager Card"), {name}) : name;
}

DealRewardInfo InfoOf(const EventOfferRewardSetting& reward, const EventState& event) {
  const std::string& eventId = event.Key;
  const std::string& value = reward.Value;
  if (reward.Type == EventOfferRewardTypes::AdBoost) {
    // The player's skill adds to the offer's factor: 2 from the offer and 0.5 from the skill give
    // 2.5x.
    const float factor = reward.ValueFloat() + event.AdViewSkillMultiplierBoost();
    return {AssetManager::FindSprite("Event-2x-Ad-View-Banner"),
            Format(Lookup("ad-boost-description", "{0}x Profit From Ads"), {Engine::FloatText(factor)})};
  }
  // Shows the value as it is written in the setting, with no skill added. Like the ad boost, it
  // has no count.
  if (reward.Type == EventOfferRewardTypes::ProfitMult)
    return {AssetManager::FindSprite("Golden-Register"),
            Format(Lookup("event-profit-mult-description", "{0}x Profit During Event"), {value})};
  // A type without a branch above must have a RewardKind under the name of its enum value, as the
  // result is dereferenced at once.
  const RewardKind& kind = *RewardKind::Find(Engine::EnumName(reward.Type));
  // A crate is shown as 1 whatever its quantity, while Describe still passes the real quantity on
  // to the name.
  const int count = kind.Type == ERewardType::Crate ? 1 : reward.Quantity;
  return {kind.Icon(value, eventId), Describe(reward, kind, eventId), std::to_string(count)};
}

std::string TextOf(const EventOfferSetting& offer) {
  const std::string text = Lookup("event-offer-text", "Only here, and only for a while");
  // Without a callout the plain text stands alone, with no empty coloured line above it.
  if (offer.CalloutText.empty()) return text;
  return "<size=140%><color=#2f9349>" + offer.Callout() + "</color></size>\n" + text;
}

// Needs a current event, since the state is dereferenced unchecked.
std::string TimerId() { return EventManager::CurrentLocationEventState()->EventOfferInterstitialTimerId(); }

Engine::Ptr<EventOfferState> OfferToShowUnasked() {
  const auto& offers = EventOfferManager::GetActiveOffersForCurrentEvent();
  // Takes the first offer that passes MayShow, in the manager's order, and gives null if none
  // does.
  const auto offer = std::ranges::find_if(
      offers, [](const auto& candidate) { return EventOfferManager::MayShow(*candidate); });
  return offer == offers.end() ? nullptr : *offer;
}

bool MayOfferUnasked() {
  // The order matters: TimerId needs a current event, so it comes last, after an offer for that
  // event has been found. A purchase within the cooldown also holds the popup back.
  return EventOfferManager::HasBusinessForOffers() && OfferToShowUnasked() &&
         TimeManager::TimeSince(PurchaseQuery::LastPurchaseTimestamp()) >
             BaseComponent::defaultSettings().PackageDealInterstitialPurchaseCooldown &&
         TimerManager::Instance()->HasFinished(TimerId(), true);
}

const AutoOpenPopupRegistration EventOfferEntry({.Priority = 2,
                                                 .Screen = "PopupEventOffer",
                                                 .ShouldOpen = MayOfferUnasked,
                                                 .Open =
                                                     [] {
                                                       // Looks the offer up afresh and reads its id at
                                                       // once, so this may run only while ShouldOpen's
                                                       // answer still holds.
                                                       Screens::Show("PopupEventOffer",
                                                                     {.Key = OfferToShowUnasked()->OfferId,
                                                                      .Source = "cooldown"});
                                                     },
                                                 .OpensAfterPause = true,
                                                 .OpensAfterJourney = true});

}  // namespace

void PopupEventOffer::ShowOffer(const Engine::Ptr<EventOfferState>& offer, std::string_view source) {
  // A null offer, such as an unknown key or an empty list gives, ends here too: the player gets
  // the message and the popup doesn't open.
  if (!offer || !EventOfferManager::IsOnOffer(*offer))
    return Say("deal-over", "This deal is over. The next one is on its way!");
  const auto product = offer->OfferSetting();
  const EventState& event = *EventManager::CurrentLocationEventState();
  Deal deal{.Product = product,
            .Title = ProductGoods::NameOf(*product),
            .Text = TextOf(*product),
            .Picture = product->PictureSprite(),
            .IsOnOffer =
                [offer, product] {
                  // The state can be on offer and yet carry another product by now. Comparing it
                  // with the product taken at opening ends the deal in that case, since the sheet
                  // still shows the old one.
                  return EventOfferManager::IsOnOffer(*offer) && offer->OfferSetting() == product;
                },
            .SecondsLeft = [offer] { return static_cast<double>(offer->OfferTimeRemaining()); },
            .Source = std::string(source),
            .UiId = "event_offer_popup"};
  for (const auto& reward : product->Rewards) deal.Rewards.push_back(InfoOf(*reward, event));
  // An offer for real money leaves both gem fields unset.
  if (!product->IsIAPOffer()) {
    deal.Gems = product->GemCost;
    // Copies the source into the lambda, because the view passed to ShowOffer may not outlive the
    // call and the deal itself is moved away below.
    deal.BuyForGems = [offer, from = deal.Source] { return EventOfferManager::BuyForGems(*offer, from); };
  }
  AnalyticsManager::Send("event_special_offer_view", {{"offer_id", offer->OfferId}, {"source", source}});
  // The deal is moved from here, so the lines below read the offer and the product instead.
  _sheet->Show(*this, std::move(deal));
  // The skin may arrive after the popup is up. One without art switches the image off, so that no
  // picture from an earlier event stays.
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](const LocationSkin& skin) {
    _offerArt->Object().SetActive(skin.OfferArtBG != nullptr);
    _offerArt->SetSprite(skin.OfferArtBG);
  });
  // By which a purchase is known to come from here.
  gameState()->SlotProductStoreID = std::to_string(product->OfferSlot);
  // Comes last: OnBeforeShow has the sheet's remaining seconds watched, so the sheet needs its
  // deal by then.
  Show();
}

void PopupEventOffer::Open(const ScreenRequest& request) {
  const auto& event = EventManager::CurrentLocationEventState();
  const auto& offers = EventOfferManager::GetActiveOffersForCurrentEvent();
  // A key counts only while there is a current event; otherwise the first active offer is taken,
  // or null if there is none.
  if (event && !request.Key.empty()) return ShowOffer(event->FindOffer(request.Key), request.Source);
  ShowOffer(offers.empty() ? nullptr : offers.front(), request.Source);
}

void PopupEventOffer::OnBeforeShow() {
  // Whoever has seen one, whatever brought it up, is left alone for a while.
  TimerManager::Instance()->SetTimeLeft(TimerId(), defaultSettings().EventOfferInterstitialCooldown);
  // Puts off the premium pass's own prompt as well, so that it doesn't follow right after this
  // one.
  EventManager::RestartPremiumPassPurchaseCooldown(*EventManager::CurrentLocationEventSetting());
  if (const auto offers = EventOfferManager::Instance()) offers->CancelPromotion();
  // Only the time text is renewed as the seconds run; the rest of the sheet stays as ShowOffer
  // filled it.
  KeepFresh([this] { _sheet->ShowTimeLeft(); }, {[this] { return _sheet->SecondsLeft(); }});
  SetMusic(true);
}

void PopupEventOffer::OnHide() {
  SetMusic(false);
  // A slot left here would make later purchases look as if they came from this popup.
  gameState()->SlotProductStoreID.clear();
}

void PopupEventOffer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Sheet", _sheet);
  f("OfferArt", _offerArt);
}

void PopupEventOffer::SetMusic(bool isPlaying) {
  // The exchange stores the new state and returns the old one, so a repeated call does nothing and
  // each EndInterlude follows a BeginInterlude. Without a sound manager the flag stays untouched.
  if (!SoundManager::Instance() || std::exchange(_hasMusic, isPlaying) == isPlaying) return;
  isPlaying ? SoundManager::Instance()->BeginInterlude(Music) : SoundManager::Instance()->EndInterlude(Music);
}

}  // namespace Tovra
