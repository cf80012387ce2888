#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TransformToggle;

// Explains what a renovation keeps and what it begins anew, and what a VIP may choose.
class PopupPrestigeInfo final : public BasePopup<PopupPrestigeInfo> {
 public:
  void OnVipButtonClicked();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TransformToggle> _vipTransformToggle;
};

}  // namespace Tovra
