/*
 * Lays out the rows of tables for the current location, sizes floor, walls and belt to fit them,
 * and dresses the room in the location's skin. Build runs at the start and after each change of
 * location; it tears down the old rows, adds those that the expansions allow and announces them
 * once. AddPlotsDependingOnGameType can also add a single row later. The order of _rows matters
 * throughout, since a row's number, its left edge and its width follow from its place there. Step
 * renews the belt when the rates change.
 */
#include "game/Gameplay/GrowRoom/GrowRoomController.h"

#include <algorithm>

#include "engine/Drawing/Drawable.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/GameEvents.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Gameplay/GoodsInFlight.h"
#include "game/Gameplay/GrowRoom/ConveyorAnimator.h"
#include "game/Gameplay/GrowRoom/GrowRoomFloor.h"
#include "game/Gameplay/GrowRoom/GrowRoomTopConveyor.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/UpgradeParticle.h"
#include "game/Gameplay/GrowRoom/VipDogController.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/Util/PoolManager.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<GrowRoomController> RegisteredGrowRoomController;

namespace {

// Of a room, beside its tables.
constexpr float AisleWidth = 500;

Ptr<EventBalanceSetting> CurrentEventBalance() {
  const auto& event = EventManager::CurrentLocationEventSetting();
  return event ? event->BalanceSettings() : nullptr;
}

void ReplaceArt(SceneObject& container, Ref<SceneObject> art) {
  // The old art has to be gone at once, because ApplySkin searches the container right afterwards
  // and would find it. Without new art the container stays empty.
  Quelmar::QuelmarTransformExtensions::DestroyChildrenImmediate(container);
  if (art) Instantiate(*art, container).SetActive(true);
}

}  // namespace

Ref<PlotGroupComponent> GrowRoomController::FindPlotGroup(std::string_view plotGroupId) const {
  const auto row =
      std::ranges::find_if(_rows, [=](const auto& each) { return each->PlotGroupId == plotGroupId; });
  return row == _rows.end() ? nullptr : *row;
}

Ref<PlotGroupComponent> GrowRoomController::FindPlotGroupByRoomNumber(int roomNumber) const {
  // Room numbers start at 1, so room 1 is _rows[0]; 0 and numbers past the last row give null.
  return roomNumber >= 1 && roomNumber <= std::ssize(_rows) ? _rows[roomNumber - 1] : nullptr;
}

Ref<PlotComponent> GrowRoomController::FindPlot(int index) const {
  for (const Ref<PlotGroupComponent>& row : _rows) {
    // A row that starts at 8 with 4 tables holds 8 to 11, so index 10 gives place 2. The wider
    // type keeps the subtraction from overflowing for extreme indices.
    const std::int64_t place = std::int64_t{index} - row->StartPlotIndex;
    if (place >= 0 && place < std::ssize(row->PlotComponents)) return row->PlotComponents[place];
  }
  return nullptr;
}

float GrowRoomController::DogSize() {
  const Ptr<EventBalanceSetting> balance = CurrentEventBalance();
  const bool isNarrow =
      EventManager::IsCurrentLocationEvent() && (!balance || balance->EventAssignedManagers.empty());
  return isNarrow ? DOG_SIZE / 2 : DOG_SIZE;
}

float GrowRoomController::PlotGroupWidth(int roomNumber) {
  const auto& row = GameSettingsManager::FindPlotGroupByRoomNumber(roomNumber);
  if (!row) return 0;
  const Ptr<EventBalanceSetting> balance = CurrentEventBalance();
  // Concentrates take up one more place: a row of 3 tables is then as wide as 4, plus the aisle
  // and the event's extra space.
  const int places = row->PlotCount + (EventManager::CurrentKind().MakesConcentrates ? 1 : 0);
  return AisleWidth + (balance ? balance->ExtraSpacePerGrowRoom : 0) +
         PlotGroupComponent::TableWidth * static_cast<float>(places);
}

float GrowRoomController::GetGrowRoomWidth() const {
  return PlotsRoot->transform().Position().X + RowsWidth();
}

