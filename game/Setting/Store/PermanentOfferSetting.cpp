/*
 * Binds a permanent offer's record fields and writes its price as dollar text with grouped
 * thousands.
 */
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

std::string PermanentOfferSetting::IAPPriceFormatted() const {
  std::string text = Engine::FixedText(IAPPrice, 2);
  // Works leftwards from the point. In "1234567.00" it stands at 7, so commas go in at 4 and then
  // at 1, giving "1,234,567.00". The digit test keeps a comma from following a minus sign.
  for (std::size_t at = text.find('.');
       at != std::string::npos && at > 3 && Strings::IsDigit(text[at - 4]);) {
    at -= 3;
    text.insert(at, 1, ',');
  }
  return "$" + text;
}

}  // namespace Tovra
