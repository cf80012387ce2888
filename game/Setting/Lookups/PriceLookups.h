#pragma once

#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"

namespace Tovra {

// Renovations, gem prices and curves.
struct PriceLookups {
  static const Engine::Ptr<LocationPrestigeSetting>& FindLocationPrestige(std::string_view locationId,
                                                                          int number);
  static RecordSpan<LocationPrestigeSetting> GetLocationPrestigeSettings(std::string_view locationId);
  static int GetTotalPrestigeCount(std::string_view locationId);

  // The nearest row for a time in a gap between two.
  static const Engine::Ptr<TimeSkipCostSetting>& FindTimeSkipCostBySeconds(double seconds);
  // The rate is that of the country whose cash it is.
  static double FindTimeFromCash(double cash, double baseProfitPerSecond);
  static double FindGemCostFromTokins(double tokins);
  static double FindGemCostForStrainCard(const StrainSetting& strain);
  static double FindGemCostForManagerCard(const ManagerSetting& manager);

  // Null for an unknown curve. Only an event's id matters as the location.
  static const std::vector<CurveSetting>* FindCurve(std::string_view curveId,
                                                    std::string_view locationId = {});
};

}  // namespace Tovra
