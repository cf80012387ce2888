#pragma once

#include <vector>

#include "game/UI/Popup/Details/UpgradeScreen.h"

namespace Tovra {

class MilestoneDooberTokin;

// Sells the levels of a planted table, and leads to replanting it.
class PopupTableDetails final : public UpgradeScreen {
 public:
  // Reads PlotIndex.
  void Open(const ScreenRequest& request) override;
  // An empty table has no details.
  void ShowTableDetails(PlotComponent& plot);

  void ShowReplant();

  void Fields(Engine::FieldList& f);

  // Where the icons of rewards start.
  Engine::Ref<Engine::SceneObject> DooberSpawn;

 private:
  ManagerRoles Role() const override { return ManagerRoles::GrowRoom; }
  Standing standing() const override;
  int LevelsOfMax() const override;
  double PriceOf(int levels) const override;
  float ProgressAt(int level) const override;
  Prospect ProspectOf(int levels) const override;
  bool Buy(int levels) override;
  void ShowStats(int levels) override;
  void RefreshCanAfford() override;
  void ShowStrain();
  void ShowReward();

  Engine::Ref<Engine::Label> _bannerTitle, _basePPS, _strainValue, _totalPPS;
  Engine::Ref<Engine::Image> _milestoneUpgradeImage, _strainBud;
  std::vector<Engine::Ref<Engine::Image>> _strainPots, _strainPlants;
  Engine::Ref<MilestoneDooberTokin> _dooberTokin;
  Engine::Ref<Engine::SceneObject> _dooberRoot, _replantButtonRoot;

  double _milestonePrice = 0;
  Engine::Ptr<PlotState> _targetPlot;
  Engine::Ref<PlotComponent> _targetPlotComponent;
};

}  // namespace Tovra
