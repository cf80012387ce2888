#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The cash of a country or of a live event, and whether it is open.
struct CountryState : BaseNonComponent {
  CountryState() = default;
  explicit CountryState(std::string_view countryId) : CountryId(countryId) {}

  Engine::Ptr<CountrySetting> Setting() const;
  bool IsEvent() const;
  bool IsCountryConfigEnabled() const;
  bool IsCountryConfigVisible() const;
  double ProfitPerSecond() const;
  double BaseProfitPerSecond() const;

  // An amount that is infinite or no number is refused, and a negative one counts as 0.
  double Cash() const { return _cash; }
  bool HasCash(double amount) const;
  void AddCash(double amount);
  // Takes the whole units of the amount, from cash that is rounded up. What was bought is delivered before
  // any listener hears of the payment, so that none can buy it again or keep it from arriving.
  bool DeductCash(double amount, const std::function<void()>& deliver = {});
  // Raises no event.
  void SetCash(double amount);

  void Fields(Engine::FieldList& f);

  std::string CountryId;
  bool IsUnlocked = false;
  double LifeTimeEarning = 0;
  double LifeTimeSpend = 0;
  int TotalCountryBoostCount = 0;

 private:
  double NotNegative(double amount, std::string_view attempt) const;

  double _cash = 0;
};

}  // namespace Tovra
