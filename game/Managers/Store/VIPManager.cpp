/*
 * Runs the player's paid VIP time: its length, its daily gems and its renewal. AddPaidPeriod
 * writes the dates, from which Step adds the gems that are due, asks for the next period on the
 * last day and announces when the status has changed. Gems pile up in the saved state until
 * CollectGems turns them into a reward. The dates are saved too, while _wasVipUser only remembers
 * what Step has last seen.
 */
#include "game/Managers/Store/VIPManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Core/SaveRequests.h"
#include "game/Core/TrustedClock.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/VIPState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<VIPManager> RegisteredVIPManager;

// Null without a game, a VIP state or a subscription, so whoever gets a result may use
// SubscriptionInfo untested.
VIPState* Subscriber() {
  VIPState* vip = VIPManager::gameState() ? VIPManager::gameState()->Commerce->mVIPState.Get() : nullptr;
  return vip && vip->SubscriptionInfo ? vip : nullptr;
}

// From now on, and once a calendar that was behind is right again, no day's twice.
void SettleNextDrop(SubscriptionStatus& status) {
  // Kept because BringBack may move the time. If a drop due on day 20 is pulled back, day 20 is
  // remembered, and from day 19 on the next drop is again no earlier than that.
  const std::int64_t next = status.NextGemDropTs;
  TrustedClock::BringBack(status.NextGemDropTs, TrustedClock::SecondsOfDay);
  if (status.NextGemDropTs < next) status.DisplacedGemDropTs = std::max(status.DisplacedGemDropTs, next);
  if (TimeManager::TimeSince(status.DisplacedGemDropTs) >= -TrustedClock::SecondsOfDay)
    status.NextGemDropTs = std::max(status.NextGemDropTs, status.DisplacedGemDropTs);
}

// Those of each day that has begun within the paid period. One whose beginning is unknown counts from now.
void DropGems(VIPState& vip) {
  SubscriptionStatus& status = *vip.SubscriptionInfo;
  // Emptied as it is read, so these gems are added once.
  int gems = std::exchange(status.GemsPendingCollect, 0);
  SettleNextDrop(status);
  // A period that a wrong date has begun in the future counts at once.
  const std::int64_t begun = status.StartTs > TimeManager::Time() ? 0 : status.StartTs;
  const std::int64_t known = std::max(status.NextGemDropTs, begun);
  const std::int64_t next = known > 0 ? known : TimeManager::Time();
  // The second before the end is the last that counts, so a day starting exactly at the end brings
  // nothing.
  const std::int64_t last = std::min(TimeManager::Time(), status.ExpireTs - 1);
  if (next <= last) {
    // The day that has just begun counts, hence the 1: two and a half days after the first drop
    // was due, three are paid. A whole period of 30 days, looked at after its end, gives 29 + 1 =
    // 30.
    const std::int64_t days = (last - next) / TrustedClock::SecondsOfDay + 1;
    status.NextGemDropTs = next + days * TrustedClock::SecondsOfDay;
    if (const auto& offer = VIPManager::GetActiveVIPSetting())
      gems += SafeConvert::ToInt(static_cast<double>(days) * offer->GemsPerDay);
  }
  if (gems > 0) vip.GemsPendingCollection = SafeConvert::SaturatingAdd(vip.GemsPendingCollection, gems);
}

// Only while he plays: nobody pays for a month that he was away.
void Renew(const VIPState& vip) {
  const auto& offer = VIPManager::GetActiveVIPSetting();
  // Less than a day is also left once the time has run out, so the next line asks whether he is
  // still a VIP. Step repeats the request for as long as it is due, which the provider has to
  // bear.
  const bool isDue = vip.IsVIPRenewing() && vip.TimeLeft() < static_cast<double>(TrustedClock::SecondsOfDay);
  if (isDue && offer && VIPManager::IsVipUser()) IAPManager::Renew(*offer);
}

}  // namespace

bool VIPManager::AdsFree() {
  if (!IsVipUser()) return false;
  const auto& offer = GetActiveVIPSetting();
  return offer && offer->AdFree;
}

bool VIPManager::ShowInWorld() { return gameState() && gameState()->CurrentLocationId != TutorialLocationId; }

const Engine::Ptr<VIPSetting>& VIPManager::GetActiveVIPSetting() {
  return ProductLookups::FindActiveVIPSetting();
}

// Someone who is a VIP already cannot buy here; his time is extended by renewal.
bool VIPManager::AvailableToPurchase() {
  const auto& offer = GetActiveVIPSetting();
  return gameState() && defaultSettings().IsSubscriptionEnabled && offer && !IsVipUser() &&
         TutorialGates::HasCompletedTutorial() &&
         EconomyQueries::AssignedPlotsNonEventLocationCount() >= offer->RequiredTables;
}

void VIPManager::AddPaidPeriod(const VIPSetting& offer) {
  // Read before the dates change. With 5 days left, 30 more make 35; after a lapse, both dates
  // first move to now, so the gap is neither paid for nor counted.
  const bool follows = IsVipUser();
  VIPState& vip = *gameState()->vipState();
  if (!vip.SubscriptionInfo) vip.SubscriptionInfo = Engine::MakePtr<SubscriptionStatus>();
  SubscriptionStatus& status = *vip.SubscriptionInfo;
  if (!follows) status.StartTs = status.ExpireTs = TimeManager::Time();
  status.ExpireTs += offer.Days * TrustedClock::SecondsOfDay;
  // Paying again withdraws an earlier cancellation.
  status.CancelTs = 0;
  RateMarks::ProfitMultipliersChanged();
  GameEvents::Trigger_OnVIPSubscriptionChanged();
}

void VIPManager::SetRenewing(bool renews) {
  const VIPState* vip = Subscriber();
  if (!vip || vip->IsVIPRenewing() == renews) return;
  // Zero stands for renewing. ExpireTs is left alone, so whoever cancels keeps the days he has
  // paid for.
  vip->SubscriptionInfo->CancelTs = renews ? 0 : TimeManager::Time();
  SaveRequests::SaveLocally();
  GameEvents::Trigger_OnVIPSubscriptionChanged();
}

int VIPManager::GemsToCollect() {
  const VIPState* vip = gameState() ? gameState()->Commerce->mVIPState.Get() : nullptr;
  return vip ? vip->GemsPendingCollection : 0;
}

void VIPManager::CollectGems() {
  const int gems = GemsToCollect();
  if (gems < 1) return;
  // Cleared before the reward is given, so the same gems cannot be collected again; the save at
  // the end covers both.
  gameState()->vipState()->GemsPendingCollection = 0;
  gameState()->Commerce->VipTotalGemsGained =
      SafeConvert::SaturatingAdd(gameState()->Commerce->VipTotalGemsGained, gems);
  RewardsSource source(ERewardSourceType::VIP, "vip_gem_drip", ERewardDisplayType::DOOBER);
  RewardManager::GiveRewards(source.Add(ERewardType::Gems, gems));
  SaveRequests::SaveLocally();
}

void VIPManager::Step() {
  if (VIPState* vip = Subscriber()) {
    DropGems(*vip);
    Renew(*vip);
  }
  // Time running out calls no method here, so the end of the status is noticed only by this
  // comparison.
  if (IsVipUser() == _wasVipUser) return;
  _wasVipUser = !_wasVipUser;
  RateMarks::ProfitMultipliersChanged();
  GameEvents::Trigger_OnVIPSubscriptionChanged();
}

}  // namespace Tovra
