#pragma once

#include <string_view>

#include "engine/Core/Mortal.h"
#include "game/Setting/Forward.h"
#include "game/UI/Popup/Store/StoreGoodsWidget.h"

namespace Tovra {

// A pack of gems as every store shows it.
StoreGoods GemPackGoods(const StoreGemOfferSetting& pack);

void BuyGemPack(std::string_view key, const Engine::Mortal& owner);

}  // namespace Tovra
