/*
 * Builds one row of tables and keeps its sweepers in number. Created shows the row as open or
 * covered, lines up the tables behind whatever a derived class puts first, and asks for the skin
 * that dresses the dividing wall. After that, Step adds or dismisses sweepers when the rates
 * change. The group id, start index, table count and prefabs must be set before Created, which
 * reads them.
 */
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"

#include <algorithm>

#include "engine/Input/BoxCollider.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/SweeperController.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PlotGroupComponent> RegisteredPlotGroupComponent;

namespace {

constexpr float FirstTableX = 375;
constexpr int MostExtraSweepers = 12;

}  // namespace

// Follows the place among the siblings, so the first row, at index 0, is room 1.
int PlotGroupComponent::RoomNumber() const { return Object().SiblingIndex() + 1; }

const Ptr<PlotGroupSetting>& PlotGroupComponent::plotGroupSetting() const {
  return GameSettingsManager::FindPlotGroup(PlotGroupId);
}

Ptr<GrowLocationState> PlotGroupComponent::locationState() const {
  if (!_location) _location = BaseComponent::locationState();
  return _location;
}

Ptr<PlotGroupState> PlotGroupComponent::State() const {
  return locationState()->GrowRoom->FindOrCreatePlotGroup(PlotGroupId);
}

GrowRoomController& PlotGroupComponent::GrowRoom() const { return *_growRoom; }

const RowBoosts& PlotGroupComponent::Boosts() const {
  // Asks a watch of its own, apart from the one in Step, and hands out the stored copy until a
  // change is reported. A later call may overwrite what the returned reference shows.
  if (_boostRates.HasChanged()) _boosts = RowBoosts::Of(*locationState(), PlotGroupId);
  return _boosts;
}

int PlotGroupComponent::ExpectedSweeperCount() const {
  if (!locationState()->GrowRoom->IsAutomated()) return 0;
  // One sweeper comes with automation, and the extras are held to 0 through 12. So 3 extras give 4
  // sweepers, 20 give 13, and a negative number still leaves 1.
  return std::clamp(Boosts().ExtraSweepers, 0, MostExtraSweepers) + 1;
}

void PlotGroupComponent::MoveWall(float deltaX) {
  for (Transform* part : {&_dividingWallHandle->transform(), &RoomNumberLabel->transform()}) {
    part->SetPosition(part->Position() + Vector2{deltaX, 0});
  }
}

void PlotGroupComponent::OnOpenPressed() {
  // A touch that scrolled the view must not open the room, and a second press finds it already
  // uncovered.
  if (TouchController::DidScrollLastTouch || !IsCovered()) return;
  State()->SetHasTappedToOpenRoom(true);
  ShowOpenOrLocked();
  SceneObject& effect = Instantiate(*_openRoomAnimationPrefab, Object());
  effect.SetName("ExpandAnim");
  effect.transform().SetPosition(transform().Area().Center());
  SoundManager::Play("ExpandArea");
  if (GameScene::Instance()) GameScene::Instance()->Shake();
}

void PlotGroupComponent::Settle() {
  for (const Ref<PlotComponent>& plot : PlotComponents) plot->Settle();
  for (const Ref<SweeperController>& sweeper : _sweepers) sweeper->Settle();
}

void PlotGroupComponent::Created() {
  _growRoom = FindAbove<GrowRoomController>(Object());
  RoomNumberLabel->SetText(std::to_string(RoomNumber()));
  // Must come before AddPlots, which looks at the cover to decide whether each table gets a sheet.
  ShowOpenOrLocked();
  // With no head the tables stand at 375, 625, 875 and so on; a head 100 wide shifts them to 475,
  // 725, 975.
  AddPlots(FirstTableX + BuildHead({FirstTableX, 0}));
  LocationSkinManager::GetCurrentLocationSkinAsync(
      *this, [this](LocationSkin& skin) { RefreshDividingWallSkin(skin); });
}

void PlotGroupComponent::Step() {
  if (_rates.HasChanged()) FitSweepers();
}

