/*
 * Decides what a room's manager panel shows and keeps the link between a room and its manager
 * valid. Started finds the row for a grow room, subscribes to the events that can change the panel
 * and links the manager. Refresh then derives all visible parts from IsWorking, ShowBadge and
 * ShowHireManager. Step releases a row's manager once his boost is over. The other rooms have no
 * row, so _plotGroup and _row stay null for them, and the methods tell the cases apart by that or
 * by Room.
 */
#include "game/Gameplay/Managers/RoomManagerController.h"

#include <algorithm>

#include "engine/Effects/ParticleSystem.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Managers/FeatureManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RoomManagerController> RegisteredRoomManagerController;

// Any role but StockRoom ends at the dispensary, GrowRoom included, so callers must deal with grow
// rooms before they call this.
RoomState& RoomOf(const GrowLocationState& location, ManagerRoles role) {
  if (role == ManagerRoles::StockRoom) return *location.ProcessingRoom;
  return *location.Dispensary;
}

}  // namespace

Engine::Ptr<ManagerLocationState> RoomManagerController::GetAssignedManager() const {
  if (Room != ManagerRoles::GrowRoom) return RoomOf(*locationState(), Room).Manager();
  return _row ? _row->Manager() : nullptr;
}

ManagerHiring::Post RoomManagerController::Post() const {
  // The row's id is empty for the other rooms and for a grow room that has no row yet.
  return {locationState(), Room, _row ? _row->PlotGroupId : std::string()};
}

bool RoomManagerController::DetermineShowManagerBtn() const {
  return FeatureManager::IsOpen(Feature::Managers) &&
         !GameSettingsManager::FindManagersForCountry(Room).empty();
}

bool RoomManagerController::ShowHireManager() const {
  // A grow room invites the player only when at least one of its tables has a plant. Other rooms
  // have no plot group and skip that test, but lifetime earnings above zero are needed everywhere.
  const auto isPlanted = [](const auto& table) { return table->IsAssigned(); };
  return !IsWorking() && countryState()->LifeTimeEarning > 0 &&
         (!_plotGroup || std::ranges::any_of(_plotGroup->PlotComponents, isPlanted));
}

bool RoomManagerController::ShowBadge() const {
  if (IsWorking() || locationState()->IsEventLocation()) return false;
  // One unlocked card that was never activated is enough. Cards the player doesn't have yet are
  // passed over.
  return std::ranges::any_of(GameSettingsManager::FindManagersForCountry(Room), [](const auto& setting) {
    const auto& card = gameState()->FindManagerState(setting->Key);
    return card && card->IsUnlocked() && card->ActivatedCount < 1;
  });
}

void RoomManagerController::Refresh() {
  const bool isWorking = IsWorking();
  const bool hasBadge = ShowBadge();
  _managerButtonRoot->SetActive(isWorking || DetermineShowManagerBtn());
  _managerAssignedRoot->SetActive(isWorking);
  _managerNotAssignedRoot->SetActive(!isWorking);
  _hireManagerRoot->SetActive(ShowHireManager());
  _badgeRoot->SetActive(hasBadge);
  // The shine is the stronger form of the badge: it also needs a post that pays for the shift,
  // which is asked only when there is a badge.
  _shineRoot->SetActive(hasBadge && Post().PaysForShift());
  if (_particleFloor) _particleFloor->Object().SetActive(isWorking);

  const Engine::Ptr<ManagerLocationState> manager = isWorking ? GetAssignedManager() : nullptr;
  // Sprites and rarity are set only when another manager appears, since Refresh runs on many
  // events.
  if (manager && manager != _shownManager) ShowManager(*manager);
  if (!manager) _assignedManagerRarityToggle->Show("empty");
  _legendaryBoostActive->SetActive(manager && manager->Setting()->Rarity == RarityLevels::Legendary);
  // Becomes null when the work ends, so the same manager is drawn afresh on his next shift and
  // replaces the "empty" look.
  _shownManager = manager;
}

void RoomManagerController::OnClicked() {
  if (!IsClickMeant()) return;
  // The screen gets the row's id, empty for other rooms, and the role as a number, which together
  // name the place to fill.
  const ScreenRequest request{.Key = _row ? _row->PlotGroupId : std::string(),
                              .Number = static_cast<double>(Room)};
  Screens::Show("PopupManagers", request);
}

