#include "game/UI/Hud/InventoryButtonController.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/TimeManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<InventoryButtonController> RegisteredInventoryButtonController;

}  // namespace

void InventoryButtonController::OnClicked() { Screens::Show("PopupInventory", {.Source = "hud"}); }

void InventoryButtonController::Started() {
  // Free crates come with time, and go while a screen is open.
  KeepFresh([this] { Refresh(); },
            {[this] { return TimeManager::Time() >= _nextCrateTime; }, HeldItems::PendingMilestoneDrops,
             GameEvents::OnInventoryChanged, GameEvents::OnLocationChanged, GameEvents::OnPopupStateChanged});
}

void InventoryButtonController::Fields(Engine::FieldList& f) {
  f("BadgeRoot", BadgeRoot);
  f("BadgeLabel", BadgeLabel);
  f("OnClicked", &InventoryButtonController::OnClicked);
}

void InventoryButtonController::Refresh() {
  const double wait = ChestUtils::SecondsToNextCrate();
  _nextCrateTime = wait > 0 ? TimeManager::Time() + static_cast<std::int64_t>(wait) : INT64_MAX;
  const int count = HeldItems::Count();
  BadgeRoot->SetActive(count > 0);
  BadgeLabel->SetText(std::to_string(count));
}

}  // namespace Tovra
