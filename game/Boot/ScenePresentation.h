/*
 * Puts four interfaces on one scene object: a general one, and narrower ones for the floor,
 * rewards and travel that are reached through it. Callers can so depend on the part they need,
 * while one object answers for all of them. It keeps hardly any state, just a camera reference,
 * and looks up the rest when called.
 */
#pragma once

#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardPresentation.h"
#include "game/Core/Singleton.h"
#include "game/Core/TravelPresentation.h"

namespace Tovra {

class DraggableCamera;

// Answers the rules with the floor, the HUD and the screens of the game scene, for as long as that stands.
class ScenePresentation final : public Singleton<ScenePresentation>,
                                public Presentation,
                                public FloorPresentation,
                                public RewardPresentation,
                                public TravelPresentation {
 public:
  // These three hand out this same object, so a reference kept from them is good only while the
  // scene object lives.
  FloorPresentation& Floor() override { return *this; }
  RewardPresentation& Rewards() override { return *this; }
  TravelPresentation& Travel() override { return *this; }

  // To be asked first, since ShowMustBeOnline makes no check of its own.
  bool CanShowMustBeOnline() const override;
  void ShowMustBeOnline() override;
  bool IsCountryMapShowing() const override;
  bool IsPowerStationShowing(std::string_view stationId) const override;
  void ResetCamera() override;
  void RefreshPlot(int index, bool workersChanged) override;
  void SettleGoods() override;
  bool IsActionMarkerInCooldown() const override;
  void PlayMusic() override;
  void PlaySound(std::string_view name) override;
  void RefreshTopConveyorSpeed() override;
  void ShowBoostToast(const BoostToast& toast) override;
  void HideAllPopups() override;
  void HideCountryMap() override;
  void ShowMessage(std::string_view text) override;
  bool ShowScreen(std::string_view name, std::string_view key, std::string_view source) override;
  bool HasScreen(std::string_view name) const override;
  bool ShowAlert(std::string_view title, std::string_view text) override;
  void DropCash(int count) override;
  void FlyReward(const RewardFlight& flight) override;
  void TellOfEventGoal(const EventRewardSetting& reward) override;
  bool ShowRewards(const RewardsSource& source, const std::function<void()>& onHide) override;
  void IntroduceLocation(std::string_view locationId) override;
  void CelebrateRenovation(std::string_view locationId, bool keptLayout) override;
  bool IsScreenInTheWay(std::string_view exceptFor) const override;
  Leave MayGivePendingReward() const override;
  Leave MayShowIdleIncome() const override;
  void ShowIdleIncome(const Timestep& timeAway) override;
  // This and the next four methods work on one screen. While it shows, IsScreenInTheWay is true
  // and both May queries answer Later.
  void ShowTravelScreen(std::string_view locationId, std::string_view name, bool isRenovation) override;
  bool IsTravelScreenFadingIn() const override;
  void SetTravelProgress(float progress) override;
  void HideTravelScreen() override;
  bool IsTravelScreenShowing() const override;

  void Created() override;
  void Fields(Engine::FieldList& f);

 private:
  // Filled through Fields.
  Engine::Ref<DraggableCamera> _camera;
};

}  // namespace Tovra
