#pragma once

#include "game/Setting/Forward.h"

// The crates for those whom the player has brought to the game. The configuration lists them by the number
// that it takes.
namespace Tovra::ReferralCrates {

bool IsUnlocked(const ReferralRewardSetting& crate);
bool IsCollected(const ReferralRewardSetting& crate);
// One waits to be opened.
bool IsAnyUncollected();
// The first that is still locked, or none.
const ReferralRewardSetting* Next();
// Opens it, once, and saves. False for one that is locked or was opened before.
bool Collect(const ReferralRewardSetting& crate);

}  // namespace Tovra::ReferralCrates
