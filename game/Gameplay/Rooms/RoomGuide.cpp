/*
 * Turns a Destination into an object on the current floor and rides the camera to it. LeadTo
 * closes the screens, has Find look up the object, and on arrival opens the details popup where
 * one belongs to the room. The texts and icons come from the visual of the room's manager. The
 * lookups use GameScene without a check, so the scene must exist before anyone is led.
 */
#include "game/Gameplay/Rooms/RoomGuide.h"

#include "engine/Scene/Search.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/Controls/GrowRoomExpandUI.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/Managers/RoomManagerController.h"
#include "game/Gameplay/PointsOfInterest.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Gameplay/Rooms/RoomUpgradeButton.h"
#include "game/Input/TouchController.h"
#include "game/Setting/Language.h"
#include "game/Skins/ManagerVisualSO.h"
#include "game/State/Destination.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra::RoomGuide {
namespace {

// Fast enough to cross the largest business in a moment, and slow enough to see the way.
constexpr float RideSpeed = 5000;

using Place = Engine::Ref<Engine::SceneObject>;

// What the grow room can have now, in the order in which EconomyQueries::GrowRoomUpgradesReady looks for it.
Place FindTableToRaise() {
  // Tries a table to plant, then the first assigned table whose next milestone the cash covers,
  // then the expansion if it is on offer. Failing these it takes the last assigned table, or plot
  // 1 if there is none. With cash of 500 and milestones at 800 and 400, the second table is
  // chosen.
  GameScene& scene = *GameScene::Instance();
  if (const Place table = PointsOfInterest::FirstTableToPlant()) return table;
  const auto here = BaseComponent::gameState()->CurrentLocationState();
  const double cash = here->countryState()->Cash();
  // Without a plant, where the first one goes.
  const auto first = scene.FindPlot(1);
  Place last = first ? &first->Object() : nullptr;
  for (const auto& table : scene.GetPlotComponents()) {
    if (!table->IsAssigned()) continue;
    last = table->Object();
    if (cash >= table->plotState()->GetNextMilestoneUpgradePrice()) return last;
  }
  // Asked only after the loop, so a milestone that can be paid comes before an expansion.
  const auto station = GrowRoomExpandUI::Instance();
  return station && RoomExpansion::IsOnOffer(*here) ? &station->Object() : last;
}

Place FindRoom(ManagerRoles room) {
  GameScene& scene = *GameScene::Instance();
  if (room == ManagerRoles::StockRoom) return scene.ProcessingRoom->UpgradeButton->Object();
  if (room == ManagerRoles::Dispensary) return scene.Dispensary->UpgradeButton->Object();
  // Every role but the two above ends here, None included.
  return FindTableToRaise();
}

// An empty row takes the first panel found for the room. Otherwise the panel's post must also
// belong to the plot group of that name.
Place FindManagerPanel(ManagerRoles room, std::string_view row) {
  for (const auto& panel : Engine::FindAllBelow<RoomManagerController>(GameScene::Instance()->Object())) {
    if (panel->Room == room && (row.empty() || panel->Post().PlotGroupId == row)) return panel->Object();
  }
  return nullptr;
}

// Null means that there is nothing to ride to, and LeadTo then leaves the camera where it is.
Place Find(const Destination& spot) {
  switch (spot.At) {
    case Spot::Room:
      return FindRoom(spot.Room);
    case Spot::Manager:
      return FindManagerPanel(spot.Room, spot.Key);
    case Spot::Table: {
      const auto table = GameScene::Instance()->FindPlot(spot.Table);
      return table ? &table->Object() : nullptr;
    }
    case Spot::Expansion:
      return GrowRoomExpandUI::Instance() ? &GrowRoomExpandUI::Instance()->Object() : nullptr;
    case Spot::None:
      break;
  }
  return nullptr;
}

}  // namespace

std::string NameOf(ManagerRoles room) {
  return Language::Lookup(ManagerVisualSO::GetVisualForRoom(room)->roomName);
}

const Engine::Sprite* IconOf(ManagerRoles room) { return ManagerVisualSO::GetVisualForRoom(room)->roomIcon; }

std::string WhyNoProfit(ManagerRoles slowest) {
  if (slowest == ManagerRoles::None) return {};
  return Strings::Format(Language::Lookup("business-held-up", "No extra profit yet:\n{0} is too slow"),
                         {NameOf(slowest)});
}

void ScrollTo(const Engine::SceneObject& place, std::function<void()> onArrival) {
  TouchController::Instance()->draggableCamera->ScrollToTransform(place.transform(), RideSpeed,
                                                                  std::move(onArrival));
}

void LeadTo(const Destination& spot) {
  // This comes before the lookup, so the screens close even when no place is found.
  Screens::HideAll();
  const Place place = Find(spot);
  if (!place) return;
  // The two fields are copied because the callback runs after the ride, when a temporary
  // Destination, such as the one made below, is gone.
  ScrollTo(*place, [at = spot.At, room = spot.Room] {
    // Only a whole room has details to open. For the grow room the ride simply ends at the object
    // that was found.
    if (at != Spot::Room) return;
    if (room == ManagerRoles::StockRoom) Screens::Show("PopupProcessingRoomDetails");
    if (room == ManagerRoles::Dispensary) Screens::Show("PopupDispensaryDetails");
  });
}

// Table and Key keep their defaults, since Find does not read them for a room.
void LeadTo(ManagerRoles room) { LeadTo({.At = Spot::Room, .Room = room}); }

}  // namespace Tovra::RoomGuide
