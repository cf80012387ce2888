#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "game/Core/PendingServices.h"

// Takes the place of the pending services while it lives, and notes what is asked of them.
struct FakeServices final : Tovra::PendingServices {
  FakeServices() { Replacement = this; }
  ~FakeServices() override { Replacement = nullptr; }

  void SendAnalyticsEvent(std::string_view name, const Tovra::AnalyticsParameters& parameters) override {
    Calls.emplace_back(name);
    LastParameters = parameters;
  }
  void HandOverPendingSync() override {
    Calls.emplace_back("sync");
    if (FailsToSync) throw std::runtime_error("no sync");
  }
  void SaveAfterBoot() override { Calls.emplace_back("save"); }
  void Save() override { Calls.emplace_back("local save"); }
  void UnloadUnusedAssets() override { Calls.emplace_back("unload"); }
  void ShowQuitDialog() override { Calls.emplace_back("quit dialog"); }

  bool FailsToSync = false;
  std::vector<std::string> Calls;
  Tovra::AnalyticsParameters LastParameters;
};
