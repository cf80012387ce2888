#include "game/Setting/Store/IAPInfoSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/Store/IAPManager.h"

namespace Tovra {

void IAPInfoSetting::Fields(Engine::FieldList& f) { f("k", Key); }

std::string IAPInfoSetting::PriceFormatted() const {
  return IAPManager::GetLocalizedPriceFor(InAppProductId(), PriceUSD());
}

}  // namespace Tovra
