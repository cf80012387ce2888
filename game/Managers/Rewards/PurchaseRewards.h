#pragma once

#include <string_view>

#include "game/Managers/Rewards/RewardsSource.h"

namespace Tovra {

struct StoreLocationPackageSetting;
struct StorePackageSetting;

// What a product gives to whoever has paid for it. Packages are for the main game, wherever they are
// delivered.
namespace PurchaseRewards {

// False when it names something that no longer exists, and for gears while the player has joined no event that
// could take them: do not sell it then.
bool CanDeliver(const StorePackageSetting& package);
bool CanDeliver(const StoreLocationPackageSetting& package);
// What is known before it is paid for.
RewardsSource BesidesCrate(const StorePackageSetting& package);
RewardsSource BesidesCrate(const StoreLocationPackageSetting& package);
RewardsSource OfPackage(const StorePackageSetting& package);
RewardsSource OfLocationPackage(const StoreLocationPackageSetting& package);
RewardsSource OfEventOffer(const EventOfferSetting& offer, std::string_view eventId);

}  // namespace PurchaseRewards
}  // namespace Tovra
