#pragma once

#include <optional>

#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Setting/Forward.h"
#include "game/State/SideGigs/PinataSideGigState.h"

namespace Tovra {

// How well a hit was timed.
enum class EPinataMinigameResult { OK, GOOD, PERFECT };
constexpr auto EnumNames(EPinataMinigameResult) { return "OK, GOOD, PERFECT"; }

// What one swing is worth, before it has any effect.
struct PinataWhackResult {
  EPinataMinigameResult HitQuality = EPinataMinigameResult::OK;
  int Damage = 0;
  int Candy = 0;
  Engine::Ptr<PinataBatCharge> Charge;
};

// What a hit has done. All of it is the player's already.
struct PinataWhackSubmitResult {
  EPinataMinigameResult HitQuality = EPinataMinigameResult::OK;
  int CandyEarned = 0;
  bool WasGoldenBat = false;
  // The rest is about the pinata that it burst, if it did.
  bool Busted = false;
  // For RewardManager::ShowPopupForRewards, once the burst has been seen.
  std::optional<RewardsSource> BustRewardsSource;
  Engine::Ptr<PinataSideGigStatsGameSettings> BustedPinata;
  // The player's first, second and so on.
  int BustedPinataCount = 0;
};

}  // namespace Tovra
