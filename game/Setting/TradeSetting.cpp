/*
 * Binds the short keys of a trade rule. The locations "mi" and "ma" differ by one letter from the
 * quantities "mii" and "mai".
 */
#include "game/Setting/TradeSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TradeSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("mi", MinLocation);
  f("ma", MaxLocation);
  f("tt", TradeType);
  f("it", TradeInputType);
  f("iv", InputValue);
  f("ot", TradeOutputType);
  f("ov", OutputValue);
  f("mii", MinInputQuantity);
  f("mai", MaxInputQuantity);
  f("ra", RequiresAd);
  f("sw", SelectionWeight);
}

}  // namespace Tovra
