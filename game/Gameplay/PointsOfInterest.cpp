/*
 * Picks the one control on the floor to point the player to, or none. Choose first asks whether
 * production is out of balance. If not, the grow room alone is considered; if so, the slowest room
 * goes first and the others follow. The helpers answer for one room and give null where nothing is
 * worth a tap, which lets the search go on.
 */
#include "game/Gameplay/PointsOfInterest.h"

#include "game/Core/TutorialGates.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Gameplay/Rooms/RoomUpgradeButton.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/RoomState.h"

namespace Tovra::PointsOfInterest {
namespace {

using Target = Engine::Ref<Engine::SceneObject>;

Target InRoom(const RoomController& room) {
  // Being affordable isn't enough: the room must also be the slowest, and the upgrade must pay
  // soon. A room that holds nobody back gets no marker.
  const bool isWorthIt = room.roomState().CanAffordNextMilestone() &&
                         GameStateQuery::Instance()->LowestProducingRole() == room.Role() &&
                         Prospect::PaysSoon(*BaseComponent::gameState()->CurrentLocationState(), room.Role());
  return isWorthIt ? &room.UpgradeButton->Object() : nullptr;
}

// A table that can be planted goes before all that the expansion station has to offer.
Target InGrowRoom(const GrowLocationState& location) {
  if (!TutorialGates::HasReachedStep(TutorialGates::LessonStep::Upgrade)) return nullptr;
  if (const Target table = FirstTableToPlant()) return table;
  const auto station = GrowRoomExpandUI::Instance();
  if (!station) return nullptr;
  switch (GrowRoomExpandUI::CalculateUIState()) {
    case ExpandUIState::ExpansionReady:
      return station->ReadyToExpandActionMarkerTarget;
    case ExpandUIState::PurchaseCanAfford:
      return station->CanAffordExpansionActionMarkerTarget;
    // A renovation is pointed to only when the present level is used up. While a table stands
    // unplanted or an expansion is left, there is no marker.
    case ExpandUIState::RenoBlocked:
      return GrowRoomExpandUI::CanRenovate() && RoomExpansion::IsEveryAvailableTablePlanted(location) &&
                     RoomExpansion::HasReachedMaxExpansionsForCurrentRenovationLevel(location)
                 ? station->ReadyToRenovateActionMarkerTarget
                 : nullptr;
    default:
      return nullptr;
  }
}

}  // namespace

// Takes the first match in the order of the rows and of the tables in them, not the cheapest. The
// scene and its grow room must exist.
Target FirstTableToPlant() {
  for (const auto& row : GameScene::Instance()->GrowRoom->PlotGroups()) {
    for (const auto& table : row->PlotComponents) {
      if (FloorPurchases::CanPlant(*table->plotState())) return table->BuyButtonRoot;
    }
  }
  return nullptr;
}

Target Choose() {
  const auto& state = BaseComponent::gameState();
  if (!state || state->CurrentLocationId == TutorialLocationId) return nullptr;
  const auto& location = state->CurrentLocationState();
  const GameScene& scene = *GameScene::Instance();
  if (!location || scene.GrowRoom->PlotGroups().empty()) return nullptr;
  // Without an assigned plot the location never counts as held up, so the way leads to the grow
  // room first.
  const bool isHeldUp = location->AssignedPlotCount() > 0 &&
                        GameStateQuery::Instance()->IsProductionUnbalanced(location->LocationId);
  if (!isHeldUp) return InGrowRoom(*location);

  const Target shop = InRoom(*scene.Dispensary);
  const Target bottling = InRoom(*scene.ProcessingRoom);
  const Target tables = InGrowRoom(*location);
  const ManagerRoles slowest = GameStateQuery::Instance()->LowestProducingRole();
  // Roles other than these two fall to the tables.
  const Target wanted = slowest == ManagerRoles::Dispensary  ? shop
                        : slowest == ManagerRoles::StockRoom ? bottling
                                                             : tables;
  if (wanted) return wanted;
  // If the dispensary is slowest but its upgrade isn't worth it yet, this can still lead to a
  // table.
  return shop ? shop : bottling ? bottling : tables;
}

}  // namespace Tovra::PointsOfInterest
