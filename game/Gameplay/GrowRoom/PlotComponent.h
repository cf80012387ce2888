#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/Core/Event.h"
#include "engine/Math/Color.h"
#include "game/Core/BaseComponent.h"
#include "game/Economy/PlotProductionInfo.h"
#include "game/Economy/RateWatch.h"
#include "game/Setting/Forward.h"

namespace Engine {
class SortingGroup;
class ViewCulling;
}

namespace Tovra {

class ConveyorBud;
class PlantComponent;
class PlotGroupComponent;
class TableBasket;
class TableConveyor;
class WorkerController;

// One table with its plants, workers, belt and basket. It follows its record by itself.
class PlotComponent final : public BaseComponent {
 public:
  static constexpr int MostPlants = 4;

  // Creates the record where it is missing.
  const Engine::Ptr<PlotState>& plotState() const;
  const Engine::Ptr<PlotSetting>& plotSetting() const;
  const std::string& PlotKey() const;
  // None for an empty table.
  Engine::Ptr<StrainSetting> strainSetting() const;
  Engine::Ptr<PlotGroupState> PlotGroup() const;
  Engine::Ref<PlotGroupComponent> plotGroupComponent() const;
  Engine::Ref<PlotComponent> GetLeftAdjacentPlot() const;
  Engine::Ref<PlotComponent> GetRightAdjacentPlot() const;
  bool IsAssigned() const;
  bool IsAutomated() const;
  // Whether the table before it lets it be bought.
  bool isNextPlot() const;
  bool IsInView() const;
  bool HasAddedPlants() const { return !_plants.empty(); }
  std::span<const Engine::Ref<PlantComponent>> Plants() const { return _plants; }
  // Without those who are leaving.
  std::span<const Engine::Ref<WorkerController>> ActiveWorkers() const { return _workers; }
  int ExpectedWorkerCount() const;
  // As of the last refresh or step, and free to ask for.
  const PlotProductionInfo& Production() const { return _production; }
  const Engine::Sprite* BudSprite() const { return _budSprite; }
  float TimeSinceTapped() const;

  void Refresh();
  void RefreshSkin();
  void SetTableUIByPlotMilestone();
  // Pays for the table. False, and nothing changes, when it is planted already or the cash is short.
  bool AssignStrain(const StrainSetting& strain);
  // False for an empty table.
  bool ReplantStrain(const StrainSetting& strain);
  // Plants and trims under way stay, and what the milestone adds joins them.
  void ApplyMilestoneVisuals();
  // At once; the next refresh hires new ones.
  void RemoveWorkers();

  void BudTrimmedFromPlant(const PlantComponent& plant, double value);
  void BudTappedFromPlant(const PlantComponent& plant, double value);
  // Empties the basket.
  double TakeProduction();
  // Credits all that is on its way, at once.
  void Settle();

  void Started() override { RefreshSkin(); }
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
  Engine::Ref<Engine::SpriteRenderer> Table;
  Engine::Ref<TableBasket> TableFillBasket;
  Engine::Ref<TableConveyor> Conveyor;

  // After every refresh, with the right button's root showing.
  Engine::Event<> OnRefreshed;
  // When it has landed on the belt.
  Engine::Event<ConveyorBud&> OnBudProduced;

 private:
  void FollowRates();
  void ShowButtons();
  void FitPlants(bool isNewPlant);
  void FitWorkers();
  void AddWorkers(const Engine::SceneObject& preset);
  void Plant(const StrainSetting& strain);
  void ReportPlanting(const StrainSetting& strain) const;

  Engine::Ref<Engine::ViewCulling> _culling;
  Engine::Ref<Engine::SortingGroup> _tableSortGroup;
  Engine::Ref<Engine::SpriteRenderer> _lamp;
  Engine::Ref<Engine::SpriteRenderer> _light;
  std::vector<Engine::Color> _lightColors;
  Engine::Ref<PlantComponent> _plantPreset;
  float _plantSpacing = 100;

  mutable Engine::Ptr<PlotState> _plotState;
  std::vector<Engine::Ref<PlantComponent>> _plants;
  std::vector<Engine::Ref<WorkerController>> _workers;
  RateWatch _rates;
  PlotProductionInfo _production;
  const Engine::Sprite* _budSprite = nullptr;
  float _budScale = 1;
  float _tapPower = 1;
  bool _plantsSway = false;
};

}  // namespace Tovra
