#pragma once

#include <string_view>

#include "game/Managers/Rewards/RewardsSource.h"

namespace Tovra {

struct StoreLocationPackageSetting;
struct StorePackageSetting;

// What a product gives to whoever has paid for it. Packages are for the main game, wherever they are
// delivered.
namespace PurchaseRewards {

// In full, with all that they name and show. Gears need an event that uses them.
bool CanDeliver(const StorePackageSetting& package);
bool CanDeliver(const StoreLocationPackageSetting& package);
bool CanDeliver(const EventOfferSetting& offer, std::string_view eventId);
// What is known before it is paid for.
RewardsSource BesidesCrate(const StorePackageSetting& package);
RewardsSource BesidesCrate(const StoreLocationPackageSetting& package);
RewardsSource OfPackage(const StorePackageSetting& package);
RewardsSource OfLocationPackage(const StoreLocationPackageSetting& package);
RewardsSource OfEventOffer(const EventOfferSetting& offer, std::string_view eventId);
// What a payment by link brings on top.
void AddAdditional(RewardsSource& source, const IAPInfoSetting& product);

}  // namespace PurchaseRewards
}  // namespace Tovra
