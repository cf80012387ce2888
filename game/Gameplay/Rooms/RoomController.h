#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Setting/ManagerRoles.h"

namespace Engine {
class BoxCollider;
class ViewCulling;
}  // namespace Engine

namespace Tovra {

class LocationSkin;
class RoomAutomateButton;
class RoomUpgradeButton;
class RoomWorker;
struct RoomState;

// What the processing room and the dispensary have in common on the floor: a stock, a worker, art from the
// location's skin, two buttons, and a cover that is lifted once.
class RoomController : public BaseComponent {
 public:
  virtual ManagerRoles Role() const = 0;
  // Of the current location.
  virtual RoomState& roomState() const = 0;
  bool IsInView() const;
  // None before the first skin has arrived.
  Engine::Ref<RoomWorker> Worker() const { return _worker; }

  // Brings the room's objects in line with its state.
  virtual void Refresh();
  void RefreshSkin();
  void OnOpenPressed();

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<UILabel> BalanceLabel;
  Engine::Ref<RoomUpgradeButton> UpgradeButton;
  Engine::Ref<RoomAutomateButton> AutomateButton;
  // Holds the manager's panel.
  Engine::Ref<Engine::SceneObject> Manager;
  Engine::Ref<Engine::BoxCollider> ManagerWalkArea;
  Engine::Ref<Engine::SceneObject> RestockDooberTarget;
  Engine::Ref<Engine::SceneObject> RoomArtContainer;
  Engine::Ref<Engine::SceneObject> LockedRoomRoot;
  Engine::Ref<Engine::SceneObject> OpenRoomAnimationPrefab;
  Engine::Ref<Engine::SceneObject> HandPointUpgrade;

 protected:
  // For the step: the stock's label, the manager's panel and the way to lift the cover.
  void FollowState();
  // Without a template the worker stays, and the art goes.
  void ReplaceWorker(Engine::Ref<Engine::SceneObject> worker);
  void ReplaceArt(Engine::Ref<Engine::SceneObject> art);

  // The loads that a manager's boost brings when it begins; 0 for any other manager.
  float RestockEffect(const ManagerLocationState& manager) const;
  static int RestockIconCount(float effect);

  virtual void ApplySkin(const LocationSkin& skin) = 0;
  virtual bool CanBeOpened() const = 0;

 private:
  void RefreshWorker();

  Engine::Ref<Engine::SceneObject> _workerPlace;
  Engine::Ref<RoomWorker> _worker;
  Engine::Ref<Engine::SceneObject> _roomArt;
  Engine::Ref<Engine::SceneObject> _openButton;
  Engine::Ref<Engine::ViewCulling> _culling;
  double _balanceLastUpdate = -1;
};

}  // namespace Tovra
