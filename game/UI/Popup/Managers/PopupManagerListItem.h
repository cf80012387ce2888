#pragma once

#include <cstdint>

#include "engine/Forward.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class Button;
}

namespace Tovra {

class ManagerInfoComponent;
class TransformToggle;

// One manager's card on the hiring screen, with the one button that the manager's state calls for.
class PopupManagerListItem final : public BaseComponent {
 public:
  void Refresh();

  void Assign();
  void Purchase();
  void SkipCooldown();
  void SeeManagerPopup();
  void ShowStoreManagerCrates();

  // Catches up with time and cash.
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<ManagerLocationState> Manager;

 private:
  enum class State { Purchase, Locked, Active, ReUse, Inactive, Cooldown };

  State CurrentState() const;
  int RoomNumber() const;
  void ShowFace();
  void ShowState(State state);
  void ShowGain();

  Engine::Ref<ManagerInfoComponent> _managerInfo;
  Engine::Ref<Engine::Button> _frameButton;
  Engine::Ref<TransformToggle> _activeInactiveToggle;
  Engine::Ref<Engine::Label> _managerCostLabel, _cooldownSkipCost, _managerAssignedRoomLabel;
  Engine::Ref<Engine::SceneObject> _managerAssignedRoomRoot, _managerLockedIcon, _newlyUnlockedRoot;
  Engine::Ref<Engine::SceneObject> _worksHereRoot, _moveRoot;
  Engine::Ref<Engine::SceneObject> _canAffordManagerPurchase, _cannotAffordManagerPurchase;
  Engine::Ref<Engine::SceneObject> _gainRoot, _heldUpRoot;
  Engine::Ref<Engine::Label> _gainLabel;
  Engine::Ref<Engine::Image> _slowRoomIcon;
  State _shownState = State::Locked;
  int _shownRoom = 0;
  double _cashPrice = 0;
  double _shownSeconds = -1;
  // From which the gain was derived.
  std::uint64_t _shownRates = 0;
};

}  // namespace Tovra