void GrowRoomController::AddPlotsDependingOnGameType(const PlotGroupSetting& setting, bool resizeAndSendEvent,
                                                     bool moveWall) {
  // A second call for the same group changes nothing and announces nothing.
  if (FindPlotGroup(setting.PlotGroupId)) return;
  locationState()->GrowRoom->FindOrCreatePlotGroup(setting.PlotGroupId);
  const bool makesConcentrates = EventManager::CurrentKind().MakesConcentrates;
  std::unique_ptr<SceneObject> copy =
      Copy((makesConcentrates ? _concentratePreset : _plotGroupPreset)->Object());
  PlotGroupComponent& row = *FindOn<PlotGroupComponent>(*copy);
  row.PlotGroupId = setting.PlotGroupId;
  row.StartPlotIndex = setting.Index;
  row.PlotCount = setting.PlotCount;
  // The row is not in _rows yet, so RowsWidth is the sum of those before it and thus its left
  // edge. Added sooner, it would count its own width.
  row.transform().SetPosition({RowsWidth(), 0});
  // The number that this row is about to get, counted from 1.
  row.transform().SetWidth(PlotGroupWidth(static_cast<int>(_rows.size()) + 1));
  if (moveWall) row.MoveWall(-DogSize());
  _rows.emplace_back(row);
  // Until here the copy belongs to this method; now PlotsRoot owns it, and _rows merely refers to
  // it.
  PlotsRoot->Adopt(std::move(copy));
  if (resizeAndSendEvent) AnnounceRows();
}

void GrowRoomController::Resize() {
  // The rows must have their places and widths by now, since all that follows is measured from
  // them.
  const float width = GetGrowRoomWidth() + HORIZONTAL_PADDING;
  BackgroundSprite->transform().SetScale({width, 1});
  TopConveyor->Resize(width + TopRoomElementsExtraWidth);
  ExpandRoot->transform().SetPosition({width, ExpandRoot->transform().Position().Y});
  RefreshFloors();
}

void GrowRoomController::RefreshSkin() {
  // The skin comes through a callback, so nothing after this call may count on the art being
  // there. ApplySkin therefore fits the floors itself.
  LocationSkinManager::GetCurrentLocationSkinAsync(*this, [this](LocationSkin& skin) { ApplySkin(skin); });
}

void GrowRoomController::RefreshFloors() {
  WindowFillRoot->transform().SetWidth(GetGrowRoomWidth() + GrowRoomFloor::ROOM_WIDTH_PADDING);
  for (const Ref<GrowRoomFloor>& floor : FindAllBelow<GrowRoomFloor>(*RoomArtContainer, Among::All)) {
    floor->RefreshFloor(GetGrowRoomWidth());
  }
}

void GrowRoomController::SetTopConveyorSpeed() {
  const GrowLocationState& location = *locationState();
  const auto& setting = location.LocationSetting();
  const float base = setting && setting->TopConveyorBeltSpeed > 0 ? setting->TopConveyorBeltSpeed
                                                                  : defaultSettings().TopConveyorSpeed;
  // The boosts of managers and power station are added, and the skill multiplies their sum. With a
  // base of 2, boosts of 1.5 and 0.5 and a skill of 2, the speed is 2 * 2 * 2 = 8. Without the
  // skill the factor is 1.
  const float pace = ManagerBoostQuery::ActiveConveyorSpeedMultiplier(location) +
                     PowerStationManager::GetActiveBoostEffect(location.CountryId(), location.LocationId,
                                                               BoosterTypes::ConveyorSpeed);
  TopConveyorSpeed =
      base * pace * ActiveSkills::At(location.LocationId, SkillTreeSkills::BeltSpeed).value_or(1);
  TopConveyor->conveyorAnimator->Speed = TopConveyorSpeed;
}

void GrowRoomController::RefreshTopConveyor() {
  SetTopConveyorSpeed();
  TopConveyor->Object().SetActive(locationState()->GrowRoom->IsAutomated());
}

void GrowRoomController::PlayUpgradeParticle(const PlantComponent& plant) {
  // When the pool has no copy to give, the plant goes without a particle.
  if (const Ref<SceneObject> copy = UpgradeParticlePool->Pull()) FindOn<UpgradeParticle>(*copy)->Play(plant);
}

void GrowRoomController::Settle() {
  // The rows hand their loads to the belt, so that comes last.
  for (const Ref<PlotGroupComponent>& row : _rows) row->Settle();
  TopConveyor->RemoveBuds();
}

