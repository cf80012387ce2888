/*
 * Runs one table, joining its saved plot state with its plants, workers, belt, basket and buttons.
 * Refresh brings everything in line with the state, while FollowRates is the lighter pass for
 * production figures, plants and workers; Step chooses between them when the rates change. Buds
 * from the plants go onto the belt, their arrival adds to the plot's ProductionAmount, and
 * TakeProduction empties that. Index and the row above must be in place before the state is first
 * asked for, since both lookups are kept.
 */
#include "game/Gameplay/GrowRoom/PlotComponent.h"

#include <algorithm>

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/GameEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Gameplay/GrowRoom/AmountLabel.h"
#include "game/Gameplay/GrowRoom/ConveyorBud.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlantComponent.h"
#include "game/Gameplay/GrowRoom/PlotBasketTouchController.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/PlotTouchController.h"
#include "game/Gameplay/GrowRoom/TableBasket.h"
#include "game/Gameplay/GrowRoom/TableConveyor.h"
#include "game/Gameplay/GrowRoom/TableLook.h"
#include "game/Gameplay/GrowRoom/WorkerController.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/NumberFormat.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PlotComponent> RegisteredPlotComponent;

namespace {

constexpr int FirstTable = 1;
constexpr double CyclesInFullBasket = 10;
constexpr float DropInInterval = 0.1f;
constexpr float TappedBudScale = 0.8f;
constexpr float SuperBudScale = 1.7f;
// From where the stem meets the soil.
constexpr Vector2 Crown{10, 60};

void ReportPlanting(const PlotState& plot) {
  // May be null, in which case level 0 is reported.
  const Ptr<StrainState> strain = plot.strainState();
  const double earned = plot.locationState()->countryState()->LifeTimeEarning;
  AnalyticsManager::Send("plant_strain",
                         {{"strain", plot.StrainKey},
                          {"strain_level", std::int64_t{strain ? strain->Level : 0}},
                          {"row_num", std::int64_t{plot.Index}},
                          {"location", plot.LocationId},
                          {"seeds_available", std::int64_t{StrainStateQuery::TotalSeedsAvailable()}},
                          {"TimeInGame", BaseComponent::gameState()->Totals->TimeSpentInGame},
                          {"country_cash_earned", earned},
                          {"country_cash_earned_formatted", NumberFormat::LetterSuffix(earned, 1)}});
}

}  // namespace

Ptr<GrowLocationState> PlotComponent::locationState() const { return plotGroupComponent()->locationState(); }

const Ptr<PlotState>& PlotComponent::plotState() const {
  // Found by Index once and then kept, so a later change of Index would still yield the old plot.
  if (!_plotState) _plotState = locationState()->FindOrCreatePlot(Index);
  return _plotState;
}

const Ptr<PlotSetting>& PlotComponent::plotSetting() const { return plotState()->plotSetting(); }

const std::string& PlotComponent::PlotKey() const { return plotState()->PlotKey; }

Ptr<StrainSetting> PlotComponent::strainSetting() const {
  // Null for an empty table, so callers have to test it.
  return IsAssigned() ? GameSettingsManager::FindStrain(plotState()->StrainKey) : nullptr;
}

Ptr<PlotGroupState> PlotComponent::PlotGroup() const {
  return locationState()->GrowRoom->FindPlotGroup(PlotGroupId);
}

Ref<PlotGroupComponent> PlotComponent::plotGroupComponent() const {
  // Kept after the first search, so the table has to stay under the same row.
  if (!_row) _row = FindAbove<PlotGroupComponent>(Object());
  return _row;
}

Ref<PlotComponent> PlotComponent::GetRightAdjacentPlot() const {
  // Goes by index through the whole grow room, so the neighbour may stand in another row.
  return plotGroupComponent()->GrowRoom().FindPlot(Index + 1);
}

bool PlotComponent::IsAssigned() const { return plotState()->IsAssigned(); }

bool PlotComponent::IsAutomated() const { return locationState()->GrowRoom->IsAutomated(); }

bool PlotComponent::IsInView() const { return _culling->IsInView(); }

Vector2 PlotComponent::PlantPosition(int index) const {
  // Must match the places that FitPlants gives out: with a spacing of 100, plant 2 is 200 below
  // the root.
  return PlantsRoot->transform().Position() - Vector2{0, _plantSpacing * static_cast<float>(index)};
}

