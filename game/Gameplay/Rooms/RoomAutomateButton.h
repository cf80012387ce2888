#pragma once

#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"

namespace Tovra {

class ButtonColor;
class RoomController;

// Sells the automation of the room above it.
class RoomAutomateButton final : public FloorControl {
 public:
  double AutomateCost() const;

  void Refresh() override;
  void ButtonClicked();

  void Created() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _costLabel;
  Engine::Ref<ButtonColor> _buttonColor;

  Engine::Ref<RoomController> _room;
};

}  // namespace Tovra
