#include "game/Setting/Store/IAPInfoSetting.h"

#include "engine/Core/NumberText.h"
#include "engine/Records/FieldList.h"

namespace Tovra {

void IAPInfoSetting::Fields(Engine::FieldList& f) { f("k", Key); }

std::string IAPInfoSetting::PriceFormatted() const {
  return Engine::FloatText(static_cast<float>(PriceUSD()));
}

}  // namespace Tovra
