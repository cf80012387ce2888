#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Tells the player something under a title.
class PopupMessage final : public BasePopup<PopupMessage> {
 public:
  using Popup::Show;
  // Does nothing while the screen does not exist.
  static void Show(std::string_view title, std::string_view message);
  // Reads Title and Text.
  void Open(const ScreenRequest& request) override { Show(request.Title, request.Text); }

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _titleLabel, _messageLabel;
};

}  // namespace Tovra
