/*
 * Settles what a hit does to the pinata and the team, and pays out the rewards that the team's
 * candy has reached. A tap is graded by the swing; then bat, candy, damage and a possible burst
 * are booked within one save, and only after that is the score sent and are listeners told. A
 * burst takes the same path whether a hit or a developer causes it. The server's answer comes in a
 * later frame and settles the bat and the team's totals.
 */
#include "engine/Core/Random.h"
#include "engine/Records/EnumNames.h"
#include "game/Core/Events/SideGigEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigController.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/SideGigs/PinataSideGigState.h"

// What a hit does, and what the team's candy brings.
namespace Tovra {

bool PinataSideGigController::StartWhackMinigame() {
  // An unanswered hit returns its bat, and what it did is settled first.
  if (HasEnded() || IsWhackSwingActive() || IsWaitingForServer()) return false;
  // Without a bat the swing does not start, and the line below then answers false.
  _whack.StartSwing(_bat.FindLastCharge());
  return IsWhackSwingActive();
}

std::optional<PinataWhackSubmitResult> PinataSideGigController::SubmitPlayerWhack(std::int64_t sessionId,
                                                                                  double tapTime) {
  // Submitting ends the swing, so a second tap on the same ring gets nothing and spends no bat.
  const auto whack = _whack.SubmitWhack(tapTime);
  if (!whack) return {};
  // Before the server hears of it: the bat is gone then, and what it did must not be.
  PinataWhackSubmitResult result;
  SaveRequests::SaveOnce("A hit at the pinata", [&] { result = HandleSwingResult(*whack, sessionId); });
  // The score is read from the bat's Hit, which has its objective only once HandleSwingResult is
  // through.
  if (whack->Charge->Hit) SubmitScore(*whack->Charge);

  GameEvents::TriggerPinataSideGigBatCountChanged(Self());
  GameEvents::TriggerPinataSideGigTeamCandiesChanged(Self());
  if (result.Busted) GameEvents::TriggerPinataSideGigRefreshed();
  return result;
}

// The bat is consumed first, as that records the hit to which a burst then adds its objective.
// CandyEarned is the hit's own candy: with 5 for the hit and 20 for the burst the team gains 25,
// but CandyEarned stays 5.
PinataWhackSubmitResult PinataSideGigController::HandleSwingResult(const PinataWhackResult& whack,
                                                                   std::int64_t sessionId) {
  _bat.ConsumeBat(
      *whack.Charge,
      {.Grade = static_cast<int>(whack.HitQuality), .SessionId = sessionId, .Damage = whack.Damage});
  PinataWhackSubmitResult result{
      .HitQuality = whack.HitQuality, .CandyEarned = whack.Candy, .WasGoldenBat = whack.Charge->IsGolden};
  _team.AddCandies(whack.Candy);
  // Kept from before the damage, since a burst moves on to the next pinata and the rewards and the
  // result are about this one.
  const Pinata pinata = GetCurrentPinataSetting();
  if (!_pinata.ApplyDamage(whack.Damage)) return result;
  // Tells the server by the pinata's key that this hit burst it.
  whack.Charge->Hit->ObjectiveId = pinata->Key;
  result.Busted = true;
  result.BustedPinata = pinata;
  result.BustRewardsSource = GrantBustRewardsAndAdvance(pinata);
  result.BustedPinataCount = GetPlayerPinataBustCount();
  return result;
}

// No swing, bat or score is involved, so the server is sent nothing about this burst.
void PinataSideGigController::ForceBustCurrentPinata() {
  const Pinata pinata = GetCurrentPinataSetting();
  SaveRequests::SaveOnce("A burst for developers", [&] { GrantBustRewardsAndAdvance(pinata); });
  GameEvents::TriggerPinataSideGigTeamCandiesChanged(Self());
  GameEvents::TriggerPinataSideGigRefreshed();
}

RewardsSource PinataSideGigController::GrantBustRewardsAndAdvance(const Pinata& busted) {
  _team.AddCandies(busted->CandyBust);
  _pinata.AdvanceToNextPinata();
  _bat.KeepHits();
  return GrantBustRewards(*busted);
}

// One loot box is drawn from the pool. With an empty pool the source has nothing in it, but is
// given and returned all the same.
RewardsSource PinataSideGigController::GrantBustRewards(const PinataSideGigStatsGameSettings& busted) {
  RewardsSource source(ERewardSourceType::PINATA_BUST, "pinata_bust_reward", ERewardDisplayType::NONE,
                       FirstLocationId);
  if (const int boxes = static_cast<int>(busted.BustRewardPool.size()); boxes > 0) {
    const auto box = GameSettingsManager::FindMainGameLootBox(
        busted.BustRewardPool[static_cast<std::size_t>(Engine::Random::Range(0, boxes))]);
    // What falls out of a pinata lies loose, and no crate has been opened.
    source.OpenLootBox(box, false).Crates.clear();
  }
  RewardManager::GiveRewards(source);
  return source;
}

void PinataSideGigController::SubmitScore(const PinataBatCharge& bat) {
  // One call at a time for each bat: the id stays in the set until the answer is there, and a
  // second submit meanwhile does nothing.
  if (!_scoresUnderWay.insert(bat.ChargeId).second) return;
  SideGigApi::Score(
      _team, _id, bat.ChargeId, bat.Hit->Grade, bat.Hit->SessionId, bat.Hit->ObjectiveId,
      [this, chargeId = bat.ChargeId](const auto& reply, ESideGigApiFailure failure) {
        _scoresUnderWay.erase(chargeId);
        // Without a readable answer the bat comes back. What it did stays until the server says what it
        // knows.
        const bool isAnswered = static_cast<bool>(reply);
        if (!isAnswered) _timeOfRoom = 0;
        // A readable refusal counts as an answer too: the bat is settled then, though the totals
        // below are left alone. Only a missing or unreadable reply gives it back.
        _bat.ResolveScore(chargeId, isAnswered);
        GameEvents::TriggerPinataSideGigBatCountChanged(Self());
        if (failure == ESideGigApiFailure::None && _team.ApplyTotals(*reply))
          GameEvents::TriggerPinataSideGigTeamCandiesChanged(Self());
        using enum ESideGigErrorCode;
        const ESideGigErrorCode error = reply ? reply->ErrorCode : None;
        // These codes mean that the request itself was wrong, so they are logged; other refusals
        // pass without a log entry.
        if (error == MissingField || error == InvalidGrade || error == InvalidGradeForCharge)
          Quelmar::Dev::LogError("PinataSideGigController::SubmitScore sent an invalid request for charge " +
                                 chargeId + ", code: " + std::string(Engine::EnumName(error)));
      });
}

std::optional<RewardsSource> PinataSideGigController::ClaimAllReward() {
  if (!HasRewardsToClaim()) return {};
  RewardsSource source(ERewardSourceType::PINATA_TEAM, "pinata_team_reward", ERewardDisplayType::POPUP,
                       FirstLocationId);
  // All rewards reached go into one source, so that they are given and shown together.
  for (const Reward& reward : _reward.ClaimAll(TeamCandies()))
    source.Add(RewardUtils::CreateRewardsFromRows(reward->RewardTypes, reward->ValuesForPlayer(), {},
                                                  FirstLocationId));
  RewardManager::GiveRewards(source);
  GameEvents::TriggerPinataSideGigRewardsClaimed(Self());
  return source;
}

}  // namespace Tovra
