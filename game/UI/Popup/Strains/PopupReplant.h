#pragma once

#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class PlotComponent;
class StrainInfoComponent;

// Gives a planted table another strain, for free. Whoever opens it comes to the picker at once, and what he
// picks there is planted; shown by itself, it compares the two strains first. Its request has the PlotIndex.
class PopupReplant final : public BasePopup<PopupReplant> {
 public:
  void Open(const ScreenRequest& request) override;
  void ShowForPlot(PlotComponent& plot);

  void OnChooseStrainButtonClicked();
  void OnTokinPurchaseClicked();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<PlotComponent> SelectedPlot;
  // None until it is chosen.
  Engine::Ptr<StrainSetting> ReplacementStrainSetting;

 private:
  void Refresh();
  void ShowStrain(const Engine::Ptr<StrainSetting>& strain, StrainInfoComponent& card,
                  Engine::Label& profit) const;

  Engine::Ref<Engine::Label> _titleLabel, _tokinCostLabel, _currentStrainProductionLabel,
      _replacementStrainProductionLabel;
  Engine::Ref<StrainInfoComponent> _plantedStrainInfo, _replacementStrainInfo;
  std::vector<Engine::Ref<Engine::SceneObject>> _showWhenStrainSelected, _hideWhenStrainSelected;
};

}  // namespace Tovra
