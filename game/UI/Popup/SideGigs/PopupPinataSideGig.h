#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class PinataStage;

class PopupPinataSideGig final : public BasePopup<PopupPinataSideGig> {
 public:
  PinataStage& Stage() const { return *_stage; }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<PinataStage> _stage;
};

}  // namespace Tovra
