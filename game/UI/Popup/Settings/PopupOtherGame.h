#pragma once

#include <filesystem>
#include <vector>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class GameSaveInfoUI;

// Shows the game that goes on here beside the player's others, one at a time, and lets him choose.
class PopupOtherGame final : public BasePopup<PopupOtherGame> {
 public:
  void OnKeepClicked();
  void OnTakeClicked();
  void OnNextClicked();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void ShowFirst();

  Engine::Ref<GameSaveInfoUI> _presentInfo, _otherInfo;
  Engine::Ref<Engine::Label> _whereLabel;
  Engine::Ref<Engine::SceneObject> _nextButton;
  // The first is shown.
  std::vector<std::filesystem::path> _others;
};

}  // namespace Tovra
