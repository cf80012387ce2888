#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A table: what it costs and what it yields.
struct PlotSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  int Index = 0;
  std::string LocationId;
  double UnlockCost = 0;
  double InitialPrice = 0;
  float PriceMultipler = 0;
  double InitialProfit = 0;
  std::string TableType;
  std::string RequiredStrainKey;
  int RequiredStrainLevel = 0;
  std::string TableOverride;
  int Order = 0;
  bool RequiresPrevious = true;
};

}  // namespace Tovra
