#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {

struct Prospect;

// What the whole business gains from the levels on offer. Where that is nothing, it names the room that holds
// the business back, and leads there.
class BusinessLine final : public BaseComponent {
 public:
  void Show(const Prospect& prospect, bool canGain);
  // Draws the eye to what it says.
  void Stress();
  void GoToSlowest();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _gainRoot, _heldUpRoot;
  Engine::Ref<Engine::Label> _gainLabel, _heldUpLabel;
  Engine::Ref<Engine::Image> _roomIcon;
  ManagerRoles _slowest = ManagerRoles::None;
};

}  // namespace Tovra
