/*
 * Event names and save requests go into one list in the order they come, so a test can check which
 * happened first. The parameters of the latest event and the user properties are kept beside it by
 * key. Incoming values can be mere views, so they are stored as owning copies.
 */
#pragma once

#include <map>
#include <string>
#include <variant>
#include <vector>

#include "game/Core/Analytics.h"
#include "game/Core/SaveRequests.h"

// Takes the place of the outside services while it lives, and notes what they are told and each save.
struct FakeServices final : Tovra::AnalyticsReceiver {
  using Value =
      std::variant<std::monostate, bool, std::int64_t, double, std::string, std::vector<std::string>>;
  using Parameters = std::map<std::string, Value>;

  FakeServices() {
    Replacement = this;
    // The subscription is tied to the lifetime member, so it cannot outlast the object that its
    // callback writes to.
    Tovra::SaveRequests::OnRequested.Subscribe(
        _lifetime, [this](bool cloud) { Calls.emplace_back(cloud ? "full save" : "local save"); });
  }
  ~FakeServices() override { Replacement = nullptr; }

  // Text and lists of text arrive as views that may not outlive the call. A value of no kind
  // tested here comes out as monostate.
  static Value Copy(const Tovra::AnalyticsValue& value) {
    if (const auto* text = std::get_if<std::string_view>(&value)) return std::string(*text);
    if (const auto* texts = std::get_if<std::span<const std::string>>(&value))
      return std::vector<std::string>(texts->begin(), texts->end());
    if (const auto* truth = std::get_if<bool>(&value)) return *truth;
    if (const auto* number = std::get_if<std::int64_t>(&value)) return *number;
    if (const auto* number = std::get_if<double>(&value)) return *number;
    return {};
  }

  void TakeEvent(std::string_view name, std::span<const Tovra::AnalyticsParameter> parameters,
                 bool) override {
    Calls.emplace_back(name);
    // Clearing first keeps keys of an earlier event from showing up in this one.
    LastParameters.clear();
    for (const auto& [key, value] : parameters) LastParameters[std::string(key)] = Copy(value);
  }
  void TakeUserProperty(std::string_view name, const Tovra::AnalyticsValue& value) override {
    UserProperties[std::string(name)] = Copy(value);
  }

  Parameters UserProperties;
  std::vector<std::string> Calls;
  Parameters LastParameters;

 private:
  Engine::Lifetime _lifetime;
};
