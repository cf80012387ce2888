/*
 * Fills the two screens that explain the current boosts, one for profit and one for growth. The
 * common part opens, redraws and leads to the store, and asks the derived screen for its type,
 * rows and texts. Nothing is kept between redraws: each one asks the managers again, so the list,
 * the total and the mark on the button belong to the same moment. Whether the button is there at
 * all is settled once per opening.
 */
#include "game/UI/Popup/Boosts/BoostOverview.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOfferManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Store/FeaturedDealManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Boosts/ActiveBoostList.h"
#include "game/UI/Popup/StoreHere.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupProfitBoosts, PopupGrowthBoosts> RegisteredBoostOverviews;

const std::string& Here() { return BaseComponent::gameState()->CurrentLocationId; }

// Empty without a deal that has one.
std::string_view DealsWith(ConsumableBoostType type) {
  // At an event only its own offers are asked, elsewhere only the featured deals. If those have
  // nothing, the daily deals are tried in both cases.
  if (EventManager::IsCurrentLocationEvent() ? EventOfferManager::AnyActiveOfferWithConsumableBoost(type)
                                             : FeaturedDealManager::HasCurrentDealBoostOfType(type))
    return "Offers";
  // The result is also the key with which the store is opened, so these words must be ones that it
  // knows.
  return DailyDealManager::HasBoostOfType(type) ? "DailyDeals" : "";
}

// An event has no use for boosts of profit.
bool IsSoldHere(ConsumableBoostType type) {
  // Growth needs only a store that exists here; profit must also be away from events.
  return Screens::Exists(StoreHere()) &&
         (type == ConsumableBoostType::GrowthMultiplier || !EventManager::IsCurrentLocationEvent());
}

}  // namespace

void BoostOverview::Open(const ScreenRequest& request) {
  // Both names are built from one word: "profit_boost" is sent as "profit_boost_view" with the id
  // "profit_boost_popup".
  const std::string kind = ViewEvent();
  AnalyticsManager::Send(kind + "_view",
                         {{"ui_id", kind + "_popup"}, {"ui_type", "popup"}, {"source", request.Source}});
  Show();
}

void BoostOverview::OnOfferClick() {
  // Asked again at the click, since a deal may have come or gone since the last redraw. Without
  // one the store opens at its resources.
  const std::string_view deals = DealsWith(Type());
  Screens::Show(StoreHere(),
                {.Key = std::string(deals.empty() ? "Resources" : deals), .Source = ViewEvent()});
  // These may lie open beneath this screen and would otherwise remain under the store.
  for (const char* below : {"PopupInventory", "PopupIdleDetails"}) Screens::Hide(below);
  Hide();
}

void BoostOverview::OnBeforeShow() {
  _boostOffersButton->SetActive(IsSoldHere(Type()));
  // The time is among the changes because the rows count down; the events cover boosts that start,
  // grow longer or come with VIP. The first drawing happens right here, before the content is made
  // visible.
  KeepFresh([this] { Refresh(); }, {TimeManager::Time, GameEvents::OnConsumableBoostStateChanged,
                                    GameEvents::OnLocationBoostExtend, GameEvents::OnVIPSubscriptionChanged});
}

void BoostOverview::Fields(Engine::FieldList& f) {
  // Must stay, or the fields and the "Hide" handler that all screens share would be missing here.
  Popup::Fields(f);
  f("ActiveBoostsList", _activeBoostsList);
  f("ActiveBoostContainer", _activeBoostContainer);
  f("NoBoostContainer", _noBoostContainer);
  f("BoostOffersButton", _boostOffersButton);
  f("OfferPip", _offerPip);
  f("TotalBoostLabel", _totalBoostLabel);
  f("NoBoostDescription", _noBoostDescription);
  f("OnAdClick", &BoostOverview::OnAdClick);
  f("OnOfferClick", &BoostOverview::OnOfferClick);
}

void BoostOverview::Refresh() {
  const std::vector<ActiveBoost> boosts = Boosts();
  // Exactly one of the two containers is shown. The total and the invitation are both set
  // regardless, as the hidden one is not seen.
  _activeBoostContainer->SetActive(!boosts.empty());
  _noBoostContainer->SetActive(boosts.empty());
  _totalBoostLabel->SetText(Total());
  _noBoostDescription->SetText(Invitation());
  _offerPip->SetActive(!DealsWith(Type()).empty());
  _activeBoostsList->Show(boosts);
}

std::vector<ActiveBoost> PopupProfitBoosts::Boosts() const { return ActiveBoostList::OfProfit(); }

// Names the timed part only when it is a real part of a larger whole. With 6 in all and 2 timed,
// the text gives both figures. With 2 and 2, or with 3 and 1, it gives just the total, since a
// second figure would repeat it or say nothing.
std::string PopupProfitBoosts::Total() const {
  const double all = ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation(Here());
  const double timed = ProfitBoostManager::GetTimedProfitBoostMultiplierInLocation(Here());
  const std::string total = EngineExtensions::ReadableWithDecimals(all, 1, false);
  if (timed <= 1 || all <= timed)
    return Strings::Format(Language::Lookup("boost-value", "{0}x Profit Boost"), {total});
  // That part is the figure of the HUD, which has led here. A VIP's share of it never ends.
  return Strings::Format(Language::Lookup("boost-value-of-boosts", "{0}x Profit, {1}x of it from boosts"),
                         {total, Engine::FloatText(static_cast<float>(timed))});
}

std::string PopupProfitBoosts::Invitation() const {
  // The two keys share a fallback text but can be translated differently for events.
  return EventManager::IsCurrentLocationEvent()
             ? Language::Lookup("popup-active-boost-no-boost-profit-event-description",
                                "Activate Boosts to receive Profits Multiplier Bonuses!")
             : Language::Lookup("popup-active-boost-no-boost-profit-description",
                                "Activate Boosts to receive Profits Multiplier Bonuses!");
}

std::vector<ActiveBoost> PopupGrowthBoosts::Boosts() const { return ActiveBoostList::OfGrowth(); }

// Growth has no split into parts, so the one multiplier is the whole text, even when it is 1.
std::string PopupGrowthBoosts::Total() const {
  return Strings::Format(
      Language::Lookup("growth-value", "{0}x Growth Boost"),
      {EngineExtensions::ReadableWithDecimals(ConsumableBoostManager::ActiveGrowthMultiplier(Here()))});
}

std::string PopupGrowthBoosts::Invitation() const {
  return Language::Lookup("popup-active-boost-no-boost-growth-description",
                          "Activate Boosts to receive Growth Multiplier Bonuses!");
}

}  // namespace Tovra
