#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// The timed profit boost that a location gets for watching videos. Times are seconds.
class GlobalAdBoostManager final : public BaseGameManager<GlobalAdBoostManager> {
 public:
  static constexpr std::string_view LocationTimerSuffix = ".2xAd";
  // In the test group all locations share these two.
  static constexpr std::string_view SharedTimerId = "ads_2x_timer";
  static constexpr std::string_view SharedEventTimerId = "ads_2x_timer_event";
  // A boost counts while more than this is left of it.
  static constexpr double LastSeconds = 1;

  static bool IsIn2xAdTestGroup();
  static std::string LocationBoostTimerId(std::string_view locationId);
  // 0 or less once it has run out.
  static double LocationBoostTimeRemaining(std::string_view locationId);
  static double GetTimeToExtendPerAdView(std::string_view locationId);
  static double GetBoostMaxTime();

  // Outside events.
  float AdViewMultiplier() const;
  // Whether the boost runs or not.
  float GetProfitMultiplier(std::string_view locationId) const;
  float ActiveProfitMultiplier(std::string_view locationId) const;

  // Only the test group's time has an upper bound; callers ask IsUnderAdViewLimit first.
  static void ExtendLocationBoost(std::string_view locationId, double seconds);

  void Started() override;

 private:
  void TakeConfiguredMultiplier();

  // None before the start.
  std::optional<float> _adViewMultiplier;
};

}  // namespace Tovra
