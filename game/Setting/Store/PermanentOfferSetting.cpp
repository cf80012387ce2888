#include "game/Setting/Store/PermanentOfferSetting.h"

#include "engine/Core/NumberText.h"
#include "engine/Records/FieldList.h"
#include "game/Util/Strings.h"

namespace Tovra {

void PermanentOfferSetting::Fields(Engine::FieldList& f) {
  IAPInfoSetting::Fields(f);
  f("o", Order);
  f("oid", OfferId);
  f("rp", RequiredPurchase);
  f("pl", PurchaseLimit);
  f("co", CalloutText.English);
  f("rnr", RequiredRenovation);
  f("gc", GemCost);
  f("iapc", IAPPrice);
  f("iapk", IAPProductId);
  f("ico", IconName);
  f("hico", HudIconName);
  f("rt", RewardType);
  f("rq", RewardQuantity);
  f("rv", RewardValue);
}

}  // namespace Tovra
