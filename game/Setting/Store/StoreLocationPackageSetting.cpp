#include "game/Setting/Store/StoreLocationPackageSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StoreLocationPackageSetting::Fields(Engine::FieldList& f) {
  IAPInfoSetting::Fields(f);
  f("ti", Title);
  f("sc", StoreChestKey);
  f("sc2", StoreChestKey2);
  f("g", Gems);
  f("bd", Tokins);
  f("skp", SkillPoints);
  f("b", BoostKey);
  f("b2", BoostKey2);
  f("p", Price);
  f("loc", Location);
  f("ot", OfferText);
  f("spi", StoreProductId);
  f("pl", PurchaseLimit);
  f("so", PurchaseOrder);
  f("fh", FeatureHUD);
  f("fhi", FeatureHUDIcon);
  f("tg", TestGroup);
}

}  // namespace Tovra
