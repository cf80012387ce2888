#pragma once

#include <string>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ManagerPortrait;
class UpgradeReveal;

// Celebrates the level that a manager has just reached.
class PopupManagerUpgrade final : public BasePopup<PopupManagerUpgrade> {
 public:
  // Names, each followed by its new value. There is room for the first two.
  void ShowForManager(const Engine::Ptr<ManagerSetting>& manager,
                      const std::vector<std::string>& updatedValues);
  // Without an upgrade there is nothing to show.
  void Open(const ScreenRequest&) override {}

  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  float ThumbUpDelay = 1.8f;

 private:
  Engine::Ref<UpgradeReveal> _reveal;
  Engine::Ref<ManagerPortrait> _characterRoot;
  std::vector<Engine::Ref<Engine::SceneObject>> _valuePlates;
  // Two for each plate.
  std::vector<Engine::Ref<Engine::Label>> _valueLabels;
  bool _hasCelebrated = false;
};

}  // namespace Tovra