int PlotComponent::ExpectedWorkerCount() const {
  // Relies on the values that Refresh and FollowRates stored last, not on the live state. Before
  // automation a table has no workers.
  return _isAutomated ? std::min(_production.Budtenders, MostWorkers) : 0;
}

double PlotComponent::TimeSinceTapped() const { return _touch->TimeSinceTouch(); }

void PlotComponent::Refresh() {
  // Leaves _isBuilt untouched, so a table that was never built stays idle in Step.
  if (Index < 0 || !plotSetting()) return;
  // Stored first, because the belt, the worker count and the buttons below all read it.
  _isAutomated = IsAutomated();
  EmptyPlotRoot->SetActive(!IsAssigned());
  AssignedPlotRoot->SetActive(IsAssigned());
  Conveyor->ShowBelt(_isAutomated);
  // FollowRates only fits counts and would keep plants of the old strain, so they have to go
  // before it.
  if (_plantedKey != plotState()->StrainKey) ClearForNewStrain();
  FollowRates();
  ShowButtons();
  // Set after the plants are fitted: those of the first build simply stand there, and later ones
  // drop in.
  _isBuilt = true;
  OnRefreshed.Raise();
}

void PlotComponent::RefreshSkin() {
  // The skin comes through a callback, so the setting is tested at that point and not before the
  // request.
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](LocationSkin& skin) {
    if (!plotSetting()) return;
    _look->Apply(*plotState(), skin);
    // A table with an override of its own does not take the skin's belt.
    if (skin.TableConveyorSkin && plotSetting()->TableOverride.empty()) {
      Conveyor->ApplySkin(*skin.TableConveyorSkin);
    }
  });
}

bool PlotComponent::AssignStrain(const StrainSetting& strain) {
  // A refused purchase leaves the table as it is, without sound, event or report.
  if (!FloorPurchases::BuyTable(*plotState(), strain.Key)) return false;
  Refresh();
  SoundManager::Play("Plant-Planted");
  GameEvents::Trigger_PlotAssigned(Index);
  ReportPlanting(*plotState());
  return true;
}

bool PlotComponent::ReplantStrain(const StrainSetting& strain) {
  if (!IsAssigned()) {
    Quelmar::Dev::LogError("Attempt to replant when strain not assigned");
    return false;
  }
  // Counted before the key is replaced, and only for a different strain.
  if (plotState()->StrainKey != strain.Key) gameState()->Totals->TotalReplantCount++;
  plotState()->SetStrainKey(strain.Key);
  // Refresh clears only when the key differs, so planting the same strain again would otherwise
  // keep the old plants.
  ClearForNewStrain();
  Refresh();
  SoundManager::Play("Plant-Planted");
  GameEvents::Trigger_PlotAssigned(Index);
  return true;
}

void PlotComponent::ClearPlot() {
  // Nothing may arrive afterwards.
  Settle();
  plotState()->SetStrainKey({});
  plotState()->LoadDefaults();
  // For a planted table the key has now changed, which makes Refresh remove plants and workers.
  // FollowRates could not, as it returns early for an empty table.
  Refresh();
  GameEvents::Trigger_PlotAssigned(Index);
}

void PlotComponent::ApplyMilestoneVisuals() {
  Refresh();
  RefreshSkin();
}

void PlotComponent::RemoveWorkers() {
  // The list is empty before the first worker is destroyed. Unlike in FitWorkers, they go at once,
  // without a leave animation.
  for (const Ref<WorkerController>& worker : std::exchange(_workers, {})) worker->Object().Destroy();
  _rates = {};
}

void PlotComponent::BudTrimmedFromPlant(const PlantComponent& plant, double value) {
  Conveyor->Add(_budSprite, value, plant.transform().WorldPosition() + Crown, _budScale);
}

void PlotComponent::BudTappedFromPlant(const PlantComponent& plant, double value) {
  // The floor of 1 applies before the tap power: a value of 0.2 at power 3 gives 3 and not 0.6.
  Conveyor->Add(_budSprite, std::max(value, 1.0) * _tapPower, plant.transform().WorldPosition() + Crown,
                _budScale * TappedBudScale, true);
  locationState()->GrowRoom->TapBudsCreatedCount++;
  GameEvents::Trigger_TapBudCreated(plotState());
}

