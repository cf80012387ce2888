#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// A purchase that counts towards the conversion value.
struct PurchaseTimingData {
  void Fields(Engine::FieldList& f);

  std::int64_t Timestamp = 0;
  std::string ProductId;
  double PriceUSD = 0;
};

// A paid ad view that counts towards the conversion value.
struct AdViewTimingData {
  void Fields(Engine::FieldList& f);

  std::int64_t Timestamp = 0;
  double RevenueUSD = 0;
};

// The conversion value that was last reported, and what it is made from.
struct ConversionValueStateData {
  // In all, of what counts.
  double LifetimeIAPRevenueUSD() const;
  int TotalPurchaseCount() const { return static_cast<int>(PurchaseTiming.size()); }
  double LifetimeAdRevenueUSD() const;
  int TotalAdViews() const { return static_cast<int>(AdViewTiming.size()); }

  void Fields(Engine::FieldList& f);

  int CurrentConversionValue = 0;
  std::int64_t ConversionValueLastUpdatedStamp = 0;
  std::vector<PurchaseTimingData> PurchaseTiming;
  std::vector<AdViewTimingData> AdViewTiming;
  std::string MediationCountry;
};

}  // namespace Tovra
