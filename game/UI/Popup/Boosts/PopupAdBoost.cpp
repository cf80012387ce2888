/*
 * Lets the player extend the profit boost of one country or event, by watching a video or by
 * paying gems. _countryId is settled before anything else happens on a showing, and the video, the
 * gem button and the redrawing work from it. Both ways of paying ask MayExtend first and end in
 * Extend, which prolongs the boost, tells the player the outcome and saves. ShowPlace draws what
 * depends on the place and on VIP, and ShowTime draws what moves with the clock.
 */
#include "game/UI/Popup/Boosts/PopupAdBoost.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/Purchases/AdBoostExtension.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/ButtonColor.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Boosts/LocationAdBoostProgressBarWidget.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Widgets/VideoReward.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Ads = GlobalAdBoostManager;
using Language::Lookup;

const Engine::ComponentRegistration<PopupAdBoost> RegisteredPopupAdBoost;

// Keeps just the id and works out price and gems anew at each call, so a refresh of the button is
// enough to show a change in either.
class AdBoostGemsBuyButtonModel final : public IBuyButtonModel {
 public:
  explicit AdBoostGemsBuyButtonModel(std::string countryId) : _countryId(std::move(countryId)) {}
  std::string GetCostText() const override { return std::to_string(Price()); }
  const Engine::Sprite* GetCurrencySprite() const override {
    return RewardKind::Of(ERewardType::Gems).Icon({}, {});
  }
  EBuyButtonViewIdentifier GetViewIdentifier() const override {
    using enum EBuyButtonViewIdentifier;
    // Having exactly the price is enough: at a price of 20, 20 gems can pay and 19 can't.
    return BaseComponent::gameState()->Gems() >= Price() ? AFFORDABLE : CANT_AFFORD;
  }

 private:
  int Price() const { return AdBoostExtension::GemPrice(_countryId); }

  std::string _countryId;
};

// Events are looked up before countries. An id that is neither gives an empty name.
std::string NameOf(std::string_view countryId) {
  if (const auto& event = EventManager::FindEventSetting(countryId)) return event->Name;
  const auto country = GameSettingsManager::FindCountry(countryId);
  return country ? country->Name : std::string();
}

// All of a country have the same time left but for those that were opened later, which have less.
std::string LocationShown(std::string_view countryId) {
  // An event's id serves as its location, too.
  if (EventManager::IsEventId(countryId)) return std::string(countryId);
  const auto country = GameSettingsManager::FindCountry(countryId);
  // The first location of the list stands for the whole country. An unknown country, or one
  // without locations, gives an empty id.
  return country && !country->Locations.empty() ? country->Locations.front() : std::string();
}

void SayExtended(std::string_view countryId) {
  const std::vector<std::string> name{NameOf(countryId)};
  // The event has to be ruled out first, since the wording for the test group speaks of locations
  // and would otherwise be used for an event, too.
  if (EventManager::IsEventId(countryId))
    return Say("event-extended-boost", "Profit boost extended in your {0} event!", name);
  if (Ads::IsIn2xAdTestGroup())
    return Say("location-extended-boost-2x-ads", "Profit boost extended in all available locations!");
  Say("location-extended-boost", "Profit boost extended in all available {0} locations!", name);
}

void SayMaxed(std::string_view countryId) {
  const std::vector<std::string> name{NameOf(countryId)};
  if (EventManager::IsEventId(countryId))
    return Say("event-maxed-boost", "Your {0} event is already at max boost!", name);
  if (Ads::IsIn2xAdTestGroup())
    return Say("locations-maxed-boost-shared", "All locations are already at max boost!");
  Say("locations-maxed-boost", "All {0} locations are already at max boost!", name);
}

// Tells the player why on a refusal, so a caller needs to do no more than stop.
bool MayExtend(std::string_view countryId) {
  if (AdBoostExtension::IsPossible(countryId)) return true;
  SayMaxed(countryId);
  return false;
}

// MayExtend was asked before the video or the payment, but this goes by the result of the
// extension itself, so the message fits what really happened. The game is saved in either case.
void Extend(std::string_view countryId) {
  AdBoostExtension::Extend(countryId) ? SayExtended(countryId) : SayMaxed(countryId);
  SaveRequests::SaveLocally();
}

}  // namespace

void PopupAdBoost::Open(const ScreenRequest& request) {
  // The key may be empty. OnBeforeShow then puts the current country in its place.
  _countryId = request.Key;
  Show();
}

void PopupAdBoost::OnBuyButtonClicked(IBuyButtonModel&) {
  // The tap is checked first, or else a touch that was not meant could bring up the message of
  // MayExtend. That one in turn comes before the gems are spent, so nobody is charged for a boost
  // that has no room left.
  if (!_finger.IsTapMeant() || !MayExtend(_countryId)) return;
  Shortfall::SpendGems(AdBoostExtension::GemPrice(_countryId), "Extend 2x profit boost", "Profit boost",
                       [this] { Extend(_countryId); });
}

