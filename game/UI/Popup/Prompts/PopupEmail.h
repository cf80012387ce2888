/*
 * Declares the sign-up popup: OkClicked sends the request, OnReply takes the answer and Refuse
 * handles its failures.
 */
#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class TextField;
}

namespace Tovra {

class ApiResponse;
class TransformToggle;

// Signs the player up for the game's news.
class PopupEmail final : public BasePopup<PopupEmail> {
 public:
  void ShowEmail();
  // Nothing in the request is read, so this equals calling ShowEmail.
  void Open(const ScreenRequest&) override { ShowEmail(); }
  void OkClicked();

  void Fields(Engine::FieldList& f);

 private:
  void OnReply(const ApiResponse& reply, const std::string& address);
  void Refuse(std::string_view message, const std::string& error);

  Engine::Ref<Engine::TextField> _emailInput;
  Engine::Ref<TransformToggle> _emailToggle;
};

}  // namespace Tovra
