#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Tells the player one thing.
class PopupGenericAlert final : public BasePopup<PopupGenericAlert> {
 public:
  using Popup::Show;
  void Show(std::string_view text);
  // Reads Text.
  void Open(const ScreenRequest& request) override { Show(request.Text); }

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _text;
};

}  // namespace Tovra
