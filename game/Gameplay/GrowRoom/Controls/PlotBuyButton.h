#pragma once

#include "game/Gameplay/GrowRoom/Controls/PlotButton.h"
#include "game/Setting/Forward.h"

namespace Tovra {

class ButtonColor;

// The number in the request for the screen "PopupTableRequiresStrain".
enum class ETableRequireStrainReason { Level, Seeds };

// Sells an empty table, with the strain that it asks for or the one that the player picks.
class PlotBuyButton final : public PlotButton {
 public:
  bool RequiresSpecificStrain() const;
  // Missing while the player has no record of it.
  Engine::Ptr<StrainState> RequiredStrainState() const;

  void Refresh() override;
  // Offers gems for the cash that has gone since the click.
  void AssignSelectedStrain(const Engine::Ptr<StrainSetting>& strain);

  void ButtonClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void ForgetTexts() override { _hasTexts = false; }
  void ShowTexts();
  void TryToBuy();
  void PickStrain();
  void ExplainRequirement(ETableRequireStrainReason reason);

  Engine::Ref<ButtonColor> _buttonColor;
  Engine::Ref<Engine::Label> _titleLabel, _costLabel, _requiredStrainLevelLabel;
  Engine::Ref<Engine::SceneObject> _notification, _requiredStrainRoot, _requiredStrainLevelRoot;
  Engine::Ref<Engine::Image> _requiredStrainIcon;
  bool _hasTexts = false;
};

}  // namespace Tovra
