/*
 * Gives the reward of a video whose record was left in the saved game, for instance because the
 * game ended before the answer came. TryGivePendingReward takes the record out, checks its age,
 * finds the row for its type in Payments and calls that row's Give function. Each Give function
 * looks up its target again in the present game state and returns false if it is gone or no longer
 * fits. The player is told by an alert, which is taken down again if nothing could be given.
 */
#include <algorithm>
#include <utility>

#include "engine/Records/EnumNames.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/Purchases/AdBoostExtension.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Cards/CardTrade.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/IdleIncomeManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Store/DailyDeal.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/TheGame.h"

namespace Tovra::AdRewardManager {
namespace {

// Empty when the record is not a generic one. The view points into the reward, so it must not be
// kept longer than that.
std::string_view DataOf(const AdRewardInfo& reward) {
  const auto* info = dynamic_cast<const AdRewardGenericInfo*>(&reward);
  return info ? std::string_view(info->Data) : std::string_view();
}

// WaitingCash is first collected from the locations, and only the rest of RewardAmount is added
// directly. With a reward of 300, 100 of it waiting, and locations holding 60 and 70, it takes 60
// and 40, leaves 30 in the second and adds 200 to the country.
bool GivePendingIdleIncome(const AdRewardInfo& reward) {
  const auto* info = dynamic_cast<const AdRewardIdleInfo*>(&reward);
  const auto country = info ? CountryManager::FindCountryState(info->CountryKey) : nullptr;
  if (!country) return false;
  // What the locations have earned since the video stays with them.
  double waiting = info->WaitingCash;
  for (const auto& location : CountryManager::FindLocationsWithWaitingCash(info->CountryKey)) {
    const double taken = std::min(waiting, location->UncollectedCash);
    location->CollectCash(taken);
    waiting -= taken;
  }
  country->AddCash(info->RewardAmount - info->WaitingCash);
  IdleIncomeManager::MarkCollected();
  return true;
}

bool GiveGrowExpand(const AdRewardInfo& reward) {
  const auto& location = TheGame().FindLocationState(DataOf(reward));
  // The cut is worked out from the room's state now, not from when the video was started.
  return location && RoomExpansion::Shorten(*location, RoomExpansion::AdCutSeconds(*location));
}

bool GiveX2CollectAllLocations(const AdRewardInfo& reward) {
  return CountryManager::CollectTwice(DataOf(reward));
}

bool GiveX2Boost(const AdRewardInfo& reward) { return AdBoostExtension::Extend(DataOf(reward)); }

bool GiveAdOffer(const AdRewardInfo& reward) {
  const auto& offer = GameSettingsManager::FindAdOffer(DataOf(reward));
  if (offer) AdOfferManager::ClaimOffer(*offer, "Ad");
  // The result tells whether the offer is still in the settings.
  return bool(offer);
}

bool GiveDailyReward(const AdRewardInfo& reward) {
  // Two kinds of record share this reward type. One with trade details stands for a daily deal,
  // which is rebuilt from it; otherwise the daily reward that is now due is claimed.
  if (const auto* recorded = dynamic_cast<const AdRewardTradeInfo*>(&reward)) {
    const auto deal = DailyDeal::From(*recorded);
    return deal && deal->TakeForVideo();
  }
  const auto day = DailyRewardManager::FindRewardToCollect();
  return day && DailyRewardManager::ClaimDailyReward(*day);
}

// Its purchase ended with the game, but what it lacked is there.
bool GiveShortage(const AdRewardInfo& reward) {
  // Missing cash is recorded as idle info. Unlike idle income, the whole amount is added, and
  // nothing is collected from the locations.
  if (const auto* cash = dynamic_cast<const AdRewardIdleInfo*>(&reward)) {
    const auto country = CountryManager::FindCountryState(cash->CountryKey);
    if (country) country->AddCash(cash->RewardAmount);
    return bool(country);
  }
  const auto* pieces = dynamic_cast<const AdRewardTradeInfo*>(&reward);
  // Pieces are given only at the location they were recorded for. If the player has moved on to
  // another, nothing is given.
  if (!pieces || pieces->LocationId != TheGame().CurrentLocationId) return false;
  constexpr std::string_view Reason = "lazy_adview";
  // No key means tokins. Otherwise the key is tried as a strain and then as a manager, and one
  // that fits neither gives nothing.
  if (pieces->OutputKey.empty()) {
    TheGame().AddTokins(pieces->OutputCount, Reason);
  } else if (const auto strain = TheGame().FindStrainState(pieces->OutputKey)) {
    strain->AwardCards(pieces->OutputCount, Reason);
  } else if (const auto manager = TheGame().FindManagerState(pieces->OutputKey)) {
    manager->AwardCards(pieces->OutputCount, Reason);
  } else {
    return false;
  }
  return true;
}

bool GiveAutoReplant(const AdRewardInfo& reward) {
  const auto& location = TheGame().FindLocationState(DataOf(reward));
  if (!location || !location->IsPlayed() || !BestTables::CanSort(*location)) return false;
  BestTables::Sort(*location);
  return true;
}

bool GiveTrade(const AdRewardInfo& reward) {
  const auto* info = dynamic_cast<const AdRewardTradeInfo*>(&reward);
  // Either a record of another kind or one that no trade can be rebuilt from ends in false.
  // Otherwise Make has the last word.
  const auto trade = info ? CardTrade::From(*info) : std::nullopt;
  return trade && trade->Make();
}

bool GiveGoldenBat(const AdRewardInfo& reward) {
  const auto pinatas = PinataSideGigTypeHandler::Instance();
  const auto pinata = pinatas ? pinatas->FindController(DataOf(reward)) : nullptr;
  // The pinata may have ended since the video was started, and then there is nothing left to
  // upgrade.
  if (!pinata || pinata->HasEnded()) return false;
  pinatas->GrantBatUpgradeFromAd(pinata->Id());
  return true;
}

using Language::Text;

struct Payment {
  EAdRewardType Type;
  bool (*Give)(const AdRewardInfo&);
  Text What;
};

using enum EAdRewardType;

constexpr Text Boosted{"ad-reward-given-x2_boost", "Your last video extended your profit boost."};

// Each type is paired with the function that gives it and the text that announces it. A type
// without a row here has its record removed without a reward, so a new type needs one. Both boost
// types share a function and a text.
constexpr Payment Payments[] = {
    {IDLE_INCOME, GivePendingIdleIncome,
     Text{"ad-reward-given-idle_income", "Your last video doubled what you earned while away."}},
    {GROW_EXPAND, GiveGrowExpand,
     Text{"ad-reward-given-grow_expand", "Your last video shortened the wait for your new room."}},
    {X2_COLLECT_ALL_LOCATIONS, GiveX2CollectAllLocations,
     Text{"ad-reward-given-x2_collect_all_locations", "Your last video doubled what waited in your towns."}},
    {X2_BOOST, GiveX2Boost, Boosted},
    {X2_BOOST_ALL_LOCATIONS, GiveX2Boost, Boosted},
    {AD_OFFER, GiveAdOffer, Text{"ad-reward-given-ad_offer", "Your last video got you the visitor's gift."}},
    {DAILY_FREE_REWARD, GiveDailyReward,
     Text{"ad-reward-given-daily_free_reward", "Your last video got you today's gift."}},
    {LAZY_AD_VIEW, GiveShortage,
     Text{"ad-reward-given-lazy_ad_view", "Your last video paid the rest of your purchase."}},
    {AUTO_REPLANT, GiveAutoReplant,
     Text{"ad-reward-given-auto_replant", "Your last video moved your best strains to your best tables."}},
    {TRADE, GiveTrade, Text{"ad-reward-given-trade", "Your last video paid for your trade. It is done!"}},
    {GOLDEN_BAT, GiveGoldenBat, Text{"ad-reward-given-golden_bat", "Your last video got you a golden bat."}}};

// A video played inside the game is judged by WasSeen, another by the time since its timestamp.
// With limits of 15 and 600 seconds, an outside video from 10 seconds ago fails, one from 20
// passes and one from 700 fails. The upper limit holds for both kinds, and a timestamp of zero or
// less fails.
bool MeetsTimeCondition(const AdRewardInfo& reward) {
  const DefaultSettings& settings = GameSettingsManager::Defaults();
  const std::int64_t seconds = TimeManager::TimeSince(reward.Timestamp);
  const bool wasSeen = reward.PlaysInGame ? reward.WasSeen : settings.AdRewardMinTime <= seconds;
  return reward.Timestamp > 0 && wasSeen && seconds <= settings.AdRewardMaxTime;
}

}  // namespace

bool TryGivePendingReward() {
  // The clock may well be set while a video plays, whose answer then gives the reward.
  if (!HasPendingReward() || AdManager::IsWaitingForRewardedVideo()) return false;
  // Read before the exchange below, which leaves adRewardInfo empty.
  const EAdRewardType type = TheGame().Commerce->adRewardInfo->AdRewardType;
  bool isGiven = false;
  SaveRequests::SaveOnce("A reward that was left", [&] {
    // The record is taken out before any check, so every way out of this step leaves nothing
    // pending, and a second call cannot give the same reward again.
    const Engine::Ptr<AdRewardInfo> reward = std::exchange(TheGame().Commerce->adRewardInfo, {});
    if (!GameSettingsManager::Defaults().AdRewardEnabled) return;
    AnalyticsParameters parameters{{"source", reward->Source},
                                   {"impression_id", reward->AdImpressionId},
                                   {"reward_type", std::string(Engine::EnumName(type))}};
    if (!MeetsTimeCondition(*reward)) {
      // Both times go along, so that the report shows how far outside the limits the video was.
      parameters.Set("reward_timestamp", reward->Timestamp);
      parameters.Set("current_timestamp", TimeManager::Time());
      return AnalyticsManager::Send("awarded_ad_view_timeout", parameters, false);
    }
    const auto* payment = std::ranges::find(Payments, type, &Payment::Type);
    if (payment == std::end(Payments)) return;
    // Cards are revealed once the player has read what they are for.
    Presentation::Current().ShowAlert(Language::Lookup("ad-reward-given-title", "Welcome back!"),
                                      Language::Lookup(payment->What));
    isGiven = payment->Give(*reward);
    // The alert is already up by now, although nothing was given, so it must go. This closes other
    // popups as well.
    if (!isGiven) return Presentation::Current().HideAllPopups();
    AnalyticsManager::Send("awarded_ad_view", parameters, false);
  });
  // True only if the Give function succeeded. False may also mean that the record was used up
  // without a reward.
  return isGiven;
}

}  // namespace Tovra::AdRewardManager
