#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TransformToggle;

// Asks how the player likes the game, and leads on to a review or to support.
class PopupRateUs final : public BasePopup<PopupRateUs> {
 public:
  void OnYesClicked();
  void OnNoClicked() { Answer("Support"); }
  void OnReviewClicked();
  void OnSupportClicked();
  void CloseRateUsPopup();

  void OnShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void Answer(std::string_view nextPage);

  Engine::Ref<TransformToggle> _pages;
  Engine::Ref<Engine::SceneObject> _supportButton;
};

}  // namespace Tovra
