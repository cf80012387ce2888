/*
 * Binds what a strain is worth at one level, and derives from it a percentage text and a bud's
 * value, whole or per second, with the help of the default settings.
 */
#include "game/Setting/StrainPropertySetting.h"

#include <cmath>

#include "engine/Core/NumberText.h"
#include "engine/Records/FieldList.h"
#include "game/Setting/DefaultSettings.h"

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

double StrainPropertySetting::BaseBudValue() const {
  return ProfitMultiplier * defaultSettings().StrainBaseProfit;
}

double StrainPropertySetting::BaseBudValuePerSecond() const {
  const float seconds = Duration + defaultSettings().WalkTimeBetweenPlants;
  // Without a duration the result is 0, although the walk time alone could make the divisor
  // positive.
  return Duration > 0 && seconds > 0 ? BaseBudValue() / seconds : 0;
}

}  // namespace Tovra
