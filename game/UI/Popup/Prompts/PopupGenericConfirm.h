#pragma once

#include <functional>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Asks the player whether to go ahead.
class PopupGenericConfirm final : public BasePopup<PopupGenericConfirm> {
 public:
  // Reads Title, Text and the key of the strain or manager in question, if any. OnChosen is called once, with
  // no key, and only for a yes.
  void Open(const ScreenRequest& request) override;

  void Confirm();

  void OnHide() override { _onConfirmed = nullptr; }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _title, _text;
  Engine::Ref<Engine::Image> _picture;
  std::function<void(std::string_view)> _onConfirmed;
};

}  // namespace Tovra
