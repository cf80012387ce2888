/*
 * Opens the daily rewards calendar and the tabs of the goals popup on a game whose progress has
 * been set by hand. Prepare does the common work: it unlocks a second location, lets the
 * application run, then fills the goal slots, point balances and claimed rewards. The popup is
 * shown last, so it opens on the finished state. Samples that need something different write it
 * before or after Prepare, depending on whether Prepare would overwrite it.
 */
#include "engine/Application/Application.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/JoinTest.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Those with the longest titles, or the first ones; each a little further than the one before, then one that
// is ready and one that has been claimed.
void SetGoals(GameState& game, bool isLong) {
  constexpr std::size_t Count = 8;
  // This is a copy, so the sort below leaves the order of the game's own settings alone.
  auto settings = GameSettingsManager::Settings().DailyGoalSettings;
  if (isLong)
    std::ranges::sort(settings, std::greater(), [](const auto& setting) { return setting->Title().size(); });
  game.Challenges->DailyGoalSlots.clear();
  // With fewer than eight settings the row ends early. Seven of them, for example, still give the
  // ready goal at 6 but not the claimed one at 7.
  for (std::size_t number = 0; number < std::min(Count, settings.size()); number++) {
    const auto slot = game.Challenges->DailyGoalSlots.emplace_back(Engine::MakePtr<GoalSlotState>());
    const auto goal = slot->goalState = Engine::MakePtr<GoalState>();
    slot->Index = static_cast<int>(number);
    slot->HasSeen = true;
    slot->HasClaimed = number == 7;
    goal->GoalId = settings[number]->GoalId;
    goal->GoalPointDrop = settings[number]->GoalPointMax;
    goal->Data = settings[number]->GoalType == "TapPlants" ? "Strain1" : "1|Dispensary";
    goal->TargetValue = isLong ? 123.4e6 : 20;
    // Each place adds 12 percent of the bare target, so the target may be raised only afterwards.
    // With a target of 20, place 3 has a counter of 7.2. If the current value is 100, the start
    // becomes 92.8 and the target 112.8, which leaves 7.2 of 20 done whatever the player had
    // before.
    goal->Counter = goal->TargetValue * 0.12 * static_cast<double>(number);
    goal->ValueAtStart = goal->CurrentValue() - goal->Counter;
    goal->TargetValue += goal->ValueAtStart;
    // Readiness is set by flag and not worked out from the counter, which stands at 72 percent of
    // the way at place 6 and 84 percent at place 7.
    goal->HasHitTargetValue = goal->HasAlertedWhenFinished = number >= 6;
  }
}

void Prepare(bool isLong, int day) {
  GameState& game = *BaseComponent::gameState();
  game.FindOrCreateLocationState("2")->IsUnlocked = true;
  // The slots are filled after this run, so nothing that happens during it can change them.
  Engine::Application::Current().RunFor(1.5);
  SetGoals(game, isLong);
  game.Challenges->DailyGoalPointBalance = isLong ? 8 : 4;
  game.Challenges->WeeklyGoalPointBalance = isLong ? 83 : 12;
  game.Challenges->DailyGoalRewardsClaimed = {"day-1"};
  // Assigning one copy or none also drops whatever was claimed before.
  game.Challenges->WeeklyGoalRewardsClaimed.assign(isLong ? 1 : 0, "week-1");
  game.Guidance->HasSeenGoalsPopup = true;
  game.Challenges->DailyRewardCollectIndex = day;
  game.Challenges->LastDailyRewardCollectTime = isLong ? TimeManager::Time() : 0;
}

void ShowTab(const char* tab, bool isLong, int day) {
  Prepare(isLong, day);
  Screens::Show("PopupGoalsTabbed", {.Key = tab});
}

// For a player who has paid nothing for long, who watches a video first.
void ShowCalendarForVideo(bool isLong) {
  Prepare(isLong, 6);
  GameState& game = *BaseComponent::gameState();
  JoinTest("ad_collect");
  // Must follow Prepare, which sets the collect time to the present in the long variant. Here all
  // three times go back to 0 in both variants.
  game.Challenges->LastDailyRewardCollectTime = game.Account->InstallTimestamp =
      game.Commerce->LastRewardedVideoWatched = 0;
  Screens::Show("PopupDailyRewards");
}

const ScreenSampleRegistration GoalSamples[] = {
    {"PopupDailyRewards video", ShowCalendarForVideo},
    {"PopupDailyRewards",
     [](bool isLong) {
       Prepare(isLong, isLong ? 24 : 9);
       Screens::Show("PopupDailyRewards");
     }},
    {"PopupGoalsTabbed gifts", [](bool isLong) { ShowTab("DailyRewards", isLong, isLong ? 27 : 3); }},
    {"PopupGoalsTabbed web gift",
     [](bool isLong) {
       // The current settings are changed in place and stay changed after this sample. The
       // location asked for, "2", is the one that Prepare unlocks, and a prestige count of -1 is
       // met even by a count of 0.
       DefaultSettings& defaults = *GameConfigData::CurrentData()->Settings.Defaults;
       defaults.WebShopUrl = "https://example.com";
       defaults.WebShopEnabled = true;
       defaults.WebShopLocationRequirement = "2";
       defaults.WebShopLocationPrestigeCountRequirement = -1;
       if (isLong)
         WebShopManager::AddPendingRewardFromLinkAction(
             "", R"({"items": [{"id": "epic_strain"}], "is_daily_reward": true,
                     "daily_reward_info": {"key": "dailywebrewards", "day_number": 7}})",
             "");
       ShowTab("DailyRewards", isLong, 3);
     }},
    {"PopupGoalsTabbed goals", [](bool isLong) { ShowTab("DailyGoals", isLong, 1); }}};

}  // namespace
}  // namespace Tools::Lab