void PopupAdBoost::OnBeforeShow() {
  // This has to stay first: the video's callbacks, the watched location and the button's model
  // below copy the id, or what follows from it, as it is at this moment.
  if (_countryId.empty()) _countryId = gameState()->CurrentCountryId();
  gameState()->Guidance->HasSeenAdViewPopup = true;
  OfferVideo();
  KeepFresh([this] { ShowPlace(); }, {GameEvents::OnVIPSubscriptionChanged, GameEvents::On4xDealPurchased});
  // The watched time is rounded up to whole seconds, so 61.8 and 61.2 both count as 62 and bring
  // no redraw between them. The location is worked out once here and holds for this showing.
  KeepFresh([this] { ShowTime(); }, {[place = LocationShown(_countryId)] {
                                       return std::ceil(Ads::LocationBoostTimeRemaining(place));
                                     },
                                     GameEvents::OnVIPSubscriptionChanged});
  _gemsButton->Initialize();
  _gemsButton->SubscribeToEvents();
  // The model has a copy of the id, so it keeps its country when OnHide clears _countryId.
  _gemsButton->SetModel(std::make_shared<AdBoostGemsBuyButtonModel>(_countryId));
  _gemsButton->SetListener({*this, *this});
  // Whether the price can be paid depends on the gems held, which may change while the screen is
  // open.
  KeepFresh([this] { _gemsButton->RefreshInstantly(); },
            {[] { return gameState()->Gems(); }, GameEvents::On4xDealPurchased});
}

void PopupAdBoost::Fields(Engine::FieldList& f) {
  // The fields of Popup are not listed below, so they need this call.
  Popup::Fields(f);
  f("CountryFlag", _countryFlag);
  f("CountryName", _countryName);
  f("MultiplierLabel", _multiplierLabel);
  f("ProfitLabel", _profitLabel);
  f("CashIcons", _cashIcons);
  f("BoostedRoot", _boostedRoot);
  f("VipToggle", _vipToggle);
  f("RemainingFill", _remainingFill);
  f("Added", _added);
  f("Ways", _ways);
  f("RemainingLabel", _remainingLabel);
  f("AddTimeLabel", _addTimeLabel);
  f("MaxTimeLabel", _maxTimeLabel);
  f("VipLabel", _vipLabel);
  f("Video", _video);
  f("GemsButton", _gemsButton);
}

// The callbacks have their own copies of the id and don't read _countryId later. MayExtend serves
// as the check for the video as it does for gems.
void PopupAdBoost::OfferVideo() {
  // OnHide clears _countryId, so a reward that comes after closing would have no country without
  // this copy. The flag that comes with the reward is not used.
  const auto reward = [this, country = _countryId](bool) {
    Extend(country);
    // The player has just learnt it, and wants to see what it does.
    if (gameState()->Commerce->TotalAdsViewed <= 1 && IsVisible()) Hide();
  };
  // A video that was watched is paid even if the screen has been closed.
  _video->Begin(*this, {.Show = std::bind_front(AdRewardManager::ShowX2Boost, _countryId),
                        .Reward = reward,
                        .IsOpen = [country = _countryId] { return MayExtend(country); }});
}

void PopupAdBoost::ShowPlace() {
  const auto& event = EventManager::FindEventSetting(_countryId);
  // Stays null for an event, which makes the flag below fall back to the currency's picture. The
  // same happens with an unknown country.
  const auto country = event ? nullptr : GameSettingsManager::FindCountry(_countryId);
  _countryFlag->SetSprite(country ? AssetManager::FindSprite(country->FlagIconName)
                                  : CurrencySprite::OfCountry(_countryId));
  _countryName->SetText(NameOf(_countryId));
  for (const auto& icon : _cashIcons) icon->SetSprite(CurrencySprite::OfCountry(_countryId));
  const std::string multiplier = Engine::FloatText(Ads::Instance()->GetProfitMultiplier(_countryId));
  _multiplierLabel->SetText(multiplier + "x");
  _profitLabel->SetText(Strings::Format(Lookup("boost-value", "{0}x Profit Boost"), {multiplier}));
  const LocationAdBoostProgressBarWidget bar(LocationShown(_countryId));
  // VIP replaces the offers, so the toggle shows one or the other.
  const bool isVip = bar.GetViewIdentifier() == EAdBoostProgressBarWidgetViews::VIP;
  _vipToggle->Show(isVip ? "VIP" : "Offers");
  _vipLabel->SetText(bar.GetVipText());
}

void PopupAdBoost::ShowTime() {
  const LocationAdBoostProgressBarWidget bar(LocationShown(_countryId));
  // VIP counts as running as well, since anything but NO_BOOST does.
  const bool isRunning = bar.GetViewIdentifier() != EAdBoostProgressBarWidgetViews::NO_BOOST;
  _boostedRoot->SetActive(isRunning);
  // Cut off at a full bar, as is the next one: a share of 1.2 is drawn as 1.
  _remainingFill->SetFillAmount(std::min(1.0f, bar.GetAdBoostRemainingTimeSliderValue()));
  // Stretches from the left edge to the share, so 0.75 covers three quarters of its parent's
  // width.
  _added->transform().SetAnchors({{0, 0}, {std::min(1.0f, bar.GetAddTimeSliderValue()), 1}});
  _remainingLabel->SetText(isRunning ? bar.GetRemainingTimeText() : Lookup("ad-boost-none", "Not running"));
  // A tap still tells why there is no more.
  const bool hasRoom = AdBoostExtension::IsPossible(_countryId);
  for (const auto& color : Engine::FindAllBelow<ButtonColor>(*_ways, Engine::Among::All))
    color->SetAffordable(hasRoom);
  // Blank at the maximum, where one more video would add nothing.
  _addTimeLabel->SetText(hasRoom ? bar.GetAddTimeText() : "");
  const std::string longest =
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(Ads::GetBoostMaxTime()), 1);
  _maxTimeLabel->SetText(Strings::Format(Lookup("ad-boost-longest", "Max {0}"), {longest}));
}

}  // namespace Tovra