void GrowRoomController::Started() {
  GoodsInFlight::OnSettle.Subscribe(*this, &GrowRoomController::Settle);
  GameEvents::OnBeforeLocationChange.Subscribe(*this, &GrowRoomController::TearDown);
  GameEvents::OnLocationChanged.Subscribe(*this, &GrowRoomController::Build);
  // No event is awaited for the location that is already there.
  Build();
}

void GrowRoomController::Step() {
  if (!_rows.empty() && _rates.HasChanged()) RefreshTopConveyor();
}

void GrowRoomController::Fields(FieldList& f) {
  f("BackgroundSprite", BackgroundSprite);
  f("WindowFillRoot", WindowFillRoot);
  f("PlotsRoot", PlotsRoot);
  f("ExpandRoot", ExpandRoot);
  f("RoomArtContainer", RoomArtContainer);
  f("ConstructionItemsParent", _constructionItemsParent);
  f("Garden", _garden);
  f("TopConveyor", TopConveyor);
  f("VIPDog", VIPDog);
  f("UpgradeParticlePool", UpgradeParticlePool);
  f("topRoomElementsExtraWidth", TopRoomElementsExtraWidth);
  f("plotGroupPreset", _plotGroupPreset);
  f("concentratePreset", _concentratePreset);
}

float GrowRoomController::RowsWidth() const {
  float width = 0;
  for (const Ref<PlotGroupComponent>& row : _rows) width += row->transform().Size().X;
  return width;
}

void GrowRoomController::Build() {
  // A renovation that keeps the rooms gives no warning.
  TearDown();
  const auto& setting = GameSettingsManager::CurrentLocationSettings();
  if (!setting || !gameState()) return;

  const bool hasDog = VIPManager::ShowInWorld();
  hasDog ? VIPDog->Show() : VIPDog->Hide();
  // The rows start to the right of the dog's space, and GetGrowRoomWidth counts that shift as part
  // of the room.
  PlotsRoot->transform().SetPosition({hasDog ? DogSize() : 0, 0});
  for (const auto& row : setting->PlotGroups()) {
    // The first room comes without any expansion: at 0 one row is built, at 2 three. A negative
    // count is taken as 0.
    if (std::ssize(_rows) > std::max(locationState()->ExpansionsAdded, 0)) break;
    // Announcing is left to the end of Build, so listeners hear once of the full room. Only the
    // first row stands beside the dog and has its wall moved.
    AddPlotsDependingOnGameType(*row, false, hasDog && _rows.empty());
  }
  RefreshSkin();
  RefreshTopConveyor();
  AnnounceRows();
}

void GrowRoomController::TearDown() {
  // Loads have to be settled while the rows still exist to hand them over.
  Settle();
  // The list is emptied before the first row is destroyed, so a search made meanwhile finds no
  // dying row.
  for (const Ref<PlotGroupComponent>& row : std::exchange(_rows, {})) row->Object().Destroy();
}

void GrowRoomController::AnnounceRows() {
  // Sizes come first, so that those who hear of the expansion find the new width.
  Resize();
  const bool isFinished = RoomExpansion::StateOf(*locationState()) == ExpandUIState::Maxed;
  _constructionItemsParent->SetActive(!isFinished);
  _garden->SetActive(isFinished);
  GameEvents::Trigger_GrowRoomExpanded();
}

void GrowRoomController::ApplySkin(const LocationSkin& skin) {
  ReplaceArt(*RoomArtContainer, skin.GrowRoomArt);
  ReplaceArt(*_constructionItemsParent, skin.ConstructionItemsPrefab);
  // Art without such a nook is fine. The search covers the art placed just above, so it cannot
  // come earlier.
  if (const Ref<SceneObject> nook = FindNamed(*RoomArtContainer, "DogNook", Among::All)) {
    nook->SetActive(VIPManager::ShowInWorld());
  }
  BackgroundSprite->SetColor(skin.GrowRoomFloorColor);
  // The plain floor shows only where the skin's art has nothing to draw.
  BackgroundSprite->SetEnabled(!FindBelow<Drawable>(*RoomArtContainer));
  WindowFillRoot->SetActive(skin.HasWindowFill);
  TopConveyor->ApplySkin(skin);
  // The floors came with the new art and have not been fitted to the room's width yet.
  RefreshFloors();
}

}  // namespace Tovra
