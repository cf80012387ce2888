#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/Managers/SideGigs/ISideGigTypeHandler.h"
#include "game/Managers/SideGigs/Pinata/PinataActivityLogEntry.h"
#include "game/Setting/Forward.h"

namespace Tovra {

struct PinataTeamMemberInfo {
  std::string PlayerId;
  std::string Nickname;
  std::string Avatar;
  std::int64_t CandiesContributed = 0;
};

// All that a screen asks about one team pinata. What it does there goes through the PinataSideGigTypeHandler.
// GameEvents tell of each change: see SideGigEvents.
class IPinataSideGigController : public ISideGigController {
 public:
  using Pinata = Engine::Ptr<PinataSideGigStatsGameSettings>;
  using Reward = Engine::Ptr<PinataSideGigTeamGoalsGameSettings>;

  virtual std::int64_t SecondsRemaining() const = 0;
  virtual bool HasEnded() const = 0;

  // The ring's times and sizes, and the most bats.
  virtual const PinataSideGigGameSettings& Settings() const = 0;
  // Of the ring that closes now, from 0 to 1; 0 while there is none.
  virtual float WhackProgress() const = 0;
  virtual bool IsWhackSwingActive() const = 0;
  // Also of the last one, once it has hit.
  virtual bool IsWhackSwingGoldenBat() const = 0;
  // Until the server has said how bats and team stand, no ring can start. It is asked by itself.
  virtual bool IsWaitingForServer() const = 0;

  // The player's own. Missing where the configuration has none.
  virtual const Pinata& GetCurrentPinataSetting() const = 0;
  // From 1 down to 0.
  virtual float GetCurrentPinataHpPercentage() const = 0;
  virtual int GetPlayerPinataBustCount() const = 0;

  // Bats that can hit. The last of them is the next to swing.
  virtual int GetCurrentBatCount() const = 0;
  virtual int GetCurrentStandardBat() const = 0;
  virtual int GetCurrentGoldenBat() const = 0;
  // 1 for a golden bat, else 0.
  virtual int GetBatLevelAt(int index) const = 0;
  // -1 while none swings.
  virtual int GetWhackSwingBatIndex() const = 0;
  // With those that are on their way.
  virtual bool HasFullStandardBats() const = 0;
  virtual bool HasPendingBatIssues() const = 0;
  // A video may bring a golden bat now.
  virtual bool CanRequestUpgradeFromAd() const = 0;
  virtual float GetGoldenBatAdCooldownRemaining() const = 0;
  // One has been earned, which the server will bring.
  virtual bool IsGoldenBatOnItsWay() const = 0;

  virtual bool HasJoinedTeam() const = 0;
  virtual const std::string& TeamId() const = 0;
  virtual int TeamCandies() const = 0;
  virtual int GetPlayerCandiesContributed() const = 0;
  // Whoever has most first. Empty until the server has answered.
  virtual const std::vector<PinataTeamMemberInfo>& GetTeamRoster() const = 0;

  // The newest first.
  virtual const std::vector<PinataActivityLogEntry>& GetActivityLogEntries() const = 0;
  virtual bool HasCollectableBustEntries() const = 0;
  // The server has yet to answer.
  virtual bool IsCollectingBustEntry(std::string_view entryId) const = 0;

  // By rising thresholds of the team's candy.
  virtual const std::vector<Reward>& RewardTrackSettings() const = 0;
  // The next to reach, or the last. Missing where there are none.
  virtual Reward GetCurrentRewardSetting() const = 0;
  virtual bool HasClaimedReward(const Reward& reward) const = 0;
  // The team has reached it. The player's own bursts are not counted here.
  virtual bool CanClaimReward(const Reward& reward) const = 0;
  virtual int GetTeamRewardsUnlockedAmount() const = 0;
  virtual int GetTeamRewardsClaimedAmount() const = 0;
  // Whoever has burst too few gets none of the team's rewards.
  virtual bool HasBustedMinPinatas() const = 0;
  virtual bool HasRewardsToClaim() const = 0;
};

}  // namespace Tovra
