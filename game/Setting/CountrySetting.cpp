#include "game/Setting/CountrySetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void CountrySetting::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("name", Name);
  f("locations", Locations);
  f("plotMilestones", PlotMilestones);
  f("dispensaryMilestones", DispensaryMilestones);
  f("processingMilestones", ProcessingMilestones);
  f("unlockCost", UnlockCost);
  f("unlockCurrency", UnlockCostCountryCurrency);
  f("cashIcon", CashIconName);
  f("flagIcon", FlagIconName);
  f("namea", NameAbbreviation);
  f("travelAnimation", travelAnimation);
}

}  // namespace Tovra
