/*
 * Turns the time left on a location's video boost into what a progress bar shows: which view, how
 * full, and the texts beside it. All of it is worked out on each call from the managers, so
 * nothing here can go stale.
 */
#include "game/UI/Popup/Boosts/LocationAdBoostProgressBarWidget.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/NumberText.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

std::string ShortDuration(double seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds));
}

// With 4 hours as the longest time and 1 hour left this gives 0.25. Without a longest time it
// gives 0 and avoids the division.
float ShareOfLongest(double seconds) {
  const double longest = GlobalAdBoostManager::GetBoostMaxTime();
  return longest > 0 ? static_cast<float>(seconds / longest) : 0;
}

}  // namespace

EAdBoostProgressBarWidgetViews LocationAdBoostProgressBarWidget::GetViewIdentifier() const {
  using enum EAdBoostProgressBarWidgetViews;
  // Comes first, so that a VIP sees his own view even while a video boost is running.
  if (VIPManager::IsVipUser()) return VIP;
  return SecondsLeft() > 0 ? BOOST : NO_BOOST;
}

float LocationAdBoostProgressBarWidget::GetAdBoostRemainingTimeSliderValue() const {
  return ShareOfLongest(SecondsLeft());
}

float LocationAdBoostProgressBarWidget::GetAddTimeSliderValue() const {
  // Where the bar would stand after one more video: the time left plus what that video adds.
  return ShareOfLongest(SecondsLeft() + GlobalAdBoostManager::GetTimeToExtendPerAdView(_locationId));
}

std::string LocationAdBoostProgressBarWidget::GetAddTimeText() const {
  return "+" + ShortDuration(GlobalAdBoostManager::GetTimeToExtendPerAdView(_locationId));
}

std::string LocationAdBoostProgressBarWidget::GetRemainingTimeText() const {
  // Rounded up, so that the text does not reach zero while the boost still runs.
  return ShortDuration(std::ceil(SecondsLeft()));
}

std::string LocationAdBoostProgressBarWidget::GetVipText() const {
  const std::string multiplier =
      Engine::FloatText(GlobalAdBoostManager::Instance()->GetProfitMultiplier(_locationId));
  // Only a location that belongs to an event is named in the text.
  if (const auto& event = EventManager::FindEventSetting(_locationId))
    return Strings::Format(
        Lookup("popup-ad-boost-2x-ads-vip-event", "As a VIP you earn {0}x in {1} all the time!"),
        {multiplier, event->Name});
  return Strings::Format(Lookup("popup-ad-boost-2x-ads-vip", "As a VIP you earn {0}x all the time!"),
                         {multiplier});
}

double LocationAdBoostProgressBarWidget::SecondsLeft() const {
  // Never below zero, so that a boost long over adds nothing negative to the sums above.
  return std::max(0.0, GlobalAdBoostManager::LocationBoostTimeRemaining(_locationId));
}

}  // namespace Tovra
