#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A rule by which cards or tokins are offered in exchange for others.
struct TradeSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string MinLocation;
  std::string MaxLocation;
  // What is given, then what is received: "s" strain cards, "m" manager cards, "t" tokins.
  std::string TradeType;
  // The key of a card or the first letter of a rarity, like the output type.
  std::string TradeInputType;
  float InputValue = 0;
  std::string TradeOutputType;
  float OutputValue = 0;
  int MinInputQuantity = 0;
  int MaxInputQuantity = 0;
  bool RequiresAd = false;
  int SelectionWeight = 0;
};

}  // namespace Tovra
