#include "game/Setting/StrainPropertySetting.h"

#include <cmath>

#include "engine/Core/NumberText.h"
#include "engine/Records/FieldList.h"

namespace Tovra {

void StrainPropertySetting::Fields(Engine::FieldList& f) {
  f("k", StrainKey);
  f("l", Level);
  f("d", Duration);
  f("p", ProfitMultiplier);
}

std::string StrainPropertySetting::ProfitMultiplierFormatted() const {
  // 1.15 times 100 falls just short of 115.
  constexpr double Slack = 1e-9;
  return Engine::FixedText(std::floor(ProfitMultiplier * 100 + Slack), 0) + "%";
}

}  // namespace Tovra
