#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The card that a milestone pays, as it is shown before and during its flight.
class MilestoneLootCardDropDoober final : public BaseComponent {
 public:
  void ShowStrain(const StrainSetting& strain, int quantity);
  void ShowManager(const ManagerSetting& manager, int quantity);

  void Fields(Engine::FieldList& f);

  // For how long it can be read before it sets out.
  float MoveDelayTime = 1;

 private:
  Engine::Ref<UILabel> _quantityLabel;
  Engine::Ref<Engine::Image> _frame;
  Engine::Ref<Engine::Image> _plantImage;
  Engine::Ref<Engine::Image> _potImage;
  Engine::Ref<Engine::Image> _managerHeadIcon;
};

}  // namespace Tovra
