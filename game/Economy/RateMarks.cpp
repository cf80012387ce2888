#include "game/Economy/RateMarks.h"

namespace Tovra::RateMarks {

void LocationChanged(std::string_view) {}
void ProfitMultipliersChanged() {}
void EverythingChanged() {}

}  // namespace Tovra::RateMarks
