#pragma once

namespace Tovra {

struct AdOfferSetting;

namespace AdOfferRewards {

// Books what the offer promises, where the player stands, and tells him.
void Give(const AdOfferSetting& offer);

}  // namespace AdOfferRewards
}  // namespace Tovra
