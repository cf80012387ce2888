#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// A moment on the road, to the backyard or to the location that the request's key is. Its text names the
// place. Whoever shows it hides it.
class PopupPinataTravel final : public BasePopup<PopupPinataTravel> {
 public:
  void Open(const ScreenRequest& request) override;

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _text;
  Engine::Ref<Engine::SceneObject> _backyard;
  Engine::Ref<Engine::Image> _home;
};

}  // namespace Tovra
