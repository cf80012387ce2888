#pragma once

#include <vector>

#include "game/Economy/RateWatch.h"
#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class PopupStrainDetailsCountryList;
class PopupStrainDetailsLocationsWithSeedsList;
class StrainInfoComponent;
class TooltipComponent;

// What one strain is worth now and at its next level, where it grows, and the button that upgrades it. Its
// request has the strain's Key.
class PopupStrainDetails final : public BasePopup<PopupStrainDetails> {
 public:
  static void ShowFor(Engine::Ptr<StrainSetting> strain);
  void Open(const ScreenRequest& request) override;
  void Refresh();

  void UpgradeClicked();
  void InfoTooltipClicked(int index);

  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<StrainSetting> strainSetting;
  Engine::Ref<Engine::SceneObject> UpgradeButton;
  // Lasts for one showing.
  bool ShowStrainsOnClose = false;

 private:
  using Label = Engine::Ref<Engine::Label>;

  void RefreshLevels(const StrainState& strain);
  void RefreshPrice(const StrainState& strain);
  void RefreshPlaces(const Engine::Ptr<StrainState>& strain);

  Engine::Ref<StrainInfoComponent> _strainUI;
  Label _titleLabel, _rarityLabel, _nextLevelStatLabel, _durationLabel, _statsInUseLabel;
  Label _currentLevelProfitLabel, _nextLevelProfitLabel, _currentLevelSeedLabel, _nextLevelSeedLabel;
  Label _upgradeBudCost, _growBonusTooltipLabel;
  Engine::Ref<Engine::Image> _rarityPlate;
  Engine::Ref<Engine::SceneObject> _upgradeGlow, _productionRoot, _plantedSeedsRoot, _noPlantedSeedsRoot;
  Engine::Ref<PopupStrainDetailsCountryList> _productionRows;
  Engine::Ref<PopupStrainDetailsLocationsWithSeedsList> _plantedSeedsList;
  std::vector<Engine::Ref<TooltipComponent>> _infoTooltips;
  RateWatch _rates;
  int _shownTokins = 0;
  bool _isStale = false;
};

}  // namespace Tovra
