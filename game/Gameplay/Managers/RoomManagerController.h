#pragma once

#include <vector>

#include "game/Economy/Purchases/ManagerHiring.h"
#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"
#include "game/Setting/ManagerRoles.h"

namespace Engine {
class ParticleSystem;
}

namespace Tovra {

class PlotGroupComponent;
class TransformToggle;

// The panel that shows who manages a room, or invites the player to put somebody to work there. That of a
// grow room stands below its row.
class RoomManagerController final : public FloorControl {
 public:
  // Missing while nobody is placed there. A row that asks for one particular manager has that one.
  Engine::Ptr<ManagerLocationState> GetAssignedManager() const;
  ManagerHiring::Post Post() const;
  bool DetermineShowManagerBtn() const;
  bool ShowHireManager() const;
  // Some manager for this kind of room has never worked.
  bool ShowBadge() const;

  void Refresh() override;

  void OnClicked();

  void Started() override;
  // After the boost cycle, whose listeners must still find the row's manager.
  void Step() override;
  void Fields(Engine::FieldList& f);

  ManagerRoles Room = ManagerRoles::GrowRoom;

 private:
  void ForgetTexts() override;
  bool IsWorking() const;
  void LinkManager();
  void ShowManager(const ManagerLocationState& manager);

  Engine::Ref<Engine::SceneObject> _managerButtonRoot, _managerAssignedRoot, _managerNotAssignedRoot;
  Engine::Ref<Engine::SceneObject> _hireManagerRoot, _badgeRoot, _shineRoot, _legendaryBoostActive;
  Engine::Ref<Engine::Image> _boostIcon, _managerIcon;
  Engine::Ref<TransformToggle> _assignedManagerRarityToggle;
  Engine::Ref<Engine::ParticleSystem> _particleFloor;

  Engine::Ref<PlotGroupComponent> _plotGroup;
  Engine::Ptr<PlotGroupState> _row;
  bool _rowHasOwnManager = false;
  Engine::Ptr<ManagerLocationState> _shownManager;
};

}  // namespace Tovra