// Reads and zeroes in one step. The caller then owns the amount and must pass it on, or it is
// lost.
double PlotComponent::TakeProduction() { return std::exchange(plotState()->ProductionAmount, 0); }

// Covers the belt and the basket's flights, neither of which ProductionAmount includes. What lies
// in the basket is not sent off.
void PlotComponent::Settle() {
  Conveyor->Settle();
  _basketTouch->Settle();
}

void PlotComponent::Created() {
  // A bud counts as production when it arrives; its landing on the belt is only passed on to
  // listeners.
  Conveyor->OnArrived.Subscribe(
      *this, [this](ConveyorBud& bud) { plotState()->AddProduction(bud.ProductionValue); });
  Conveyor->OnLanded.Subscribe(*this, [this](ConveyorBud& bud) { OnBudProduced.Raise(bud); });
  GameEvents::OnGameConfigReloaded.Subscribe(*this, &PlotComponent::Refresh);
  GameEvents::OnPrestige.Subscribe(*this, &PlotComponent::RefreshSkin);
}

void PlotComponent::Started() {
  // Someone may have refreshed the table before it started.
  if (!_isBuilt) Refresh();
  RefreshSkin();
}

void PlotComponent::Step() {
  if (!_isBuilt) return;
  if (_rates.HasChanged()) {
    // A new strain or automation also changes plants, belt and buttons, which FollowRates alone
    // would not bring up to date.
    _plantedKey != plotState()->StrainKey || _isAutomated != IsAutomated() ? Refresh() : FollowRates();
  }
  // No event tells of the dispensary's opening, which this button waits for.
  if (!_isAutomated && AutomateButtonRoot->IsActive() != OffersAutomation()) Refresh();
  const bool isInView = IsInView();
  // Workers are driven from here with the time that the pace hands out, and in a frame where it
  // gives none they are not called.
  if (const float seconds = _pace.Take(isInView); seconds > 0) {
    // Goes by index and reads the size anew each time, so a list that changes during Work leaves
    // no dangling iterator.
    for (std::size_t seat = 0; seat < _workers.size(); seat++) _workers[seat]->Work(seconds, isInView);
  }
  // The rest is only display, so a table out of view skips it while its workers above carry on.
  if (!isInView || !HasAddedPlants()) return;

  const double amount = plotState()->ProductionAmount;
  // With a profit of 50 the basket is full at 500, so 125 fills a quarter and 800 still shows as
  // 1. Only the picture is capped, not the amount. A profit of 0 shows an empty basket instead of
  // dividing by zero.
  const double full = CyclesInFullBasket * _production.Profit;
  TableFillBasket->SetFill(full > 0 ? static_cast<float>(std::min(amount / full, 1.0)) : 0);
  _profitLabel->Show(amount);
}

void PlotComponent::Fields(FieldList& f) {
  f("EmptyPlotRoot", EmptyPlotRoot);
  f("AssignedPlotRoot", AssignedPlotRoot);
  f("PlantsRoot", PlantsRoot);
  f("SweeperLoadPoint", SweeperLoadPoint);
  f("BuyButtonRoot", BuyButtonRoot);
  f("UpgradeButtonRoot", UpgradeButtonRoot);
  f("AutomateButtonRoot", AutomateButtonRoot);
  f("TableFillBasket", TableFillBasket);
  f("Conveyor", Conveyor);
  f("ProfitLabel", _profitLabel);
  f("Culling", _culling);
  f("Look", _look);
  f("Touch", _touch);
  f("BasketTouch", _basketTouch);
  f("plantPreset", _plantPreset);
  f("workerPreset", _workerPreset);
  f("plantSpacing", _plantSpacing);
}

void PlotComponent::ClearForNewStrain() {
  RemoveWorkers();
  while (!_plants.empty()) RemoveLastPlant();
  // Remembered so that Refresh and Step can tell a changed strain from changed rates.
  _plantedKey = plotState()->StrainKey;
  _budSprite = strainSetting() ? strainSetting()->BudSprite() : nullptr;
  TableFillBasket->SetBudSprite(_budSprite);
}

