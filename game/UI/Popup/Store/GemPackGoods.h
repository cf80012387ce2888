#pragma once

#include <string_view>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/Store/StoreGoodsWidget.h"

namespace Tovra {

class StoreGoodsSection;

// A pack of gems as every store shows it.
StoreGoods GemPackGoods(const StoreGemOfferSetting& pack);

// The section belongs to a store, and is what the purchase ends with.
void BuyGemPack(std::string_view key, const StoreGoodsSection& section);

}  // namespace Tovra
