#include "game/State/Locations/DispensaryState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

DispensaryState::DispensaryState(std::string_view locationId) : DispensaryState() {
  LocationId = locationId;
  SetHasWorkerPlayedStartAnimation(false);
}

// The saved game holds the getter's answer and reads it back into the flag, so the two are kept alike.
void DispensaryState::SetHasWorkerPlayedStartAnimation(bool value) {
  _hasWorkerPlayedStartAnimation = value || LocationId != TutorialLocationId;
}

void DispensaryState::Fields(Engine::FieldList& f) {
  StateWithLevelMilestones::Fields(f);
  f("l", LocationId);
  f("pm", ProfitMultiplier);
  f("ans", _hasWorkerPlayedStartAnimation);
  f("ttm", TransactionTimeMultiplier);
  f("csm", CustomerSpeedMultiplier);
  f("crm", CustomerRateMultiplier);
  f("mid", ManagerId);
  f("mpc", ManagerPurchaseCount);
  f("tcsc", TapCustomerSaleCount);
  f("b", Balance);
  f("ceb", ConcentratesProductsBalance);
  f("hto", _hasTappedToOpenRoom);
  f("hpa", _hasPurchasedAutomation);
  f("HasWorkerPlayedStartAnimation", _hasWorkerPlayedStartAnimation);
}

}  // namespace Tovra
