/*
 * Opens the inventory and keeps a badge with the number of held items. The work of a doober button
 * stays with the base class, and Refresh is added on top, run again when pending drops, the
 * inventory or the location change.
 */
#include "game/UI/Hud/InventoryButtonController.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<InventoryButtonController> RegisteredInventoryButtonController;

}  // namespace

void InventoryButtonController::OnClicked() { Screens::Show("PopupInventory", {.Source = "hud"}); }

void InventoryButtonController::Started() {
  // The override replaces the base method, so the base has to be started by hand, as in Fields.
  DooberButton::Started();
  KeepFresh([this] { Refresh(); }, {HeldItems::PendingMilestoneDrops, GameEvents::OnInventoryChanged,
                                    GameEvents::OnLocationChanged});
}

void InventoryButtonController::Fields(Engine::FieldList& f) {
  DooberButton::Fields(f);
  f("BadgeRoot", BadgeRoot);
  f("BadgeLabel", BadgeLabel);
  f("OnClicked", &InventoryButtonController::OnClicked);
}

void InventoryButtonController::Refresh() {
  const int count = HeldItems::Count();
  // At 0 the badge is hidden, though its label is still written.
  BadgeRoot->SetActive(count > 0);
  BadgeLabel->SetText(std::to_string(count));
}

}  // namespace Tovra
