#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ApiResponse;
class GameSaveInfoUI;
class TransformToggle;

// Shows the game that the server keeps beside the one on this device, and offers to load it.
class PopupCloudSave final : public BasePopup<PopupCloudSave> {
 public:
  void OnShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void OnKeepClicked();
  void OnFindSaveResponse(const ApiResponse& reply);

  Engine::Ref<TransformToggle> _states;
  Engine::Ref<GameSaveInfoUI> _cloudSaveInfo, _localSaveInfo;
  Engine::Ref<Engine::Label> _noCloudSaveText, _warning;
};

}  // namespace Tovra
