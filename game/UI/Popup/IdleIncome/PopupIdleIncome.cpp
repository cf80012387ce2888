/*
 * Welcomes the player back with what a country has earned, and offers it plain, doubled for a
 * video or multiplied for gems. ShowForTimestep stores the earnings and then shows the screen;
 * OnShow sets up the video, the texts and the offers, and each visible frame moves the timers of
 * the buttons on. Every way to collect ends in Pay, which empties the shared _earnings, so the
 * closing that follows finds nothing left to pay twice. OnHide settles what is left, saves, and
 * clears the state for the next showing.
 */
#include "game/UI/Popup/IdleIncome/PopupIdleIncome.h"

#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Money.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/IdleIncomeManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Store/GemsButtonsTestGroupChecker.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/UI/Messages/TooltipManager.h"
#include "game/UI/Popup/IdleIncome/IdleIncomeBanner.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Widgets/VideoReward.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;
using Language::Lookup;

const ComponentRegistration<PopupIdleIncome> RegisteredPopupIdleIncome;

constexpr int FlyingCashCount = 15;

// Nobody cares for the seconds of a night.
std::string SpanText(double seconds) {
  constexpr double Hour = 3600;
  constexpr double Minute = 60;
  // From an hour on, the time is cut to whole minutes: 3725 seconds become 3720. Shorter times
  // keep their seconds.
  if (seconds >= Hour) seconds = std::floor(seconds / Minute) * Minute;
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds));
}

// The cash of an event that has ended buys nothing any more.
bool HasEnded(const CountryState& country) {
  const auto& event = EventManager::FindEventState(country.CountryId);
  return event && event->HasEventEnded();
}

}  // namespace

double PopupIdleIncome::TimeAwayIncome() {
  // The HUD asks in its first frame, and must not have the screen built for that.
  const Service<PopupIdleIncome> screen;
  const double waiting = IdleIncomeManager::Instance() ? IdleIncomeManager::Instance()->WaitingIncome() : 0;
  // The last time step stays stored after the screen has closed, so its income counts only while
  // _isOpen is set.
  return waiting + (screen && screen->_isOpen ? screen->_lastTimeDelta.Income : 0);
}

// An empty id means the country where the player is. For an id that is not found nothing is shown,
// triggered or reported.
void PopupIdleIncome::ShowForTimestep(const Timestep& timeDelta, std::string_view countryId,
                                      bool collectOnHide) {
  const Ptr<CountryState> country = countryId.empty()
                                        ? gameState()->CurrentCountryState()
                                        : CountryManager::Instance()->FindCountryState(countryId);
  if (!country) return;
  // All three fields are set before Show, because OnShow reads them and follows the country's
  // pointer without a check.
  _earnings = IdleEarnings(country, timeDelta.Income);
  _lastTimeDelta = timeDelta;
  _collectOnHide = collectOnHide;
  Show();
  GameEvents::Trigger_OnReturnFromIdle(timeDelta);
  _reports.Opened(timeDelta, *country);
}

void PopupIdleIncome::DoubleClicked() {
  if (_isOpen) _video->Play();
}

void PopupIdleIncome::VIPClicked() {
  // The video's own path is used here too. Its Reward callback is told whether the video was
  // skipped, and then reports "vip" as the source.
  if (VIPManager::AdsFree()) DoubleClicked();
}

void PopupIdleIncome::GemTripleClicked() {
  // Nothing to multiply, which is also the case once the earnings are paid, so no gems are asked
  // for.
  if (!(_earnings.Total() > 0)) return;
  _hideSource = "gems";
  const int factor = defaultSettings().IdleIncomeGemMultiplier;
  const CountryState& country = *_earnings.Country();
  const std::string message =
      country.IsEvent() ? Lookup("gem-multiply-collect-event", "{0}x Cash collected from {1}")
                        : Lookup("gem-multiply-collect", "{0}x Cash collected from all {1} locations!");
  // Put together before the payment, because hiding the screen clears _earnings and with it the
  // country whose name is needed.
  const std::string text =
      Strings::Format(message, {std::to_string(factor), IdleIncomeBanner::NameOf(country)});
  // The price is the one that ShowTexts has put on the button, not one worked out anew. The cash
  // is paid inside the callback, so it depends on the spending of the gems.
  Shortfall::SpendGems(_gemPrice, "Idle-Income-Multiplier", "Idle_Income", [&] {
    SoundManager::Play("Purchase-Store-Item");
    Collect(factor, "gems", text);
  });
}

