/*
 * Shows on a badge how many milestone drops wait, and opens them on a click.
 */
#include "game/UI/Popup/Rewards/MilestoneDropCrateUIController.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/UI/Messages/Say.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MilestoneDropCrateUIController> RegisteredMilestoneDropCrateUIController;

}  // namespace

void MilestoneDropCrateUIController::Clicked() {
  // False means that nothing was opened, so the player is told how to earn some.
  if (!HeldItems::OpenMilestoneDrops()) Say("upgrade-to-earn", "Upgrade tables to earn cards!");
}

void MilestoneDropCrateUIController::Started() {
  const auto show = [this] {
    const int pending = HeldItems::PendingMilestoneDrops();
    BadgeRoot->SetActive(pending > 0);
    PendingCardCountLabel->SetText(std::to_string(pending));
  };
  // The function that counts the drops is itself what is followed, so the badge needs no event of
  // its own. At 0 the badge hides, though its label is still written.
  KeepFresh(show, {HeldItems::PendingMilestoneDrops});
}

void MilestoneDropCrateUIController::Fields(Engine::FieldList& f) {
  f("BadgeRoot", BadgeRoot);
  f("PendingCardCountLabel", PendingCardCountLabel);
  f("Clicked", &MilestoneDropCrateUIController::Clicked);
}

}  // namespace Tovra