void PlotGroupComponent::Fields(FieldList& f) {
  using enum FieldOption;
  f("plotPrefab", PlotPrefab);
  f("sweeperPreset", _sweeperPreset);
  f("openRoomAnimationPrefab", _openRoomAnimationPrefab, MayBeAbsent);
  f("PlotRoot", PlotRoot);
  f("LockedRoomRoot", LockedRoomRoot, MayBeAbsent);
  f("CoverSheet", _coverSheet, MayBeAbsent);
  f("ManagerWalkArea", ManagerWalkArea);
  f("DividingWallHandle", _dividingWallHandle);
  f("RoomNumberLabel", RoomNumberLabel);
  f("OnOpenPressed", &PlotGroupComponent::OnOpenPressed);
}

Ref<SceneObject> PlotGroupComponent::SweeperOf(const LocationSkin& skin) const {
  return skin.GrowRoomSweeper;
}

bool PlotGroupComponent::IsCovered() const { return LockedRoomRoot && LockedRoomRoot->IsActive(); }

void PlotGroupComponent::AddPlots(float firstX) {
  for (int place = 0; place < PlotCount; place++) {
    const Vector2 position{firstX + TableWidth * static_cast<float>(place), 0};
    std::unique_ptr<SceneObject> copy = Copy(PlotPrefab->Object());
    PlotComponent& plot = *FindOn<PlotComponent>(*copy);
    // Id and index are set while the copy is still outside the tree. Refresh waits until it has
    // been adopted, when the row can be found above it. A start index of 4 makes the third table
    // number 6.
    plot.PlotGroupId = PlotGroupId;
    plot.Index = StartPlotIndex + place;
    copy->transform().SetPosition(position);
    PlotComponents.emplace_back(plot);
    PlotRoot->Adopt(std::move(copy));
    plot.Refresh();

    if (!IsCovered()) continue;
    // Each table of a covered row gets its own sheet. The sheet has another parent than the table,
    // so the place goes through world coordinates.
    SceneObject& sheet = Instantiate(*_coverSheet, *_coverSheet->Parent());
    sheet.transform().SetWorldPosition(transform().ToWorld(position));
    sheet.SetActive(true);
  }
}

void PlotGroupComponent::ShowOpenOrLocked() {
  if (!LockedRoomRoot) return;
  const bool isOpen = State()->HasTappedToOpenRoom();
  PlotRoot->SetActive(isOpen);
  LockedRoomRoot->SetActive(!isOpen);
}

void PlotGroupComponent::FitSweepers() {
  const int expected = ExpectedSweeperCount();
  // The newest leave first. They drop out of the list at once but play their leaving on their own,
  // so the count is right before they are gone.
  while (std::ssize(_sweepers) > expected) {
    _sweepers.back()->PlayLeaveAnimation();
    _sweepers.pop_back();
  }
  while (std::ssize(_sweepers) < expected) {
    const Ref<LocationSkin> skin = LocationSkinManager::CurrentLocationSkin();
    // While no skin is there, or it has no sweeper, the preset serves.
    const Ref<SceneObject> ofSkin = skin ? SweeperOf(*skin) : nullptr;
    _sweepers.push_back(FindOn<SweeperController>(Instantiate(ofSkin ? *ofSkin : *_sweeperPreset, Object())));
  }
}

void PlotGroupComponent::RefreshDividingWallSkin(const LocationSkin& skin) {
  if (skin.DividingWallPrefab) {
    SceneObject& art = Instantiate(*skin.DividingWallPrefab, *_dividingWallHandle);
    art.SetActive(true);
    // It stays with the tables where the wall makes room for the dog.
    if (const auto besideTables = FindNamed(art, "BesideTables"))
      besideTables->SetParent(_dividingWallHandle->Parent());
  }
  if (skin.OverrideRoomNumberColor) RoomNumberLabel->SetColor(skin.RoomNumberColorOverride);
}

}  // namespace Tovra
