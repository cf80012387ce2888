#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class RoomController;

// Sells the automation of the room above it.
class RoomAutomateButton final : public BaseComponent {
 public:
  double AutomateCost() const;

  void ButtonClicked();

  void Created() override;
  void Enabled() override { _isStale = true; }
  void Started() override { Refresh(); }
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  void Buy();
  void Refresh();

  Engine::Ref<UILabel> _costLabel;
  Engine::Ref<Engine::SceneObject> _canAffordRoot;
  Engine::Ref<Engine::SceneObject> _cannotAffordRoot;

  Engine::Ref<RoomController> _room;
  bool _isStale = true;
};

}  // namespace Tovra