void RoomManagerController::Started() {
  using namespace GameEvents;
  // Must come before LinkManager, which reads the row from this group.
  if (Room == ManagerRoles::GrowRoom) _plotGroup = Engine::FindAbove<PlotGroupComponent>(Object());
  RefreshOn({OnManagerActivated, OnManagerDeactivated, OnPrestige, OnLocationChanged, OnPlotAssigned,
             OnPopupStateChanged, OnFeatureOpened});
  LinkManager();
  FloorControl::Started();
}

// A row that requires a particular manager is exempt: LinkManager gave it that one, and he stays
// linked between shifts.
void RoomManagerController::Step() {
  // A row keeps its manager only for as long as that one works.
  if (_row && _row->HasAssignedManager() && !_rowHasOwnManager && !IsWorking()) _row->SetManagerId(0);
  FloorControl::Step();
}

void RoomManagerController::Fields(Engine::FieldList& f) {
  f("Room", Room);
  f("ManagerButtonRoot", _managerButtonRoot);
  f("ManagerAssignedRoot", _managerAssignedRoot);
  f("ManagerNotAssignedRoot", _managerNotAssignedRoot);
  f("HireManagerRoot", _hireManagerRoot);
  f("BadgeRoot", _badgeRoot);
  f("ShineRoot", _shineRoot);
  f("LegendaryBoostActive", _legendaryBoostActive);
  f("BoostIcon", _boostIcon);
  f("ManagerIcon", _managerIcon);
  f("AssignedManagerRarityToggle", _assignedManagerRarityToggle);
  f("ParticleFloor", _particleFloor, Engine::FieldOption::MayBeAbsent);
  f("OnClicked", &RoomManagerController::OnClicked);
}

void RoomManagerController::ForgetTexts() {
  // With the shown manager forgotten, the next Refresh sets icons and rarity again even if he is
  // still the same.
  _shownManager = nullptr;
  LinkManager();
}

// A manager without a setting counts as not working. Refresh and ShowManager rely on this when
// they use the setting without a test.
bool RoomManagerController::IsWorking() const {
  const auto manager = GetAssignedManager();
  return manager && manager->Setting() && manager->IsBoostActive();
}

void RoomManagerController::LinkManager() {
  if (Room != ManagerRoles::GrowRoom) {
    // A room finds only a manager of its own role.
    RoomState& room = RoomOf(*locationState(), Room);
    // An id that leads to no manager is replaced by -1, so the room no longer counts on one it
    // can't find.
    if (room.HasAssignedManager() && !room.Manager()) room.SetManagerId(-1);
    return;
  }
  _row = _plotGroup ? _plotGroup->State() : nullptr;
  if (!_row || !_row->Setting()) return;
  // The item a row requires may be a manager or something else. Only if a manager is found under
  // that id does the row have its own.
  const auto& own = GameSettingsManager::FindManager(_row->Setting()->RequiredItemId);
  _rowHasOwnManager = static_cast<bool>(own);
  if (!own) return;
  // The card and the manager's state at this location are both created if absent, so the row can
  // be linked to him before he has ever worked.
  gameState()->FindOrCreateManagerState(own->Key);
  _row->SetManagerId(_row->locationState()->FindOrCreateManager(*own)->ManagerId);
}

void RoomManagerController::ShowManager(const ManagerLocationState& manager) {
  const ManagerSetting& setting = *manager.Setting();
  _boostIcon->SetSprite(AssetManager::FindSprite(setting.BoostIconName));
  _managerIcon->SetSprite(setting.HeadSprite());
  // The toggle's entries go by the rarity's name in lower case, such as "legendary".
  _assignedManagerRarityToggle->Show(Strings::ToLower(Engine::EnumName(setting.Rarity)));
  if (_particleFloor && _plotGroup) {
    // Long enough to cross the row.
    const float seconds = static_cast<float>(_plotGroup->PlotCount) + 1.5f;
    // Both ends of the range are equal, so every particle lives equally long: 5.5 seconds for a
    // row of 4 plots.
    _particleFloor->Lifetime = {seconds, seconds};
  }
}

}  // namespace Tovra