void PopupIdleIncome::ShowEarnedTooltip() {
  ShowTooltip(Strings::Format(Lookup("earned-away", "The amount of {0} cash produced while you were away"),
                              {IdleIncomeBanner::NameOf(*_earnings.Country())}),
              *_earnTooltipPosition);
}

void PopupIdleIncome::ShowLastCollectedTooltip() {
  ShowTooltip(Strings::Format(Lookup("idle-accumulate-limit", "Profit can be accumulated up to {0}"),
                              {SpanText(defaultSettings().MaxSecondsIdleIncome)}),
              *_lastCollectedTooltipPosition);
}

// Begins each showing afresh, since the same screen object is used again: timers, the source of
// the closing and the loading state are all reset here.
void PopupIdleIncome::OnShow() {
  _isOpen = true;
  _isVideoLoading = true;
  const auto show = [this](const Mortal& owner, AdManager::Callback callback) {
    // Doubled is asked for when the video is shown, not when the screen opens, so it takes account
    // of waiting cash that was collected in between.
    AdRewardManager::ShowPopupIdleIncomeAd(_earnings.Doubled(), owner, std::move(callback));
  };
  // An answer that comes after this showing finds no owner: closing has settled the cash.
  _video->Begin(Showing(),
                {.Show = show,
                 .Reward = [this](bool isSkipped) { CollectDouble(isSkipped ? "vip" : "watch_ad"); },
                 .TellsOfFailure = false});
  _secondsShown = 0;
  // Stands for a plain closing; Collect puts its own source in its place before it hides the
  // screen.
  _hideSource = "closed";
  const CountryState& country = *_earnings.Country();
  // Decided once for the whole showing. RefreshOffers adds the conditions that can change
  // meanwhile, which are the delay and the end of an event.
  _offersGems = _earnings.Total() > 0 && defaultSettings().ShowIdleIncomeGemPurchase &&
                GemsButtonsTestGroupChecker::ShouldShowGemButton() &&
                GemsButtonsTestGroupChecker::ShouldShowGemButton("skip_gems_idle_income");
  for (const Part& part : _toShowOnCollectOnHide) part->SetActive(_collectOnHide);
  for (const Part& part : _toHideOnCollectOnHide) part->SetActive(!_collectOnHide);
  // An event can have a currency of its own, so the icons follow the country that is shown.
  for (const Ref<Image>& icon : _cashIcons) icon->SetSprite(CurrencySprite::OfCountry(country.CountryId));
  _banner->ShowFor(country);
  ShowTexts();
  // Called here as well as in each frame, so that the buttons do not keep the state of the last
  // showing until the first step.
  RefreshOffers();
}

void PopupIdleIncome::OnHide() {
  // A second call, or one without a showing before it, ends here and neither saves nor reports.
  if (!std::exchange(_isOpen, false)) return;
  if (_collectOnHide) {
    // Pays the plain amount if the player just closes the screen. After Collect the total is 0
    // already, and this adds nothing.
    Pay(1);
    IdleIncomeManager::MarkCollected();
  }
  // Nothing that was collected can be had again from an older save, and no video has been watched in vain.
  SaveRequests::SaveLocally();
  // Cleared after the payment above, which still needs the country and the amounts.
  _earnings = {};
  if (TooltipManager::Instance()) TooltipManager::Instance()->HideTooltip();
  _reports.Closed(_hideSource);
  // Comes last, so that this screen is settled before another one opens.
  if (ConsumableBoostManager::Instance()->ShouldTellOfExpired()) Screens::Show("PopupBoostExpired");
}

// The delays of the buttons count the time for which the screen was visible, not the time since it
// was opened.
void PopupIdleIncome::StepWhileVisible() {
  _secondsShown += Clock::Current().FrameSeconds();
  RefreshOffers();
}

