#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Rewards/CrateSkinType.h"

namespace Tovra {

// One step of a schedule of free crates.
struct CrateScheduleSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  int Index = 0;
  std::string BalanceKey;
  CrateSkinType CrateType = CrateSkinType::Crate1;
  std::string LootBoxIdOverride;
  double CooldownTime = 0;
  bool IsOneTime = false;
  std::string RequiredABTestGroup;
};

}  // namespace Tovra
