#pragma once

#include <string>
#include <vector>

#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardFlight.h"
#include "game/Core/RewardPresentation.h"
#include "game/Core/TravelPresentation.h"
#include "game/Managers/Time/Timestep.h"
#include "game/State/Cards/BoostToast.h"

// Takes the place of the floor and the screens while it lives, and notes what the player would see.
struct FakeScreens final : Tovra::Presentation,
                           Tovra::FloorPresentation,
                           Tovra::RewardPresentation,
                           Tovra::TravelPresentation {
  FakeScreens() { Replacement = this; }
  ~FakeScreens() override { Replacement = nullptr; }

  Tovra::FloorPresentation& Floor() override { return *this; }
  Tovra::RewardPresentation& Rewards() override { return *this; }
  Tovra::TravelPresentation& Travel() override { return *this; }

  void SettleGoods() override { Seen.emplace_back("goods settled"); }
  void ShowBoostToast(const Tovra::BoostToast& toast) override { Toasts.push_back(toast); }
  void HideCountryMap() override { Seen.emplace_back("map hidden"); }
  void ShowMessage(std::string_view text) override { Seen.emplace_back(text); }
  bool ShowScreen(std::string_view name, std::string_view key, std::string_view) override {
    Opened.push_back(std::string(name).append(" ").append(key));
    return HasScreens;
  }
  void FlyReward(const Tovra::RewardFlight& flight) override { Flown.emplace_back(flight.Id); }
  void DropCash(int count) override { Seen.push_back(std::to_string(count) + " notes"); }
  void CelebrateRenovation(std::string_view locationId, bool keptLayout) override {
    Seen.push_back(std::string(keptLayout ? "kept " : "renovated ").append(locationId));
  }
  Leave MayGivePendingReward() const override { return RewardLeave; }
  Leave MayShowIdleIncome() const override { return IncomeLeave; }
  void ShowIdleIncome(const Tovra::Timestep& timeAway) override {
    Seen.push_back("idle income " + std::to_string(static_cast<int>(timeAway.Income)));
  }
  void ShowTravelScreen(std::string_view, std::string_view name, bool) override { TravelScreen = name; }
  bool IsTravelScreenFadingIn() const override { return IsFading; }
  void SetTravelProgress(float progress) override { TravelProgress = progress; }
  void HideTravelScreen() override { TravelScreen.clear(); }

  Leave RewardLeave = Leave::Now;
  Leave IncomeLeave = Leave::Now;
  bool IsFading = false;
  // The name on it; empty while it is hidden.
  std::string TravelScreen;
  float TravelProgress = 0;
  std::vector<std::string> Seen;
  // The screens that the rules have asked for, with what they are about.
  std::vector<std::string> Opened;
  bool HasScreens = false;
  // Rewards on their way to where they are kept, by their ids.
  std::vector<std::string> Flown;
  std::vector<Tovra::BoostToast> Toasts;
};
