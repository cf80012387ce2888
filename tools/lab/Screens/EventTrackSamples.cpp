/*
 * Shows the reward track of a live event, its premium offers and its final offer for a player with
 * chosen earnings. EarnAtFair writes prices and products into the event's balance, starts the
 * event and marks the goals that the earnings cover. Samples then change the returned state, such
 * as the pass or a trophy still to be seen, and open the screen. These changes must follow
 * EarnAtFair, which resets the pass and the start time.
 */
#include "engine/Application/Application.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventRewardGoalManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/Fair.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// A player of the fair, which has just begun, with so much earned there. He stays at home, for the samples of
// others.
EventState& EarnAtFair(double earned) {
  const auto& setting = EventManager::FindEventSetting(Fair);
  setting->SetStartTimestamp(TimeManager::Time());
  EventBalanceSetting& balance = *setting->BalanceSettings();
  balance.PremiumPassSkuID = "com.quelmar.tovra.eventpremiumpass_01";
  balance.PremiumPlusSkuID = "com.quelmar.tovra.eventpremiumplus";
  balance.PremiumBonusSkuID = "com.quelmar.tovra.eventpremiumbonus";
  balance.PremiumPrice = 9.99f;
  balance.PremiumPlusPrice = 14.99f;
  balance.PremiumBonusPrice = 2.99f;
  balance.FinalOfferExtraLevels = 3;
  balance.PremiumFertilizerBoostId = "fair_growth_1h";
  EventManager::StartEvent(Fair, setting->EventType(), false);
  EventRewardGoalManager::Instance()->OnConfigReloaded();
  EventState& event = *EventManager::FindEventState(Fair);
  // Cleared on each call, so that a purchase from an earlier sample does not carry over.
  event.SetHasPurchasedPremiumPass(false);
  event.countryState()->LifeTimeEarning = earned;
  for (const auto& goal : event.RewardGoalState) {
    // The three flags are set together, so a goal that was reached also counts as announced and
    // celebrated. With 2.5e7 earned, a target of 1e7 would set all three and one of 1e8 would
    // clear them.
    goal->HasHitTargetValue = goal->HasAlertedWhenFinished = goal->HasSeenTrophyAnimation =
        goal->TargetValue <= earned;
  }
  return event;
}

void ShowTrack(bool isLong) {
  EarnAtFair(isLong ? 4.4e13 : 2.5e7).SetHasPurchasedPremiumPass(isLong);
  Screens::Show("PopupPremiumEventRewards");
}

// The goal that was reached last is celebrated.
void ShowTrophy(bool isLong) {
  EventState& event = EarnAtFair(isLong ? 2e18 : 2.5e6);
  // One goal, the eighth or the second, has its celebration put back, so it alone among the
  // reached goals is still to be seen. The index must lie within the event's goals.
  event.RewardGoalState.at(isLong ? 7 : 1)->HasSeenTrophyAnimation = false;
  Screens::Show("PopupPremiumEventRewards");
  // The game runs for a second so that the sample is seen with the celebration under way, not at
  // its first frame.
  Engine::Application::Current().RunFor(1);
}

void ShowLastChance(bool isLong, bool hasPass) {
  EventState& event = EarnAtFair(isLong ? 2e14 : 2.5e6);
  event.SetHasPurchasedPremiumPass(hasPass);
  // The start moves thirty days back, 2'592'000 seconds. It is done after EarnAtFair, which has
  // set it to the present.
  EventManager::FindEventSetting(Fair)->SetStartTimestamp(TimeManager::Time() - 30 * 86'400);
  Screens::Show("PopupVaultFinalOffer", {.Key = event.Key});
}

// The two final offers differ only in whether the player already holds the pass, and the flag of
// each sample still chooses the earnings.
const ScreenSampleRegistration EventTrackSamples[] = {
    {"PopupPremiumEventRewards", ShowTrack, "event"},
    {"PopupPremiumEventRewards trophy", ShowTrophy, "event"},
    {"PopupPremiumInfo", [](bool) { Screens::Show("PopupPremiumInfo"); }, "event"},
    {"PopupEventMilestonesCompleted",
     [](bool isLong) {
       EarnAtFair(2e18).SetHasPurchasedPremiumPass(isLong);
       Screens::Show("PopupEventMilestonesCompleted");
     },
     "event"},
    {"PopupPremiumVaultOffer",
     [](bool) {
       EarnAtFair(2.5e7);
       Screens::Show("PopupPremiumVaultOffer");
     },
     "event"},
    {"PopupVaultFinalOffer", [](bool isLong) { ShowLastChance(isLong, false); }, "event"},
    {"PopupVaultFinalOffer extra", [](bool isLong) { ShowLastChance(isLong, true); }, "event"}};

}  // namespace
}  // namespace Tools::Lab
