#pragma once

#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"

namespace Tovra {

class RoomManagerController;

// Counts down the boost of the manager in the panel above it, and starts it again once that one is ready.
class ManagerBoostButton final : public FloorControl {
 public:
  // Missing while the room has no manager.
  Engine::Ptr<ManagerLocationState> State() const;

  void Refresh() override;

  void Tapped();

  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  mutable Engine::Ref<RoomManagerController> _panel;
  Engine::Ref<Engine::Label> _timerLabel;
  Engine::Ref<Engine::Image> _progressFilledImage;
  Engine::Ref<Engine::SceneObject> _activateBoostButton, _showIfBoostActive;
  double _shownSeconds = -1;
};

}  // namespace Tovra
