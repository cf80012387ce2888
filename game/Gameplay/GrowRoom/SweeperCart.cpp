/*
 * Presents a row's stock through the heap on the same object. Fill and bud pictures are set
 * separately, and Created must have found the heap before either is touched.
 */
#include "game/Gameplay/GrowRoom/SweeperCart.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/TableBasket.h"
#include "game/Gameplay/GrowRoom/TrackedStrainValues.h"
#include "game/State/Locations/PlotState.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<SweeperCart> RegisteredSweeperCart;

float SweeperCart::Fill() const { return _heap->Fill(); }

void SweeperCart::SetFill(float fill) { _heap->SetFill(fill); }

void SweeperCart::Refresh() { _heap->Refresh(); }

void SweeperCart::RefreshBudImages(const PlotGroupComponent& row) {
  TrackedStrainValues load;
  // Each table has buds of its own, also beside one with the same strain.
  load.CombineStatsByStrain = false;
  for (const Ref<PlotComponent>& plot : row.PlotComponents) {
    // The amount in each planted table's record is its weight in the mix, so a table holding 30
    // counts for more than one holding 10.
    if (plot->IsAssigned()) load.AddStrainValue(plot->BudSprite(), plot->plotState()->ProductionAmount);
  }
  _heap->Mix(load);
}

void SweeperCart::Created() { _heap = FindOn<TableBasket>(Object()); }

}  // namespace Tovra
