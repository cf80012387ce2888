/*
 * Holds the cash of one country and its lifetime totals. Each change first passes IsFinite, which
 * logs and refuses. AddCash and DeductCash then turn a negative amount into 0 through NotNegative,
 * update balance and totals, and only then raise their events. SetCash leaves the totals alone.
 */
#include "game/State/Locations/CountryState.h"

#include <algorithm>
#include <cmath>

#include "engine/Records/FieldList.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Money.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {
namespace {

bool IsFinite(double amount, std::string_view attempt) {
  if (std::isfinite(amount)) return true;
  Quelmar::Dev::LogError("Attempt to " + std::string(attempt) + " Infinity amount to cash");
  return false;
}

}  // namespace

Engine::Ptr<CountrySetting> CountryState::Setting() const {
  return GameSettingsManager::FindCountry(CountryId);
}

bool CountryState::IsEvent() const { return GameSettingsManager::IsEventId(CountryId); }

bool CountryState::IsCountryConfigEnabled() const {
  const DefaultSettings& defaults = defaultSettings();
  if (CountryId == CountryIds::Canada) return defaults.IsCanadaUnlockable;
  if (CountryId == CountryIds::Europe) return defaults.IsEuropeUnlockable;
  if (CountryId == CountryIds::Moon) return defaults.IsMoonUnlockable;
  if (CountryId == CountryIds::Britain) return defaults.IsBritainUnlockable;
  if (CountryId == CountryIds::Australia) return defaults.IsAustraliaUnlockable;
  // A country without a switch of its own, or a live event, counts as enabled.
  return true;
}

bool CountryState::IsCountryConfigVisible() const { return defaultSettings().IsAustraliaVisible; }

bool CountryState::HasCash(double amount) const {
  // Compares without rounding, and a price of NotForSale or more is never covered.
  return IsFinite(amount, "Deduct") && amount >= 0 && amount <= _cash && amount < Money::NotForSale;
}

void CountryState::AddCash(double amount) {
  if (!IsFinite(amount, "add")) return;
  amount = NotNegative(amount, "added to");
  _cash = Money::Sum(_cash, amount);
  LifeTimeEarning = Money::Sum(LifeTimeEarning, amount);
  GameEvents::Trigger_CashChanged();
  GameEvents::Trigger_CashAdded(CountryId, amount);
}

bool CountryState::DeductCash(double amount, const std::function<void()>& deliver) {
  if (!IsFinite(amount, "Deduct")) return false;
  amount = NotNegative(amount, "deducted from");
  // Cash of 9.2 pays for 10.7, since 10 <= 10, and then falls to 0 rather than to -0.8. The
  // comparison is negated so that a balance that is no number refuses too.
  if (amount == Money::NotForSale || !(std::floor(amount) <= std::ceil(_cash))) return false;
  // The total and the event carry the full 10.7, though the price counted against the cash is 10.
  LifeTimeSpend = Money::Sum(LifeTimeSpend, amount);
  _cash = std::max(0.0, _cash - std::floor(amount));
  if (deliver) deliver();
  GameEvents::Trigger_CashChanged();
  GameEvents::Trigger_CashRemoved(CountryId, amount);
  return true;
}

void CountryState::SetCash(double amount) {
  if (IsFinite(amount, "Set")) _cash = std::clamp(amount, 0.0, Money::MostCash);
}

double CountryState::NotNegative(double amount, std::string_view attempt) const {
  // Callers carry on with the 0, so a negative amount is logged but does not stop them.
  if (amount >= 0) return amount;
  Quelmar::Dev::LogCrashReportException("A negative amount of: " + Engine::ShortestText(amount) +
                                        " was attempted to be " + std::string(attempt) +
                                        " CountryId: " + CountryId);
  return 0;
}

void CountryState::Fields(Engine::FieldList& f) {
  f("id", CountryId);
  f("u", IsUnlocked);
  f("lte", LifeTimeEarning);
  f("lts", LifeTimeSpend);
  f("c", _cash);
  f("tcbc", TotalCountryBoostCount);
}

}  // namespace Tovra
