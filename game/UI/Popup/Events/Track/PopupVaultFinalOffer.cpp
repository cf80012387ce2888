/*
 * Makes the last offer for an event with uncollected rewards and has them collected when the popup
 * closes. ViewFor picks the view, and the view decides the product, the text and which rewards are
 * listed as earned or extra. Open collects at once when there is nothing to sell; otherwise it
 * notes the event's key, fills the sheet and the labels and shows the popup. OnHide collects by
 * that key, whether or not the player has bought.
 */
#include "game/UI/Popup/Events/Track/PopupVaultFinalOffer.h"

#include <utility>

#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Store/PremiumPassOfferSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Popup/Deals/DealSheet.h"
#include "game/UI/Popup/Events/Track/EventOfRequest.h"
#include "game/UI/Popup/Events/Track/PremiumOfferSummary.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;
using enum VaultOfferViews;

const Engine::ComponentRegistration<PopupVaultFinalOffer> RegisteredPopupVaultFinalOffer;

// The result refers into the balance, which must outlive its use.
const std::string& ProductOf(VaultOfferViews view, const EventBalanceSetting& balance) {
  if (view == Boost) return balance.PremiumBonusSkuID;
  return view == Plus ? balance.PremiumPlusSkuID : balance.PremiumPassSkuID;
}

std::string TextOf(VaultOfferViews view) {
  if (view == Default)
    return Lookup("final-offer-text", "Your last chance to take home what is in the golden vault!");
  return Lookup("final-offer-extra-text", "Take home the rewards of the next goals, too!");
}

}  // namespace

VaultOfferViews PopupVaultFinalOffer::ViewFor(EventState& event) {
  // Needs a setting with a balance; Open calls this only after checking both.
  const auto& balance = *event.eventSetting()->BalanceSettings();
  // Tested before the pass, because a finished event has no next goals whose rewards could be
  // added.
  if (balance.SimplifyFinalOfferFlow || event.HasClearedAllGoals()) return Default;
  return event.HasPurchasedPremiumPass() ? Boost : Plus;
}

void PopupVaultFinalOffer::Open(const ScreenRequest& request) {
  const Engine::Ptr<EventState> event = EventOfRequest(request);
  if (!event || !event->HasUncollectedRewards()) return;
  const auto setting = event->eventSetting();
  const auto balance = setting ? setting->BalanceSettings() : nullptr;
  const VaultOfferViews view = balance ? ViewFor(*event) : Default;
  const auto product =
      balance ? ProductLookups::PremiumPassSettingForProductId(ProductOf(view, *balance)) : nullptr;
  using Drops = std::vector<Engine::Ptr<EventRewardDrop>>;
  // Those that he owns already are no part of the offer.
  const Drops earned = view == Boost ? Drops() : event->EarnedPremiumRewards();
  // Default sells the earned rewards alone, Plus adds those of the next goals, and Boost sells
  // just the latter.
  const Drops extra =
      view == Default || !balance ? Drops() : event->NextPremiumRewards(balance->FinalOfferExtraLevels);
  const bool isWorthIt = !(earned.empty() && extra.empty());
  // A product is found only with a balance, so the code below may use the balance unchecked. When
  // there is no offer the rewards are collected right here, since the popup is not shown and its
  // OnHide cannot do it.
  if (!product || !ProductGoods::CanDeliver(*product) || !isWorthIt)
    return EventManager::CollectRewardsForEvent(*event);

  // Noted only now that the popup is about to show, for OnHide to collect by.
  _eventId = event->Key;
  const std::string uiId = "premium_pass_" + Strings::ToLower(Engine::EnumName(view));
  _sheet->Show(*this, {.Product = product,
                       .Title = Lookup("final-offer", "Last Chance!"),
                       .Text = TextOf(view),
                       .Picture = AssetManager::FindSprite("PremiumVaultCrate-Body"),
                       .Rewards = PremiumOfferSummary::FromRewards(earned),
                       .IsOnOffer = [event] { return event->HasUncollectedRewards(); },
                       .Source = request.Source,
                       .UiId = uiId,
                       .EventId = event->Key});
  AnalyticsManager::Send("premium_pass_view", {{"ui_id", uiId},
                                               {"ui_type", "popup"},
                                               {"source", request.Source},
                                               {"event_id", event->Key},
                                               {"location_id", event->Key},
                                               {"item_id", balance->PremiumPassSkuID},
                                               {"currency", "usd"},
                                               {"value", balance->PremiumPrice}});
  _sheet->ShowTimeLeft();
  _extraRewards->Rewards = PremiumOfferSummary::FromRewards(extra);
  _extraRewards->Refresh();
  // An owner of the pass sees the Plus price for comparison. With Plus at 10 and the bonus at 6
  // the label appears; at equal prices it stays hidden.
  const bool isCheaper = view == Boost && balance->PremiumPlusPrice > balance->PremiumBonusPrice;
  _discountedCostLabel->Object().SetActive(isCheaper);
  _discountedCostLabel->SetText(Strings::Format(
      Lookup("final-offer-without-vault", "Without the vault: {0}"),
      {IAPManager::GetLocalizedPriceFor(balance->PremiumPlusSkuID, balance->PremiumPlusPrice)}));
  // A heading goes with its list: Boost has no earned part, Default no extra one.
  _earnedHeading->SetActive(!earned.empty());
  _extraHeading->SetActive(!extra.empty());
  Show();
}

void PopupVaultFinalOffer::OnHide() {
  // The id is taken out before collecting, so if that leads to another hide, the same id is not
  // used twice.
  const std::string eventId = std::exchange(_eventId, {});
  if (const Engine::Ptr<EventState> event = EventManager::FindEventState(eventId))
    EventManager::CollectRewardsForEvent(*event);
}

void PopupVaultFinalOffer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Sheet", _sheet);
  f("ExtraRewards", _extraRewards);
  f("EarnedHeading", _earnedHeading);
  f("ExtraHeading", _extraHeading);
  f("DiscountedCostLabel", _discountedCostLabel);
  f("JustCollect", &PopupVaultFinalOffer::JustCollect);
}

}  // namespace Tovra
