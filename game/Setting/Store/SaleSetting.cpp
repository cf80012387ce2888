/*
 * Binds a sale's record fields and supplies TrustedClock::Time() to the overloads that take a
 * time, so the rules themselves stay in one place.
 */
#include "game/Setting/Store/SaleSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"

namespace Tovra {

void SaleSetting::Fields(Engine::FieldList& f) {
  f("i", SaleId);
  f("d", DurationHours);
  f("st", SaleType);
  f("l", PurchaseLimit);
  f("m", Multiplier);
  f("sts", StartTimestamp);
  f("ets", EndTimestamp);
}

bool SaleSetting::IsLive() const { return IsLive(TrustedClock::Time()); }

std::int64_t SaleSetting::TimeRemaining() const { return TimeRemaining(TrustedClock::Time()); }

}  // namespace Tovra
