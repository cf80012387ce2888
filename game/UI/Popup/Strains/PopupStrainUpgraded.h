#pragma once

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class UpgradeReveal;

// Celebrates the level that a strain has just reached. Its request has the strain's Key.
class PopupStrainUpgraded final : public BasePopup<PopupStrainUpgraded> {
 public:
  void ShowForStrain(const Engine::Ptr<StrainSetting>& strain);
  void Open(const ScreenRequest& request) override;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<UpgradeReveal> _reveal;
  Engine::Ref<Engine::Image> _strain, _pot;
  Engine::Ref<Engine::Label> _upgradedSeedCount, _upgradedBudValue;
};

}  // namespace Tovra
