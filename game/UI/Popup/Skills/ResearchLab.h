#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class SkillTreeBoard;

// All that stands on a screen with a skill tree, of whichever tree applies where the player stands.
class ResearchLab final : public BaseComponent {
 public:
  // What happens on the board is played for as long as the showing lasts.
  void Begin(const Engine::Mortal& showing);
  void Refresh();

  void ShowInfoPopup();
  void ShowResetConfirm();
  void HideResetConfirm();
  void OnResetConfirm();

  void Fields(Engine::FieldList& f);

  Engine::Ref<SkillTreeBoard> Board;

 private:
  Engine::Ref<Engine::SceneObject> _resetButtonRoot, _resetConfirmRoot;
  Engine::Ref<Engine::Label> _resetDescriptionLabel, _resetGemCost;
};

}  // namespace Tovra
