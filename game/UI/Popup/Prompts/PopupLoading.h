#pragma once

#include <functional>
#include <string_view>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Covers the game while a feature waits for the server. Where the request wants to hear of his choice, the
// player can give up once that takes long.
class PopupLoading final : public BasePopup<PopupLoading> {
 public:
  void Open(const ScreenRequest& request) override;
  void GiveUp();

  void Fields(Engine::FieldList& f);

 private:
  std::function<void(std::string_view key)> _onGivenUp;
  Engine::Ref<Engine::SceneObject> _cancelButton;
};

}  // namespace Tovra
