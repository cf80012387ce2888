#pragma once

#include <cstdint>
#include <string>

#include "engine/Forward.h"
#include "game/Managers/Store/PurchaseOrder.h"
#include "game/Setting/Forward.h"

// What each kind of product is called, looks like and gives.
namespace Tovra::ProductGoods {

std::string NameOf(const IAPInfoSetting& product);
const Engine::Sprite* IconOf(const IAPInfoSetting& product);
// In a sentence, for what works from now on and so is nothing that could be revealed; empty for all else.
std::string LastingEffectOf(const IAPInfoSetting& product);

// Empty for what works where the player stands.
std::string WhereItWaits(const IAPInfoSetting& product);

// False when a part of it does not exist or has nowhere to go, and for what the player can have only once.
bool CanDeliver(const IAPInfoSetting& product);
// As it was on offer at that time, with what that way of paying brings on top. The caller saves.
void Deliver(const IAPInfoSetting& product, std::int64_t paidAt,
             EInAppProviders provider = EInAppProviders::AppStore);

}  // namespace Tovra::ProductGoods