void PopupIdleIncome::Fields(FieldList& f) {
  Popup::Fields(f);
  f("Banner", _banner);
  f("TitleLabel", _titleLabel);
  f("LocationTitle", _locationTitle);
  f("EmptyTownLabel", _emptyTownLabel);
  f("ProfitLabel", _profitLabel);
  f("TimeLabel", _timeLabel);
  f("PlainValue", _plainValue);
  f("AdModifiedValue", _adModifiedValue);
  f("VIPModifiedValue", _vipModifiedValue);
  f("GemModifiedValue", _gemModifiedValue);
  f("GemCost", _gemCost);
  f("GemLabel", _gemLabel);
  f("CollectOr2xToggle", _collectOr2xToggle);
  f("AdButtonUi", _adButtonUi);
  f("Video", _video);
  f("GemsButtonUi", _gemsButtonUi);
  f("AdsLabel", _adsLabel);
  f("RetryLabel", _retryLabel);
  f("LoadingBarUi", _loadingBarUi);
  f("CloseButton", _closeButton);
  f("CollectButton", _collectButton);
  f("GemsButton", _gemsButton);
  f("EarnTooltipPosition", _earnTooltipPosition);
  f("LastCollectedTooltipPosition", _lastCollectedTooltipPosition);
  f("ToShowOnCollectOnHide", _toShowOnCollectOnHide);
  f("ToHideOnCollectOnHide", _toHideOnCollectOnHide);
  f("CashIcons", _cashIcons);
  f("TooltipDuration", _tooltipDuration);
  f("DoubleClicked", &PopupIdleIncome::DoubleClicked);
  f("VIPClicked", &PopupIdleIncome::VIPClicked);
  f("GemTripleClicked", &PopupIdleIncome::GemTripleClicked);
  f("ShowEarnedTooltip", &PopupIdleIncome::ShowEarnedTooltip);
  f("ShowLastCollectedTooltip", &PopupIdleIncome::ShowLastCollectedTooltip);
}

void PopupIdleIncome::ShowTexts() {
  const DefaultSettings& settings = defaultSettings();
  const CountryState& country = *_earnings.Country();
  // Capped at the most cash there can be. A total of 500 is shown as 500, 1000 and, with a gem
  // multiplier of 3, as 1500.
  const auto times = [this](int factor) {
    return NumberFormat::LetterSuffix(std::min(_earnings.Total() * factor, Money::MostCash), 1);
  };
  _titleLabel->SetText(_collectOnHide ? Lookup("idle-title", "Welcome back!") : Lookup("map-multiply"));
  _locationTitle->SetText(Strings::Format(country.IsEvent()
                                              ? Lookup("event-earned", "{0} Earned")
                                              : Lookup("locations-earned", "{0} Locations Earned"),
                                          {IdleIncomeBanner::NameOf(country)}));
  const auto empty = EconomyQueries::EmptyTownInCountry(country.CountryId);
  // Set to empty text when every town grows something, so that no name stays from an earlier
  // showing.
  _emptyTownLabel->SetText(empty ? Strings::Format(Lookup("idle-empty-town", "Nothing grows in {0}!"),
                                                   {empty->LocationSetting()->Name})
                                 : "");
  _profitLabel->SetText(NumberFormat::LetterSuffix(_earnings.Total(), 2));
  // Shows the time that was paid for: of 30000 seconds with 1200 unpaid, 28800 remain.
  const std::string timePaid = SpanText(_lastTimeDelta.Seconds - _lastTimeDelta.UnpaidSeconds);
  // Unpaid time normally means that the limit was reached. In an event that has ended it can come
  // from the end itself, so "(max)" is left out there.
  _timeLabel->SetText(_lastTimeDelta.UnpaidSeconds > 0 && !HasEnded(country)
                          ? Strings::Format(Lookup("max-time-idle", "{0} (max)"), {timePaid})
                          : timePaid);
  _plainValue->SetText(times(1));
  _adModifiedValue->SetText(times(2));
  _vipModifiedValue->SetText(times(2));
  _gemModifiedValue->SetText(times(settings.IdleIncomeGemMultiplier));

  // Kept in a field so that GemTripleClicked charges exactly what is shown here, even if the rates
  // change meanwhile.
  _gemPrice = _earnings.PriceOf(settings.IdleIncomeGemMultiplier);
  const std::string cost = std::to_string(_gemPrice);
  const std::string factor = std::to_string(settings.IdleIncomeGemMultiplier);
  _gemCost->SetText(cost);
  // The cost is {0} and the factor {1}, although the factor comes first in the text. The plural
  // follows the price.
  _gemLabel->SetText(
      Strings::Format(Language::LookupPlural("gem-multiply-profits-one", "gem-multiply-profits", _gemPrice,
                                             "{1}x the cash for {0} gem", "{1}x the cash for {0} gems"),
                      {cost, factor}));
}

