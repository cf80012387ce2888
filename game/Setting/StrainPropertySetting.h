#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// What one strain is worth at one level.
struct StrainPropertySetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // "123%", rounded down.
  std::string ProfitMultiplierFormatted() const;
  double BaseBudValue() const;
  double BaseBudValuePerSecond() const;

  std::string StrainKey;
  int Level = 0;
  // Ranks strains only: production goes by the duration of the strain itself.
  float Duration = 0;
  double ProfitMultiplier = 0;
};

}  // namespace Tovra
