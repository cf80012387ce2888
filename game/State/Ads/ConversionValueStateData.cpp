/*
 * Adds up the revenue behind the conversion value and names the saved fields. The totals are not
 * stored but summed from the lists at each call, so removing an entry would lower them.
 */
#include "game/State/Ads/ConversionValueStateData.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PurchaseTimingData::Fields(Engine::FieldList& f) {
  f("Timestamp", Timestamp);
  f("ProductId", ProductId);
  f("PriceUSD", PriceUSD);
}

void AdViewTimingData::Fields(Engine::FieldList& f) {
  f("Timestamp", Timestamp);
  f("RevenueUSD", RevenueUSD);
}

double ConversionValueStateData::LifetimeIAPRevenueUSD() const {
  // An empty list gives 0; purchases at 4.99 and 0.99 give 5.98.
  double sum = 0;
  for (const PurchaseTimingData& purchase : PurchaseTiming) sum += purchase.PriceUSD;
  return sum;
}

double ConversionValueStateData::LifetimeAdRevenueUSD() const {
  double sum = 0;
  for (const AdViewTimingData& view : AdViewTiming) sum += view.RevenueUSD;
  return sum;
}

void ConversionValueStateData::Fields(Engine::FieldList& f) {
  // Saved data is found by these letters, so one must not change or pass to another field.
  f("a", CurrentConversionValue);
  f("b", ConversionValueLastUpdatedStamp);
  f("c", PurchaseTiming);
  f("d", AdViewTiming);
  f("e", MediationCountry);
}

}  // namespace Tovra
