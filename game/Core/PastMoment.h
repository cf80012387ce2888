#pragma once

#include <cstdint>

#include "engine/Records/SimpleTypes.h"

namespace Tovra {

// When something last happened, in the saved game. The machine's calendar may have been ahead at that time
// and be right again: a moment still to come then counts as now, since nobody waits for years.
class PastMoment {
 public:
  PastMoment() = default;
  PastMoment(std::int64_t time) : _time(time) {}

  operator std::int64_t() const;

 private:
  friend Engine::TypeOf<PastMoment>;

  // Settled when it is first read after the clock was set back.
  mutable std::int64_t _time = 0;
};

}  // namespace Tovra

// Saved as the number that it is.
template <>
struct Engine::TypeOf<Tovra::PastMoment> final : AssignedType<Tovra::PastMoment> {
  bool ReadNumber(void* value, std::string_view digits) const override;
  bool ReadString(void* value, std::string_view text) const override;
  void Write(JsonWriter& writer, const void* value) const override;
};
