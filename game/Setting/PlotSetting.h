#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A table: what it costs and what it yields.
struct PlotSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // A variant's key is that of its table, "::" and a text of its own.
  bool IsVariant() const { return Key.find("::") != std::string::npos; }
  double UnlockCost() const { return _unlockCost; }
  void SetUnlockCost(double value) { _unlockCost = value; }
  double TotalUnlockCost() const { return UnlockCost(); }
  // The factor on the initial price, not the price itself.
  double GetUpgradePriceForLevel(int level) const;

  std::string Key;
  int Index = 0;
  std::string LocationId;
  double InitialPrice = 0;
  float PriceMultipler = 0;
  double InitialProfit = 0;
  std::string TableType;
  std::string RequiredStrainKey;
  int RequiredStrainLevel = 0;
  std::string TableOverride;
  int Order = 0;
  bool RequiresPrevious = true;

 private:
  double _unlockCost = 0;
};

}  // namespace Tovra
