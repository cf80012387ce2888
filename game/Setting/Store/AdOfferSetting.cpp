/*
 * Ties an ad offer's short record names to its members. The names belong to the data, so renaming
 * a member must leave them as they are.
 */
#include "game/Setting/Store/AdOfferSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void AdOfferSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("bk", BalanceKey);
  f("hvv", HVV);
  f("rt", mRewardType);
  f("rv", mRewardValue);
  f("ml", MinLocation);
  f("xl", MaxLocation);
  f("g", GemPrice);
  f("w", Weight);
  f("ico", IconName);
  f("mxpt", MaxPlantedTable);
  f("mipt", MinPlantedTable);
  f("po", PurchaseOption);
  f("ek", EarlyKey);
}

}  // namespace Tovra
