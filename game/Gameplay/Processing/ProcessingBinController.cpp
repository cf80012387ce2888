/*
 * Shows the room's unprocessed stock as a heap of buds. Step decides how many are visible from the
 * balance, while the tracked values decide which pictures they wear, and RefreshBudImages deals
 * these out. In normal play AddBud adds to the values; in events that make concentrates they are
 * rebuilt from the room's own amounts. FindBuds has to run before either, which Started and Reset
 * see to.
 */
#include "game/Gameplay/Processing/ProcessingBinController.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/ConcentrateStock.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Gameplay/GrowRoom/TrackedStrainValues.h"
#include "game/Gameplay/Rooms/ConcentrateIcons.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<ProcessingBinController> RegisteredProcessingBinController;

namespace {

// Up to this fill the bin counts as emptied, and forgets what was in it.
constexpr float NearlyEmpty = 0.1f;

// From 0 to 1, whatever the numbers are.
double ShareOf(double part, double whole) {
  // 30 of 40 gives 0.75 and 50 of 40 gives 1. A whole of 0 never gets to the division.
  return part > 0 && whole > 0 ? (part < whole ? part / whole : 1) : 0;
}

}  // namespace

ProcessingBinController::ProcessingBinController() : _strainStats(std::make_unique<TrackedStrainValues>()) {}

// Defined here, where TrackedStrainValues is a complete type, which its deletion needs.
ProcessingBinController::~ProcessingBinController() = default;

// Grows with production, so a faster room needs a larger balance to look full.
double ProcessingBinController::MaxFill() const {
  return locationState()->ProcessingRoom->Production() * defaultSettings().RoomFillIndicatorMax;
}

const Sprite* ProcessingBinController::RandomBudSprite() const {
  const Ref<SpriteRenderer> bud = Quelmar::QuelmarListExtensions::Random(_buds);
  return bud ? bud->sprite() : nullptr;
}

void ProcessingBinController::AddBud(const Sprite* budSprite, double value) {
  // The picture and the value passed in go unused here, as the room's state already tells what is
  // in the bin.
  if (EventManager::CurrentKind().MakesConcentrates) return RefreshConcentrateImages();
  _strainStats->AddStrainValue(budSprite, value);
  RefreshBudImages();
}

void ProcessingBinController::Reset() {
  FindBuds();
  // Differs from any real balance, so the next Step counts the buds again even if the new location
  // holds as much as the old one.
  _balanceLastRefresh = -1;
  // Gives each bud a picture to fall back on, since RefreshBudImages leaves a bud alone when it is
  // dealt none.
  for (const Ref<SpriteRenderer>& bud : _buds) {
    const Sprite* icon = ConcentrateIcons::Raw(ConcentrateStock::RandomKey());
    bud->SetSprite(icon ? icon : _plainBud);
  }
  if (EventManager::CurrentKind().MakesConcentrates) return RefreshConcentrateImages();
  RefreshStrainStatsFromRooms();
  RefreshBudImages();
}

void ProcessingBinController::Started() {
  FindBuds();
  GameEvents::OnLocationChanged.Subscribe(*this, &ProcessingBinController::OnLocationChanged);
}

void ProcessingBinController::Step() {
  if (!gameState()) return;
  const double balance = locationState()->ProcessingRoom->Balance;
  // An unchanged balance ends the step here, so a new MaxFill shows with the next change of
  // balance.
  if (std::exchange(_balanceLastRefresh, balance) == balance) return;
  _fill = static_cast<float>(ShareOf(balance, MaxFill()));
  if (_fill <= NearlyEmpty) _strainStats->Clear();
  if (EventManager::CurrentKind().MakesConcentrates) RefreshConcentrateImages();
  // The last visible index: 20 buds at a fill of 0.5 give 10, which shows 11 of them. A full bin
  // gives 20, past the end, and shows them all; a balance below 1 shows none.
  const int last = balance >= 1 ? static_cast<int>(_fill * static_cast<float>(_buds.size())) : -1;
  for (int index = 0; index < std::ssize(_buds); index++) _buds[index]->Object().SetActive(index <= last);
}

// Searches once. The plain picture has to be saved now, before Reset puts others on the buds.
void ProcessingBinController::FindBuds() {
  if (!_buds.empty()) return;
  _buds = FindAllBelow<SpriteRenderer>(Object(), Among::All);
  for (int index = 0; index < std::ssize(_buds); index++) _buds[index]->sorting().SetOrder(-index);
  if (!_buds.empty()) _plainBud = _buds.front()->sprite();
}

void ProcessingBinController::OnLocationChanged() {
  // Cleared before Reset, which would otherwise build the pictures from the leftovers.
  if (EventManager::CurrentKind().MakesConcentrates)
    locationState()->ProcessingRoom->UnProcessedConcentrates.Clear();
  Reset();
}

// Stands in for the buds that would have come in one by one: each assigned plot counts with its
// profit, and one whose strain isn't found is left out.
void ProcessingBinController::RefreshStrainStatsFromRooms() {
  _strainStats->Clear();
  for (const Ptr<PlotState>& plot : locationState()->AssignedPlots()) {
    if (const auto& strain = GameSettingsManager::FindStrain(plot->StrainKey))
      _strainStats->AddStrainValue(strain->BudSprite(),
                                   GameStateQuery::Instance()->GetPlotProductionStats(*plot).Profit);
  }
}

void ProcessingBinController::RefreshBudImages() {
  _strainStats->DealPictures(static_cast<int>(_buds.size()), [this](int index, const Sprite* sprite) {
    if (sprite) _buds[index]->SetSprite(sprite);
  });
}

// Cleared first because the amounts are totals; added to the old values they would count twice.
void ProcessingBinController::RefreshConcentrateImages() {
  _strainStats->Clear();
  for (const auto& [key, amount] : locationState()->ProcessingRoom->UnProcessedConcentrates)
    _strainStats->AddStrainValue(ConcentrateIcons::Raw(key), amount);
  RefreshBudImages();
}

}  // namespace Tovra
