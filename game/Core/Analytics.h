#pragma once

#include <span>
#include <string_view>

#include "game/Core/AnalyticsParameters.h"

namespace Tovra {

// Whoever takes the reports of what the player does: the AnalyticsManager.
class AnalyticsReceiver {
 public:
  virtual ~AnalyticsReceiver() = default;

  virtual void TakeEvent(std::string_view name, std::span<const AnalyticsParameter> parameters,
                         bool includeDefaultParameters) = 0;
  // Nothing removes the property.
  virtual void TakeUserProperty(std::string_view key, const AnalyticsValue& value) = 0;

  // Takes the reports in the manager's place while it is set.
  static inline AnalyticsReceiver* Replacement = nullptr;
};

// Reports what the player does, from any storey. Without a receiver nobody hears of it.
struct Analytics {
  // Blanks in the name become underscores. The default parameters tell how the player stands; a key that the
  // caller sets himself keeps its value.
  static void Send(std::string_view name, std::span<const AnalyticsParameter> parameters,
                   bool includeDefaultParameters = true);
  static void Send(std::string_view name, std::initializer_list<AnalyticsParameter> parameters = {},
                   bool includeDefaultParameters = true) {
    Send(name, std::span(parameters.begin(), parameters.size()), includeDefaultParameters);
  }
  static void Send(std::string_view name, const AnalyticsParameters& parameters,
                   bool includeDefaultParameters = true) {
    Send(name, parameters.All(), includeDefaultParameters);
  }

  // What is known of the player himself until it is set anew.
  static void SetUserProperty(std::string_view key, const AnalyticsValue& value);
  static void UnsetUserProperty(std::string_view key) { SetUserProperty(key, {}); }

  static void GemsEarned(int gems, std::string_view source);
  static void GemsSpent(int gems, std::string_view spentOn, std::string_view spendCategory);
  // Tokins and gears without a source, or from one that begins with "l_", are not reported.
  static void TokinsEarned(int tokins, std::string_view source);
  static void TokinsSpent(int tokins, std::string_view spentOn);
  static void GearsEarned(int gears, std::string_view source);
  static void GearsSpent(int gears, std::string_view spentOn);
  static void SkillPointsEarned(int points, std::string_view source);
  static void AddToInventory(std::string_view itemId, int amount, std::string_view source);
};

}  // namespace Tovra
