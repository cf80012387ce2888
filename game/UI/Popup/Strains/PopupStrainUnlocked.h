#pragma once

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class StrainInfoComponent;

// The bare card of a strain that has just been found. Its request has the strain's Key.
class PopupStrainUnlocked final : public BasePopup<PopupStrainUnlocked> {
 public:
  static void ShowFor(Engine::Ptr<StrainSetting> strain);
  void Open(const ScreenRequest& request) override;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<StrainInfoComponent> _strainUI;
};

}  // namespace Tovra
