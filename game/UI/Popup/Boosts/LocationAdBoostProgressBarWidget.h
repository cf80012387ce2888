#pragma once

#include <string>
#include <string_view>

namespace Tovra {

enum class EAdBoostProgressBarWidgetViews { NO_BOOST, BOOST, VIP };

// What the bar of a place's profit boost shows: the time left, and what one more video would add to it.
class LocationAdBoostProgressBarWidget {
 public:
  explicit LocationAdBoostProgressBarWidget(std::string_view locationId) : _locationId(locationId) {}

  EAdBoostProgressBarWidgetViews GetViewIdentifier() const;
  // These two are shares of the longest time. The second may exceed it.
  float GetAdBoostRemainingTimeSliderValue() const;
  float GetAddTimeSliderValue() const;
  std::string GetAddTimeText() const;
  // Empty when it has run out.
  std::string GetRemainingTimeText() const;
  std::string GetVipText() const;

 private:
  double SecondsLeft() const;

  std::string _locationId;
};

}  // namespace Tovra
