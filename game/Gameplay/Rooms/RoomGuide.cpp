#include "game/Gameplay/Rooms/RoomGuide.h"

#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Gameplay/Rooms/RoomUpgradeButton.h"
#include "game/Input/TouchController.h"
#include "game/Setting/Language.h"
#include "game/Skins/ManagerVisualSO.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra::RoomGuide {
namespace {

// Fast enough to cross the largest business in a moment, and slow enough to see the way.
constexpr float RideSpeed = 5000;

Engine::Ref<Engine::SceneObject> PlaceOf(ManagerRoles room) {
  GameScene& scene = *GameScene::Instance();
  if (room == ManagerRoles::StockRoom) return scene.ProcessingRoom->UpgradeButton->Object();
  if (room == ManagerRoles::Dispensary) return scene.Dispensary->UpgradeButton->Object();
  // Without a plant, where the first one goes.
  const auto first = scene.FindPlot(1);
  Engine::Ref<Engine::SceneObject> last = first ? &first->Object() : nullptr;
  for (const auto& table : scene.GetPlotComponents()) {
    if (table->IsAssigned()) last = table->Object();
  }
  return last;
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

void LeadTo(ManagerRoles room) {
  Screens::HideAll();
  const Engine::Ref<Engine::SceneObject> place = PlaceOf(room);
  if (!place) return;
  ScrollTo(*place, [room] {
    if (room == ManagerRoles::StockRoom) Screens::Show("PopupProcessingRoomDetails");
    if (room == ManagerRoles::Dispensary) Screens::Show("PopupDispensaryDetails");
  });
}

void LeadToPlant(std::string_view strainKey) {
  Screens::HideAll();
  for (const auto& table : GameScene::Instance()->GetPlotComponents()) {
    if (table->IsAssigned() && table->plotState()->StrainKey == strainKey) return ScrollTo(table->Object());
  }
}

}  // namespace Tovra::RoomGuide
