#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/Core/Event.h"
#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"
#include "game/Core/RateWatch.h"
#include "game/Economy/PlotProductionInfo.h"
#include "game/Gameplay/UnwatchedPace.h"
#include "game/Setting/Forward.h"

namespace Engine {
class ViewCulling;
}

namespace Tovra {

class AmountLabel;
class ConveyorBud;
class PlantComponent;
class PlotBasketTouchController;
class PlotGroupComponent;
class PlotTouchController;
class TableBasket;
class TableConveyor;
class TableLook;
class WorkerController;

// One table with its plants, workers, belt and basket. It follows its record by itself.
class PlotComponent final : public BaseComponent {
 public:
  static constexpr int MostPlants = 4;
  // Beyond this many, each does the work of several.
  static constexpr int MostWorkers = 24;

  Engine::Ptr<GrowLocationState> locationState() const override;
  // Creates the record where it is missing.
  const Engine::Ptr<PlotState>& plotState() const;
  const Engine::Ptr<PlotSetting>& plotSetting() const;
  const std::string& PlotKey() const;
  // None for an empty table.
  Engine::Ptr<StrainSetting> strainSetting() const;
  Engine::Ptr<PlotGroupState> PlotGroup() const;
  Engine::Ref<PlotGroupComponent> plotGroupComponent() const;
  Engine::Ref<PlotComponent> GetRightAdjacentPlot() const;
  bool IsAssigned() const;
  bool IsAutomated() const;
  bool IsInView() const;
  bool HasAddedPlants() const { return !_plants.empty(); }
  std::span<const Engine::Ref<PlantComponent>> Plants() const { return _plants; }
  Engine::Vector2 PlantPosition(int index) const;
  // Without those who are leaving.
  std::span<const Engine::Ref<WorkerController>> ActiveWorkers() const { return _workers; }
  int ExpectedWorkerCount() const;
  // As of the last refresh or step, and free to ask for.
  const PlotProductionInfo& Production() const { return _production; }
  const Engine::Sprite* BudSprite() const { return _budSprite; }
  double TimeSinceTapped() const;

  void Refresh();
  void RefreshSkin();
  void SetTableUIByPlotMilestone() { RefreshSkin(); }
  // Pays for the table. False, and nothing changes, when it is planted already or the cash is short.
  bool AssignStrain(const StrainSetting& strain);
  // False for an empty table.
  bool ReplantStrain(const StrainSetting& strain);
  // Back to an empty table, as it was before the first plant. What it has made is lost.
  void ClearPlot();
  // Plants and trims under way stay, and what the milestone adds joins them.
  void ApplyMilestoneVisuals();
  // At once; the next step hires new ones.
  void RemoveWorkers();

  void BudTrimmedFromPlant(const PlantComponent& plant, double value);
  void BudTappedFromPlant(const PlantComponent& plant, double value);
  // Empties the basket.
  double TakeProduction();
  // Credits all that is on its way, at once.
  void Settle();

  void Created() override;
  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  std::string PlotGroupId;
  int Index = -1;
  Engine::Ref<Engine::SceneObject> EmptyPlotRoot;
  Engine::Ref<Engine::SceneObject> AssignedPlotRoot;
  Engine::Ref<Engine::SceneObject> PlantsRoot;
  Engine::Ref<Engine::SceneObject> SweeperLoadPoint;
  Engine::Ref<Engine::SceneObject> BuyButtonRoot;
  Engine::Ref<Engine::SceneObject> UpgradeButtonRoot;
  Engine::Ref<Engine::SceneObject> AutomateButtonRoot;
  Engine::Ref<TableBasket> TableFillBasket;
  Engine::Ref<TableConveyor> Conveyor;

  // After every refresh, with the right button's root showing.
  Engine::Event<> OnRefreshed;
  // When it has landed on the belt.
  Engine::Event<ConveyorBud&> OnBudProduced;

 private:
  void ClearForNewStrain();
  void FollowRates();
  bool OffersAutomation() const;
  void ShowButtons();
  void FitPlants();
  void RemoveLastPlant();
  void FitWorkers();

  Engine::Ref<Engine::ViewCulling> _culling;
  Engine::Ref<TableLook> _look;
  Engine::Ref<AmountLabel> _profitLabel;
  Engine::Ref<PlotTouchController> _touch;
  Engine::Ref<PlotBasketTouchController> _basketTouch;
  Engine::Ref<PlantComponent> _plantPreset;
  // For a skin without its own.
  Engine::Ref<Engine::SceneObject> _workerPreset;
  float _plantSpacing = 100;

  mutable Engine::Ref<PlotGroupComponent> _row;
  mutable Engine::Ptr<PlotState> _plotState;
  std::vector<Engine::Ref<PlantComponent>> _plants;
  std::vector<Engine::Ref<WorkerController>> _workers;
  RateWatch _rates;
  UnwatchedPace _pace;
  PlotProductionInfo _production;
  std::string _plantedKey;
  const Engine::Sprite* _budSprite = nullptr;
  float _budScale = 1;
  float _tapPower = 1;
  bool _isAutomated = false;
  bool _isBuilt = false;
};

}  // namespace Tovra
