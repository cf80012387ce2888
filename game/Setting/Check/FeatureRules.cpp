#include "game/Setting/Check/Rules.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Features/GoalRewardScheduleSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/Store/AdOfferSetting.h"

namespace Tovra::Check {
namespace {

void CheckTimeSkips(const Document& document) {
  const Rows costs(document["timeSkipCosts"], document.Settings.TimeSkipCosts);
  costs.Expect(!costs.empty(), "without a row no time can be skipped");
  costs.ExpectUnique("k", &TimeSkipCostSetting::Key);
  const TimeSkipCostSetting* previous = nullptr;
  for (const auto& cost : costs) {
    cost["maS"].Expect(cost->MaxSeconds > cost->MinSeconds, R"(must be above "miS")");
    cost["maG"].Expect(cost->MaxGemTarget >= cost->MinGemTarget, R"(must not be below "miG")");
    if (previous) {
      cost["miS"].Expect(cost->MinSeconds >= previous->MaxSeconds, "overlaps the row before");
      cost["miS"].Expect(cost->MinSeconds <= previous->MaxSeconds, "leaves a gap after the row before");
    }
    previous = cost.Record;
  }
}

void CheckAvatars(const Document& document) {
  const Rows avatars(document["avatars"], document.Settings.AvatarSettings);
  const Ids keys = avatars.IdsOf(&AvatarSetting::Key);
  for (const std::string stem : {"Male Manager ", "Female Manager "}) {
    for (const char number : {'1', '2', '3'}) avatars.ExpectAmong(keys, stem + number, "avatar");
  }
}

void CheckGoals(const Document& document) {
  static const Ids periods = {"daily", "weekly"};
  for (const auto& goal : Rows(document["goals2"], document.Settings.DailyGoalSettings)) {
    goal["ltid"].ExpectEmptyOrAmong(document.LootTableIds, goal->LootTableId, "loot table");
  }
  for (const auto& chest :
       Rows(document["goalRewardSchedule"], document.Settings.GoalRewardScheduleSettings)) {
    chest["t"].ExpectAmong(periods, chest->GoalType, "kind of goal");
    chest["lb"].ExpectAmong(document.LootBoxIds, chest->LootBoxId, "loot box");
  }
  Rows(document["dailyRewards"], document.Settings.DailyRewards)
      .ExpectNumbered("d", &DailyRewardSetting::Day, 1, 0, "day");
}

void CheckAdOffers(const Document& document) {
  const Rows offers(document["adOffers"], document.Settings.AdOffers);
  for (const bool highValue : {false, true}) {
    offers.Expect(offers.empty() || !offers.Where(&AdOfferSetting::HVV, highValue).empty(),
                  R"(needs rows for both values of "hvv")");
  }
}

void CheckTutorials(const Document& document) {
  const Rows triggers(document["tutorials"], document.Settings.TutorialTriggers);
  triggers.ExpectAmong(triggers.IdsOf(&TutorialTriggerSettings::TutorialId), "2xAd", "tutorial");
  for (const auto& trigger : triggers)
    trigger["l"].ExpectAmong(document.LocationIds, trigger->LocationId, "location");
}

}  // namespace

void CheckFeatures(const Document& document) {
  CheckTimeSkips(document);
  CheckAvatars(document);
  CheckGoals(document);
  CheckAdOffers(document);
  CheckTutorials(document);
}

}  // namespace Tovra::Check
