#pragma once

#include <string_view>
#include <vector>

#include "game/Core/RateWatch.h"
#include "game/Gameplay/Rooms/Cadence.h"
#include "game/Gameplay/Rooms/RoomController.h"

namespace Tovra {

class BottledBud;
class BottlingMachineSkinController;
class Jolt;
class PoolManager;
class ProcessingBinController;

// The room whose machine turns the buds in its bin into bottles for the dispensary.
class ProcessingRoomController final : public RoomController {
 public:
  // Rounds that follow each other more closely share a bottle.
  static constexpr float LeastSecondsBetweenBottles = 0.4f;

  ManagerRoles Role() const override { return ManagerRoles::StockRoom; }
  RoomState& roomState() const override;
  double TransportationPerLoad() const;
  float TimeBetweenBottles() const;
  // The worth of the bottles that have not reached the dispensary yet.
  double ValueInFlight() const;
  // None once it has arrived.
  Engine::Ref<BottledBud> MostRecentBottle() const;

  // Makes one bottle. False when the bin holds less than 1.
  bool StartBottler(bool fromTap);
  void Refresh() override;
  void BounceBottler();
  void BounceHopper();
  void ShowEmptyHopper();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<ProcessingBinController> BinController;
  // Where the top belt's loads head, and where they and the sweepers' loads drop into the bin.
  Engine::Ref<Engine::SceneObject> TopConveyorBudTarget;
  Engine::Ref<Engine::SceneObject> TopConveyorBudBinTarget;
  Engine::Ref<Engine::SceneObject> HandPointBottler;

 private:
  void ApplySkin(const LocationSkin& skin) override;
  bool CanBeOpened() const override;

  void BottleAutomatically();
  double TapAmount() const;
  void Bottle(double amount);
  void Launch(double amount, std::string_view concentrate);
  void FinishBottles();
  void RefreshMachineArt();
  void RefreshDesk();
  void Restock(const Engine::Ptr<ManagerLocationState>& manager);

  Engine::Ref<PoolManager> _bottledBudPool;
  Engine::Ref<Jolt> _machineRoot;
  Engine::Ref<Engine::SceneObject> _machineNormal;
  Engine::Ref<Engine::SceneObject> _machineAnimated;
  Engine::Ref<Jolt> _hopper;
  Engine::Ref<BottlingMachineSkinController> _machineSkin;
  Engine::Ref<Engine::SceneObject> _desk;
  Engine::Ref<Engine::SceneObject> _desk4x;

  RateWatch _rates;
  Cadence _cadence;
  // What whole bottles have left over of the loads so far; below 1.
  double _loadFraction = 0;
  // The oldest first. Those that have arrived leave it when the next is made.
  std::vector<Engine::Ref<BottledBud>> _bottles;
};

}  // namespace Tovra