// Milestones, managers and skills all mark the rates, so this one step follows them all.
void PlotComponent::FollowRates() {
  if (!IsAssigned()) return;
  const RowBoosts& boosts = plotGroupComponent()->Boosts();
  // Comes first, because the belt's speed, the worker count and the basket's fill are all taken
  // from these figures.
  _production = GameStateQuery::Instance()->GetPlotProductionStats(*plotState());
  _budScale = boosts.HasSuperBuds ? SuperBudScale : 1;
  // Without the skill, a tap counts once.
  _tapPower = ActiveSkills::At(plotState()->LocationId, SkillTreeSkills::TapPower).value_or(1);
  Conveyor->SetSpeed(_production.ConveyorSpeed);
  Conveyor->Prepare(ExpectedWorkerCount(), _production.Duration);
  FitPlants();
  // Runs after FitPlants so that new plants join in. Repeating it is harmless, as Sway does not
  // restart a playing clip.
  for (const Ref<PlantComponent>& plant : _plants) boosts.IsManagerActive ? plant->Sway() : plant->StopSway();
  FitWorkers();
}

// ShowButtons and Step share this rule. If the button followed another one, Step would see a
// difference and refresh in every frame.
bool PlotComponent::OffersAutomation() const {
  return !_isAutomated && Index == FirstTable && IsAssigned() &&
         locationState()->Dispensary->HasTappedToOpenRoom();
}

void PlotComponent::ShowButtons() {
  const auto location = locationState();
  // With a second table planted, the player knows how.
  const bool isHeldBack = location->LocationId == TutorialLocationId && location->AssignedPlotCount() < 2 &&
                          !TutorialGates::HasReachedStep(TutorialGates::LessonStep::Store);
  // The first table can be bought before automation, the others only after it and when the
  // tutorial does not hold them back.
  BuyButtonRoot->SetActive(!IsAssigned() && (Index == FirstTable || (_isAutomated && !isHeldBack)));
  UpgradeButtonRoot->SetActive(IsAssigned() && _isAutomated);
  AutomateButtonRoot->SetActive(OffersAutomation());
}

void PlotComponent::FitPlants() {
  // ExtraWorkers of -1 means no plant, 0 means one and 3 means four; anything outside is clamped,
  // so MostPlants is never exceeded.
  const int count = std::clamp(plotState()->ExtraWorkers, -1, MostPlants - 1) + 1;
  while (std::ssize(_plants) > count) RemoveLastPlant();
  // Only plants added in this call are staggered: three new ones wait 0, 0.1 and 0.2 seconds.
  for (float delay = 0; std::ssize(_plants) < count; delay += DropInInterval) {
    SceneObject& container = PlantsRoot->AddChild("PlantContainer");
    container.transform().SetPosition({0, -_plantSpacing * static_cast<float>(_plants.size())});
    PlantComponent& plant = Instantiate(*_plantPreset, container);
    _plants.emplace_back(plant);
    // The plant dresses itself from this when it starts, and does nothing without it.
    plant.strainSetting = strainSetting();
    if (_isBuilt) plant.DropIn(delay);
  }
}

void PlotComponent::RemoveLastPlant() {
  // Destroys the container made in FitPlants and the plant with it. Destroying just the plant
  // would leave an empty container behind for each one.
  _plants.back()->Object().Parent()->Destroy();
  _plants.pop_back();
}

void PlotComponent::FitWorkers() {
  // Shrinks from the end, so that the seats of those who stay still equal their places in the
  // list.
  while (std::ssize(_workers) > ExpectedWorkerCount()) {
    // The leaving worker drops out of the list at once and gets no more work from Step.
    _workers.back()->PlayLeaveAnimation();
    _workers.pop_back();
  }
  while (std::ssize(_workers) < ExpectedWorkerCount()) {
    const Ref<LocationSkin> skin = LocationSkinManager::CurrentLocationSkin();
    // The skin's worker goes first; the preset serves when there is no skin yet or it brings none.
    std::unique_ptr<SceneObject> copy =
        Copy(skin && skin->GrowRoomWorker ? *skin->GrowRoomWorker : *_workerPreset);
    WorkerController& worker = *FindOn<WorkerController>(*copy);
    // The copy is not in the scene yet, so the worker has its seat before it joins the table.
    worker.Seat = static_cast<int>(_workers.size());
    _workers.emplace_back(worker);
    // Only ownership moves here, not the object, so the reference stored just before stays valid.
    AssignedPlotRoot->Adopt(std::move(copy));
  }
}

}  // namespace Tovra
