#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Shows its object's child "VIP" to those who skip videos, and to all others the child "Ads". Whoever's
// videos earn well sees "Ads" even then.
class AdsVIPToggleComponent final : public BaseComponent {
 public:
  void RefreshToggle();

  void Created() override;
  void Enabled() override { RefreshToggle(); }
};

}  // namespace Tovra
