/*
 * Lets animation clips switch off, destroy or re-sort the object of a flying bud. The components
 * hold no timing of their own; each call acts at once on the object that the layout gave them.
 * Fields publishes the methods under fixed names, which must match those that the clips call.
 */
#include "game/Gameplay/GrowRoom/FlyingBuds.h"

#include "engine/Scene/Registrations.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<BudToConveyorAnimationController, BasketBudToCartAnimationController,
                             CartBudToHopperAnimationController>
    RegisteredFlyingBuds;

void BudToConveyorAnimationController::HideBud() { _plantBud->SetActive(false); }

// This ends the object, where HideBud only switches it off, so it has to be the last call of the
// flight.
void BudToConveyorAnimationController::DestroyBud() { _plantBud->Destroy(); }

void BudToConveyorAnimationController::Fields(FieldList& f) {
  f("plantBud", _plantBud);
  f("HideBud", &BudToConveyorAnimationController::HideBud);
  f("DestroyBud", &BudToConveyorAnimationController::DestroyBud);
}

void BasketBudToCartAnimationController::HideBud() { _basketBud->SetActive(false); }

void BasketBudToCartAnimationController::Fields(FieldList& f) {
  f("basketBud", _basketBud);
  f("HideBud", &BasketBudToCartAnimationController::HideBud);
}

// The order stays at 3 until SortBehindHopper sets it back to 0.
void CartBudToHopperAnimationController::SortInFrontOfHopper() { _budSortingGroup->sorting().SetOrder(3); }

void CartBudToHopperAnimationController::SortBehindHopper() { _budSortingGroup->sorting().SetOrder(0); }

void CartBudToHopperAnimationController::Fields(FieldList& f) {
  f("BudSortingGroup", _budSortingGroup);
  f("SortInFrontOfHopper", &CartBudToHopperAnimationController::SortInFrontOfHopper);
  f("SortBehindHopper", &CartBudToHopperAnimationController::SortBehindHopper);
}

}  // namespace Tovra
