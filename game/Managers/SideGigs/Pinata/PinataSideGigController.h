#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <set>

#include "game/Managers/SideGigs/Pinata/PinataSideGigActivityLogSubController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigBatSubController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigPinataSubController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigRewardSubController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTeamSubController.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigWhackSubController.h"
#include "game/Online/Backoff.h"

namespace Tovra {

struct PinataSideGigState;

// One team pinata, over its record in the saved game: what its parts do together, and what they tell others.
class PinataSideGigController final : public IPinataSideGigController,
                                      public std::enable_shared_from_this<PinataSideGigController> {
 public:
  using Answer = std::function<void(bool isDone)>;

  PinataSideGigController(std::string_view id, std::string_view balanceId, PinataSideGigSetting setting,
                          const Engine::Ptr<PinataSideGigState>& state, std::int64_t end);

  const std::string& Id() const override { return _id; }
  std::int64_t EndTimestamp() const override;
  std::int64_t SecondsRemaining() const override;
  bool HasEnded() const override { return SecondsRemaining() == 0; }
  const PinataSideGigGameSettings& Settings() const override { return *_setting.General; }
  float WhackProgress() const override { return _whack.Progress(); }
  bool IsWhackSwingActive() const override { return _whack.IsSwingActive(); }
  bool IsWhackSwingGoldenBat() const override { return _whack.IsGoldenBat(); }
  bool IsWaitingForServer() const override;
  const Pinata& GetCurrentPinataSetting() const override { return _pinata.GetCurrentPinata(); }
  float GetCurrentPinataHpPercentage() const override;
  int GetPlayerPinataBustCount() const override;
  int GetCurrentBatCount() const override { return _bat.TotalBatCount(); }
  int GetCurrentStandardBat() const override { return _bat.TotalBatCount() - _bat.GoldenBatCount(); }
  int GetCurrentGoldenBat() const override { return _bat.GoldenBatCount(); }
  int GetBatLevelAt(int index) const override { return _bat.GetBatLevelAt(index); }
  int GetWhackSwingBatIndex() const override;
  bool HasFullStandardBats() const override { return _bat.IsBatCapacityFull(); }
  bool HasPendingBatIssues() const override { return _bat.HasPendingIssues(); }
  bool CanRequestUpgradeFromAd() const override {
    return HasJoinedTeam() && !HasEnded() && _bat.CanRequestUpgradeFromAd();
  }
  float GetGoldenBatAdCooldownRemaining() const override;
  bool IsGoldenBatOnItsWay() const override { return _bat.IsOwedUpgrade(); }
  bool HasJoinedTeam() const override { return _team.HasJoinedTeam(); }
  const std::string& TeamId() const override;
  int TeamCandies() const override;
  int GetPlayerCandiesContributed() const override;
  const std::vector<PinataTeamMemberInfo>& GetTeamRoster() const override { return _team.Roster(); }
  const std::vector<PinataActivityLogEntry>& GetActivityLogEntries() const override {
    return _activityLog.GetCachedEntries();
  }
  bool HasCollectableBustEntries() const override { return _activityLog.HasCollectableBustEntries(); }
  bool IsCollectingBustEntry(std::string_view entryId) const override {
    return _activityLog.IsCollecting(entryId);
  }
  const std::vector<Reward>& RewardTrackSettings() const override { return _setting.RewardTrack; }
  Reward GetCurrentRewardSetting() const override { return _reward.GetCurrentRewardSetting(TeamCandies()); }
  bool HasClaimedReward(const Reward& reward) const override { return _reward.HasClaimedReward(reward); }
  bool CanClaimReward(const Reward& reward) const override {
    return _reward.CanClaimReward(reward, TeamCandies());
  }
  int GetTeamRewardsUnlockedAmount() const override {
    return _reward.GetTeamRewardsUnlockedAmount(TeamCandies());
  }
  int GetTeamRewardsClaimedAmount() const override { return _reward.GetTeamRewardsClaimedAmount(); }
  bool HasBustedMinPinatas() const override { return _reward.IsEligible(GetPlayerPinataBustCount()); }
  bool HasRewardsToClaim() const override {
    return HasBustedMinPinatas() && _reward.HasRewardsToClaim(TeamCandies());
  }

  const std::string& BalanceId() const;
  void SetEndTimestamp(std::int64_t end);
  void SetSettingAndRefresh(PinataSideGigSetting setting);
  void Tick(double seconds);
  // After a start of the game: what it could not tell the server before, and how the team stands.
  void Resume();

  void TryEnterTeam(const Answer& onAnswer);
  void RefreshTeamRoster(const Answer& onAnswer);
  // Asks how the team stands, unless the server has told within so many seconds.
  void FollowTeam(std::int64_t seconds);
  // See the bats: the first answer comes once the server has issued one.
  void TryGrantBat(const Answer& onGranted, const std::function<void()>& onRollSucceeded);
  // He keeps it, whatever becomes of this call.
  void GrantUpgrade(const Answer& onUpgraded);
  bool StartWhackMinigame();
  void CancelWhackMinigame() { _whack.CancelSwing(); }
  std::optional<PinataWhackSubmitResult> SubmitPlayerWhack(std::int64_t sessionId, double tapTime);
  // Without a bat. The server does not hear of it.
  void ForceBustCurrentPinata();
  // One more, without a roll.
  void RequestBat(const Answer& onIssued);
  // The wait for the next golden bat.
  void StartGoldenBatCooldown();
  void RemoveGoldenBatAdCooldown();
  // The ring alone goes on.
  void TickWhack(double seconds) { _whack.Tick(seconds); }
  void CollectBustEntry(std::string_view entryId,
                        const std::function<void(const PinataGrabResult&)>& onResult);
  // Books all that can be claimed. Nothing comes back where there is nothing.
  std::optional<RewardsSource> ClaimAllReward();

 private:
  Engine::Ptr<IPinataSideGigController> Self() {
    return Engine::Ptr<IPinataSideGigController>(shared_from_this());
  }
  void OnRoomResponseApplied(const SideGigRoomResponse& room);
  void NotifyBatsChanged(bool wasAdded);
  Answer TellingOfBat(const Answer& onAnswer);
  void RequestUpgrade(const Answer& onUpgraded);
  void NotifyGoldenBatCooldownChangedIfToggled(bool wasOnCooldown);
  PinataWhackSubmitResult HandleSwingResult(const PinataWhackResult& whack, std::int64_t sessionId);
  RewardsSource GrantBustRewardsAndAdvance(const Pinata& busted);
  static RewardsSource GrantBustRewards(const PinataSideGigStatsGameSettings& busted);
  void SubmitScore(const PinataBatCharge& bat);
  void SubmitUnansweredHits();

  const std::string _id;
  PinataSideGigSetting _setting;
  const Engine::Ptr<PinataSideGigState> _state;
  PinataSideGigTeamSubController _team;
  PinataSideGigBatSubController _bat;
  PinataSideGigPinataSubController _pinata;
  PinataSideGigWhackSubController _whack;
  PinataSideGigRewardSubController _reward;
  PinataSideGigActivityLogSubController _activityLog;
  // By their bats.
  std::set<std::string> _scoresUnderWay;
  bool _hasNotifiedEnd = false;
  // When the server last told of the team; 0 before that, and again after a hit that it did not answer.
  std::int64_t _timeOfRoom = 0;
  Backoff _patience;
  bool _isAskingForUpgrade = false;
  Backoff _upgradePatience;
};

}  // namespace Tovra
