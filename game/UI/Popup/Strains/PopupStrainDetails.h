#pragma once

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ButtonColor;
class ChangeRow;
class PopupStrainDetailsCountryList;
class PopupStrainDetailsLocationsWithSeedsList;
class StrainInfoComponent;

// What one strain is worth now and at its next level, where it grows, and the button that upgrades it. Its
// request has the strain's Key. Where cards can't be raised, PopupStrainInfo opens in its place.
class PopupStrainDetails final : public BasePopup<PopupStrainDetails> {
 public:
  static void ShowFor(Engine::Ptr<StrainSetting> strain);
  void Open(const ScreenRequest& request) override;
  void Refresh();

  void UpgradeClicked();
  void FetchSeed();

  void OnBeforeShow() override;
  void OnHide() override;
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
  Label _titleLabel, _rarityLabel, _nextLevelStatLabel, _durationLabel, _statsInUseLabel, _seedsLeftLabel;
  Label _upgradeBudCost;
  Engine::Ref<ChangeRow> _profitRow, _seedRow;
  Engine::Ref<Engine::Image> _rarityPlate;
  Engine::Ref<ButtonColor> _upgradeColor;
  Engine::Ref<Engine::SceneObject> _upgradeGlow, _productionRoot, _plantedSeedsRoot, _noPlantedSeedsRoot,
      _seedsLeftRoot, _fetchButton;
  Engine::Ref<PopupStrainDetailsCountryList> _productionRows;
  Engine::Ref<PopupStrainDetailsLocationsWithSeedsList> _plantedSeedsList;
};

}  // namespace Tovra
