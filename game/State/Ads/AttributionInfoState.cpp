/*
 * Ties the attribution record to its saved keys, which differ from the members in their first
 * letter, so a member can be renamed without touching them.
 */
#include "game/State/Ads/AttributionInfoState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void AttributionInfoState::Fields(Engine::FieldList& f) {
  f("network", Network);
  f("adgroup", Adgroup);
  f("campaign", Campaign);
  f("creative", Creative);
  f("clickLabel", ClickLabel);
  f("trackerName", TrackerName);
  f("trackerToken", TrackerToken);
  f("costType", CostType);
  f("costAmount", CostAmount);
  f("costCurrency", CostCurrency);
}

}  // namespace Tovra
