#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The cash of a country or of a live event, and whether it is open.
struct CountryState : BaseNonComponent {
  CountryState() = default;
  explicit CountryState(std::string_view countryId) : CountryId(countryId) {}

  void Fields(Engine::FieldList& f);

  std::string CountryId;
  bool IsUnlocked = false;
  double LifeTimeEarning = 0;
  double LifeTimeSpend = 0;
  double Cash = 0;
  int TotalCountryBoostCount = 0;
};

}  // namespace Tovra
