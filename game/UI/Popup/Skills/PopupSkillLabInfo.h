#pragma once

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class TransformToggle;

// Explains the research lab. Its request has the name of a section or a locked skill as Key; without one it
// tells how points are earned.
class PopupSkillLabInfo final : public BasePopup<PopupSkillLabInfo> {
 public:
  void Open(const ScreenRequest& request) override;
  // "Earn-Root", "Unlock-Root" or "Locked-Skill".
  void ShowLabInfo(std::string_view section);
  void ShowLabInfoSkill(const SkillTreeSetting& skill);

  void OnViewSkillsButton();

  void Fields(Engine::FieldList& f);

 private:
  // Empty for a skill that asks for nothing.
  static std::string RequirementsOf(const SkillTreeSetting& skill);

  Engine::Ref<TransformToggle> _infoToggle;
  Engine::Ref<Engine::Image> _unlockedIcon;
  Engine::Ref<Engine::Label> _titleLabel, _description, _requiredDescription;
  Engine::Ref<Engine::SceneObject> _characterAppearRoot;
};

}  // namespace Tovra
