#pragma once

#include "engine/Math/Color.h"
#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class SkillTreeNode;
class TransformToggle;

// What one skill does now and at its next level, and the button that researches it. Its request has the
// skill's Key.
class PopupSkillDetails final : public BasePopup<PopupSkillDetails> {
 public:
  void Open(const ScreenRequest& request) override;
  void ShowSkillDetails(Engine::Ptr<SkillTreeSetting> skill);
  void Refresh();

  void PurchaseClicked();
  void HideBuySkillPoints();
  void OnConfirmBuySkillPoints();
  // 0 at the top level.
  int GetSkillPointsMissingForLevelUp() const;

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<SkillTreeSetting> SkillSetting;
  // Of values inside texts.
  Engine::Color SkillValueColor{0, 1, 0, 1};

 private:
  using Label = Engine::Ref<Engine::Label>;

  const Engine::Ptr<SkillState>& FindSkillState() const;
  bool CanPurchase() const;
  void ShowBuySkillPoints(int missing);

  Label _bannerTitle, _skillDescription, _skillEffectDescription, _nextLevelDescription, _upgradeCost;
  Engine::Ref<SkillTreeNode> _node;
  Engine::Ref<TransformToggle> _buttonImage;
  Engine::Ref<Engine::SceneObject> _nextLevelRoot, _shineRoot, _buyRoot;
  Label _buyTitle, _buyDescription, _buyGemCost;
};

}  // namespace Tovra
