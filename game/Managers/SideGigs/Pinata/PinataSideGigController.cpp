/*
 * Joins the sub controllers for team, bats, pinata, whack, rewards and log into one side gig, and
 * raises the game events that follow from their changes. Tick drives what depends on time: the
 * cooldown, the swing, the end of the gig, the retry of an owed golden bat and the regular look at
 * the team. Each room reply passes through OnRoomResponseApplied, which brings bats, pinata and
 * log up to date in a fixed order. Requests answer through callbacks, where state and events come
 * before the caller's own answer.
 */
#include "game/Managers/SideGigs/Pinata/PinataSideGigController.h"

#include <algorithm>

#include "game/Core/Events/SideGigEvents.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/State/SideGigs/PinataSideGigState.h"

namespace Tovra {

PinataSideGigController::PinataSideGigController(std::string_view id, std::string_view balanceId,
                                                 PinataSideGigSetting setting,
                                                 const Engine::Ptr<PinataSideGigState>& state,
                                                 std::int64_t end)
    : _id(id),
      _setting(std::move(setting)),
      _state(state),
      _team(id, state->Team, [this](const SideGigRoomResponse& room) { OnRoomResponseApplied(room); }),
      _bat(id, state->Bat, _setting),
      _pinata(state->Pinata, _setting),
      _whack(_setting),
      _reward(state->Reward, _setting),
      _activityLog(id, _setting, [this] { GameEvents::TriggerPinataSideGigActivityLogChanged(Self()); }) {
  state->BalanceId = balanceId;
  state->EndTimestamp = end;
  // A gig that is already over when it is built counts as announced, so Tick does not raise the
  // end event for it.
  _hasNotifiedEnd = HasEnded();
  _pinata.KeepWithinRotation();
}

std::int64_t PinataSideGigController::EndTimestamp() const { return _state->EndTimestamp; }

std::int64_t PinataSideGigController::SecondsRemaining() const {
  return std::max<std::int64_t>(0, EndTimestamp() - TimeManager::Time());
}

const std::string& PinataSideGigController::BalanceId() const { return _state->BalanceId; }
const std::string& PinataSideGigController::TeamId() const { return _state->Team->TeamId; }
int PinataSideGigController::TeamCandies() const { return _state->Team->TeamCandies; }
int PinataSideGigController::GetPlayerCandiesContributed() const { return _state->Team->PlayerCandies; }
int PinataSideGigController::GetPlayerPinataBustCount() const { return _state->Pinata->PersonalBustCount; }

float PinataSideGigController::GetCurrentPinataHpPercentage() const {
  const int whole = GetCurrentPinataSetting()->HitPoints;
  // A fraction rather than a number up to 100: 30 of 120 hit points give 0.25. A pinata without
  // hit points gives 0 instead of a division by zero.
  return whole > 0 ? static_cast<float>(_pinata.GetCurrentHp()) / static_cast<float>(whole) : 0;
}

int PinataSideGigController::GetWhackSwingBatIndex() const {
  // Also -1 during a swing if the swung bat is no longer among the usable ones.
  return IsWhackSwingActive() ? _bat.GetUsableIndexOf(_whack.SwingChargeId()) : -1;
}

float PinataSideGigController::GetGoldenBatAdCooldownRemaining() const {
  return _state->Bat->GoldenBatCooldownRemaining;
}

// What the team has reached in the end, only a later answer can tell.
bool PinataSideGigController::IsWaitingForServer() const {
  // Zero means that no room has come yet. With an end at 1000, a room from 990 leaves the gig
  // waiting, and one from 1000 or later settles it.
  return HasJoinedTeam() && (_timeOfRoom == 0 || (HasEnded() && _timeOfRoom < EndTimestamp()));
}

void PinataSideGigController::SetEndTimestamp(std::int64_t end) { _state->EndTimestamp = end; }

void PinataSideGigController::SetSettingAndRefresh(PinataSideGigSetting setting) {
  // Assigned in place, because the bat controller and the log hold references to this very object
  // and so see the new values at once.
  _setting = std::move(setting);
  _pinata.KeepWithinRotation();
}

void PinataSideGigController::FollowTeam(std::int64_t seconds) {
  // While the gig runs, a room received at 1000 is renewed from 1120 on when seconds is 120. After
  // the end, only the wait for a final room still makes a look due.
  const bool isDue = IsWaitingForServer() ||
                     (HasJoinedTeam() && !HasEnded() && TimeManager::Time() >= _timeOfRoom + seconds);
  if (isDue && !_team.IsRefreshing() && _patience.IsOver(static_cast<double>(seconds))) RefreshTeamRoster({});
}

void PinataSideGigController::Tick(double seconds) {
  // Read before the bats tick, as the event is due only when the cooldown runs out within this
  // step.
  const bool wasOnCooldown = _bat.IsGoldenBatOnCooldown();
  _bat.Tick(seconds);
  NotifyGoldenBatCooldownChangedIfToggled(wasOnCooldown);
  _whack.Tick(seconds);
  if (!_hasNotifiedEnd && HasEnded()) {
    // Set before the events, so the end is announced once even if a handler leads back here. The
    // swing is cancelled first, so that listeners do not find one still active.
    _hasNotifiedEnd = true;
    _whack.CancelSwing();
    GameEvents::TriggerPinataSideGigRefreshed();
    GameEvents::TriggerPinataSideGigEnd(Self());
  }
  // Covers a debt whose request got no readable reply, or one found in the saved state. The flag
  // keeps a second request from starting while one is open.
  if (_bat.IsOwedUpgrade() && !_isAskingForUpgrade && _upgradePatience.IsOver()) RequestUpgrade({});
  // What mates burst can wait, and free bats come every eight hours.
  constexpr std::int64_t SecondsBetweenLooks = 120;
  FollowTeam(SecondsBetweenLooks);
}

void PinataSideGigController::SubmitUnansweredHits() {
  // UnansweredHits returns its own list, so the loop holds even if submitting a score changes the
  // bats in the state.
  for (const auto& bat : _bat.UnansweredHits()) SubmitScore(*bat);
}

void PinataSideGigController::Resume() {
  SubmitUnansweredHits();
  RefreshTeamRoster({});
}

void PinataSideGigController::TryEnterTeam(const Answer& onAnswer) {
  // Whether the player had joined is noted before the request, so that entering a team he is
  // already in raises no events. The caller is answered either way.
  _team.AssignToTeam([this, hadJoined = HasJoinedTeam(), onAnswer](bool isJoined) {
    if (isJoined && !hadJoined) {
      GameEvents::TriggerPinataSideGigTeamCandiesChanged(Self());
      GameEvents::TriggerPinataSideGigRefreshed();
    }
    if (onAnswer) onAnswer(isJoined);
  });
}

void PinataSideGigController::RefreshTeamRoster(const Answer& onAnswer) {
  _team.RefreshTeamRoster([this, onAnswer](bool isRefreshed) {
    // A reply that still leaves the gig waiting, such as a room from just before the end, is noted
    // like a failed one.
    _patience.Note(!isRefreshed || IsWaitingForServer());
    if (isRefreshed) {
      GameEvents::TriggerPinataSideGigTeamCandiesChanged(Self());
      GameEvents::TriggerPinataSideGigRefreshed();
    }
    if (onAnswer) onAnswer(isRefreshed);
  });
}

void PinataSideGigController::OnRoomResponseApplied(const SideGigRoomResponse& room) {
  _timeOfRoom = TimeManager::Time();
  // The server is back, and may bring the golden bat, too.
  _upgradePatience.Note(false);
  // The order matters. The server's list goes first, so a bat it has dropped takes its hit along
  // and that damage stays done. Returned hits are undone next, which clears them. Only then are
  // the remaining hits sent again, or returned ones would be submitted as well.
  _bat.ApplyServerCharges(room.Charges, room.UpdatedTs);
  _pinata.TakeBackDamage(_bat.TakeBackDamage());
  SubmitUnansweredHits();
  GameEvents::TriggerPinataSideGigBatCountChanged(Self());
  _activityLog.ApplyServerLog(room.LogPage, room.NextCursor);
  GameEvents::TriggerPinataSideGigActivityLogChanged(Self());
}

void PinataSideGigController::NotifyBatsChanged(bool wasAdded) {
  if (wasAdded) GameEvents::TriggerPinataSideGigBatAdded(Self());
  GameEvents::TriggerPinataSideGigBatCountChanged(Self());
}

PinataSideGigController::Answer PinataSideGigController::TellingOfBat(const Answer& onAnswer) {
  // The events go out before the caller's answer. The wrapper also lets callers pass an empty
  // function, which the bat controller would call without a check.
  return [this, onAnswer](bool isThere) {
    if (isThere) NotifyBatsChanged(true);
    if (onAnswer) onAnswer(isThere);
  };
}

void PinataSideGigController::TryGrantBat(const Answer& onGranted,
                                          const std::function<void()>& onRollSucceeded) {
  _bat.TryGrantBat(TellingOfBat(onGranted), onRollSucceeded);
}

void PinataSideGigController::RequestBat(const Answer& onIssued) { _bat.RequestBat(TellingOfBat(onIssued)); }

void PinataSideGigController::GrantUpgrade(const Answer& onUpgraded) {
  // The debt comes first, as it creates the id that the request is sent under and lets Tick try
  // again if no reply comes.
  _bat.OweUpgrade();
  RequestUpgrade(onUpgraded);
}

void PinataSideGigController::RequestUpgrade(const Answer& onUpgraded) {
  _isAskingForUpgrade = true;
  _bat.RequestUpgrade([this, wasOnCooldown = _bat.IsGoldenBatOnCooldown(), onUpgraded](bool isUpgraded) {
    _isAskingForUpgrade = false;
    // The bat controller has already settled or kept the debt by now, so this notes a failure only
    // if the upgrade is still owed.
    _upgradePatience.Note(_bat.IsOwedUpgrade());
    if (isUpgraded) NotifyBatsChanged(true);
    NotifyGoldenBatCooldownChangedIfToggled(wasOnCooldown);
    if (onUpgraded) onUpgraded(isUpgraded);
  });
}

void PinataSideGigController::NotifyGoldenBatCooldownChangedIfToggled(bool wasOnCooldown) {
  // Starting a cooldown that already runs, or removing one that does not, raises no event.
  if (wasOnCooldown != _bat.IsGoldenBatOnCooldown())
    GameEvents::TriggerPinataSideGigGoldenBatCooldownChanged(Self());
}

void PinataSideGigController::StartGoldenBatCooldown() {
  const bool wasOnCooldown = _bat.IsGoldenBatOnCooldown();
  _bat.StartGoldenBatCooldown();
  NotifyGoldenBatCooldownChangedIfToggled(wasOnCooldown);
}

void PinataSideGigController::RemoveGoldenBatAdCooldown() {
  const bool wasOnCooldown = _bat.IsGoldenBatOnCooldown();
  _bat.RemoveGoldenBatCooldown();
  NotifyGoldenBatCooldownChangedIfToggled(wasOnCooldown);
}

void PinataSideGigController::CollectBustEntry(std::string_view entryId,
                                               const std::function<void(const PinataGrabResult&)>& onResult) {
  _activityLog.Collect(entryId, [this, onResult](const auto& reply, const PinataGrabResult& result) {
    // The reply may be null when the server has not answered, so Granted must be tested before it
    // is dereferenced.
    if (result.Granted && _team.ApplyTotals(*reply))
      GameEvents::TriggerPinataSideGigTeamCandiesChanged(Self());
    GameEvents::TriggerPinataSideGigActivityLogChanged(Self());
    if (onResult) onResult(result);
  });
  // Lets listeners show the entry as being collected while the answer is awaited. If Collect has
  // not left it in that state, there is nothing to tell.
  if (_activityLog.IsCollecting(entryId)) GameEvents::TriggerPinataSideGigActivityLogChanged(Self());
}

}  // namespace Tovra
