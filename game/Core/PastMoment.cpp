/*
 * Lets the clock correct a saved moment whenever it is read as a number, and saves and loads it as
 * a plain 64-bit integer.
 */
#include "game/Core/PastMoment.h"

#include "game/Core/TrustedClock.h"

namespace Tovra {

PastMoment::operator std::int64_t() const {
  TrustedClock::BringBack(_time);
  return _time;
}

}  // namespace Tovra

namespace Engine {

using Tovra::PastMoment;

bool TypeOf<PastMoment>::ReadNumber(void* value, std::string_view digits) const {
  return ValueTypeOf<std::int64_t>.ReadNumber(&static_cast<PastMoment*>(value)->_time, digits);
}

bool TypeOf<PastMoment>::ReadString(void* value, std::string_view text) const {
  return ValueTypeOf<std::int64_t>.ReadString(&static_cast<PastMoment*>(value)->_time, text);
}

// Takes the field itself, without the conversion above, so saving doesn't correct a moment that
// nobody has read.
void TypeOf<PastMoment>::Write(JsonWriter& writer, const void* value) const {
  ValueTypeOf<std::int64_t>.Write(writer, &static_cast<const PastMoment*>(value)->_time);
}

}  // namespace Engine
