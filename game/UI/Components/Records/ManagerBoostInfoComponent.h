#pragma once

#include "engine/Forward.h"
#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// One of a manager's two boosts as a line of a card. It hides itself for a boost that the manager lacks.
class ManagerBoostInfoComponent final : public BaseComponent {
 public:
  void Refresh();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<ManagerSetting> managerSetting;
  // 1 or 2.
  int BoostNumber = 1;
  Engine::Ref<Engine::Image> BoostIcon;
  Engine::Ref<Engine::Label> DescriptionLabel;
};

}  // namespace Tovra