// Runs in every visible frame, so it works out each button from the present state instead of
// waiting for events.
void PopupIdleIncome::RefreshOffers() {
  const DefaultSettings& settings = defaultSettings();
  const auto hasPassed = [this](std::int64_t seconds) {
    return _secondsShown >= static_cast<double>(seconds);
  };
  // Within one showing this goes from loading to not loading and stays so. Once patience has run
  // out, the video button can be pressed even without a loaded video.
  if (_isVideoLoading) {
    const bool isReady = AdManager::HasRewardedVideoAd();
    const std::int64_t patience = settings.WelcomeBackLoadingSignTimer;
    // A setting of 0 or less turns the patience off, and the loading sign then stays until a video
    // is ready.
    if (isReady || (patience > 0 && hasPassed(patience))) _isVideoLoading = false;
  }
  const bool isPlaying = _video->IsPlaying();
  const std::string_view offer = isPlaying ? "Loading" : "Offer";
  // Switched only on a change, as showing the same view again in every frame would be needless
  // work.
  if (_collectOr2xToggle->ActiveContentName() != offer) _collectOr2xToggle->Show(offer);
  _adButtonUi->SetInteractable(!_isVideoLoading);
  _loadingBarUi->SetActive(_isVideoLoading);
  // The two labels share one condition and take turns: the offer until a video has failed, then
  // the call to retry.
  _adsLabel->SetActive(!_video->HasFailed());
  _retryLabel->SetActive(_video->HasFailed());

  const bool mayClose = hasPassed(settings.WelcomeBackCloseButtonTimer);
  _closeButton->SetActive(mayClose);
  // Where closing does not collect, there is a close button but no collect button.
  _collectButton->SetActive(mayClose && _collectOnHide);
  // An event may end while he looks at what it has earned.
  _gemsButton->SetActive(_offersGems && hasPassed(settings.WelcomeBackGemsTimer) &&
                         !HasEnded(*_earnings.Country()));
  // It keeps its place, so that no button moves under the finger.
  _gemsButtonUi->SetInteractable(!isPlaying);
}

void PopupIdleIncome::ShowTooltip(std::string message, const SceneObject& place) const {
  TooltipManager::Instance()->ShowTooltip({.Message = std::move(message),
                                           .Position = place.transform().WorldPosition(),
                                           .HideWithTimer = true,
                                           .HideTimer = _tooltipDuration});
}

// Reached from the video's Reward callback. The message is made before Collect, which leaves
// _earnings empty.
void PopupIdleIncome::CollectDouble(std::string_view source) {
  const CountryState& country = *_earnings.Country();
  const std::string message = country.IsEvent()
                                  ? Lookup("2x-collect-event", "2x Cash collected from {0}")
                                  : Lookup("2x-collect", "2x Cash collected from all {0} locations!");
  Collect(2, source, Strings::Format(message, {IdleIncomeBanner::NameOf(country)}));
}

void PopupIdleIncome::Collect(int factor, std::string_view source, std::string_view message) {
  // Has to come before Hide. Otherwise OnHide would pay the plain amount and clear the earnings,
  // and the factor would be lost.
  Pay(factor);
  // Set before Hide too, because OnHide reports it.
  _hideSource = source;
  Hide();
  OverlayMessageManager::Instance()->Show(message);
}

// Shared by Collect and OnHide. When the earnings are paid already the gain is 0, and neither
// sound nor flying cash follows.
void PopupIdleIncome::Pay(int factor) {
  const Ptr<CountryState> country = _earnings.Country();
  const double gain = _earnings.Pay(factor);
  if (!(gain > 0)) return;
  SoundManager::Play("Cash-Collect");
  const bool isOnHud = country == gameState()->CurrentCountryState();
  // The earnings have been paid into the country by now, and this is for show. For a country other
  // than the current one 0 is passed, as the HUD does not display its cash.
  DooberController::Instance()->DropCashForCountry(isOnHud ? gain : 0, country, FlyingCashCount, {});
}

}  // namespace Tovra
