#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// A moment on the road, to the place that the request's text names or back from it. Whoever shows it hides
// it.
class PopupPinataTravel final : public BasePopup<PopupPinataTravel> {
 public:
  void Open(const ScreenRequest& request) override;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _text;
};

}  // namespace Tovra
