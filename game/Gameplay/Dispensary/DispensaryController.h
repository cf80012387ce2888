#pragma once

#include "game/Gameplay/Rooms/Cadence.h"
#include "game/Gameplay/Rooms/RoomController.h"

namespace Tovra {

class CustomerQueue;
class DispensaryBinController;
class GoldenChickenDispensaryController;
class Jolt;

// The shop in which customers turn the stock of bottles into cash.
class DispensaryController final : public RoomController {
 public:
  static constexpr int MostCustomers = 31;

  ManagerRoles Role() const override { return ManagerRoles::Dispensary; }
  RoomState& roomState() const override;

  void Refresh() override;
  // The figure buys for a party of that many. The first form lets it in only where the room's rules do.
  void CheckToSpawnCustomer(double party = 1);
  void SpawnCustomer(double party = 1);
  void ShowOutOfInventory();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<CustomerQueue> Queue;
  Engine::Ref<Engine::SceneObject> HandPointCounter;
  Engine::Ref<GoldenChickenDispensaryController> GoldenChicken;

 private:
  void ApplySkin(const LocationSkin& skin) override;
  bool CanBeOpened() const override;

  Engine::Ptr<LootDropData> TakeVipLoot() const;
  void AwardLootDrops();
  void Restock(const Engine::Ptr<ManagerLocationState>& manager);

  Engine::Ref<Engine::SceneObject> _outOfInventoryRoot;
  Engine::Ref<Jolt> _conveyorBin;
  Engine::Ref<DispensaryBinController> _bins;
  // Serves where a golden chicken is at home.
  Engine::Ref<Engine::SceneObject> _goldenWorker;

  Cadence _arrivals;
  double _secondsSoldOut = 0;
};

}  // namespace Tovra
