#pragma once

#include <string>
#include <vector>

#include "game/Core/PendingServices.h"
#include "game/Core/SaveRequests.h"

// Takes the place of the pending services while it lives, and notes what is asked of them and each save.
struct FakeServices final : Tovra::PendingServices {
  FakeServices() {
    Replacement = this;
    Tovra::SaveRequests::OnRequested.Subscribe(
        _lifetime, [this](bool cloud) { Calls.emplace_back(cloud ? "full save" : "local save"); });
  }
  ~FakeServices() override { Replacement = nullptr; }

  void SendAnalyticsEvent(std::string_view name, const Tovra::AnalyticsParameters& parameters) override {
    Calls.emplace_back(name);
    LastParameters = parameters;
  }
  void SetAnalyticsUserProperty(std::string_view name, std::string_view value) override {
    UserProperties[std::string(name)] = value;
  }
  void TrackCustomEvent(std::string_view name) override { Calls.emplace_back(name); }

  std::map<std::string, std::string> UserProperties;
  std::vector<std::string> Calls;
  Tovra::AnalyticsParameters LastParameters;

 private:
  Engine::Lifetime _lifetime;
};
