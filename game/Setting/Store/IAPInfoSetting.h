#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The base of all that real money buys.
struct IAPInfoSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  virtual ~IAPInfoSetting() = default;

  virtual const std::string& InAppProductId() const { return Key; }
  virtual double PriceUSD() const { return 0; }
  // As the provider of purchases writes it, else the dollars.
  std::string PriceFormatted() const;

  std::string Key;
  // What whoever pays by a link gets on top: a currency and its amount, or cards and "3:Strains_E". Types are
  // named as in ERewardType. Both may be empty.
  std::string AdditionalRewardType;
  std::string AdditionalReward;
};

}  // namespace Tovra
