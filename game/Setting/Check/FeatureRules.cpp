/*
 * Checks the settings of the smaller features against themselves and against the ids that the
 * document knows. CheckFeatures is the entry and hands the same document to checks that share no
 * state, so their order decides only the order of the findings. They wrap a list in Rows under its
 * key in the document, so that a finding carries the path to the member that is wrong. None of
 * them acts on the outcome of an expectation, so one bad row does not hide the next.
 */
#include <map>
#include <tuple>

#include "game/Setting/Check/Rules.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/HUDAlertSetting.h"
#include "game/Setting/Features/PowerStationGeneratorGameSetting.h"
#include "game/Setting/Features/PowerStationMilestoneGameSetting.h"
#include "game/Setting/Features/TestGroupOverrideAssignmentSetting.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/Features/TimeSkipCostSetting.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"

namespace Tovra::Check {
namespace {

void CheckTimeSkips(const Document& document) {
  const Rows costs(document["timeSkipCosts"], document.Settings.TimeSkipCosts);
  costs.Expect(!costs.empty(), "without a row no time can be skipped");
  costs.ExpectUnique("k", &TimeSkipCostSetting::Key);
  // Null at the first row only. A row is compared just with its direct neighbour, so the rows must
  // stand in rising order of time.
  const TimeSkipCostSetting* previous = nullptr;
  for (const auto& cost : costs) {
    // A span of time must not be empty, while the two gem targets may be equal.
    cost["maS"].Expect(cost->MaxSeconds > cost->MinSeconds, R"(must be above "miS")");
    cost["maG"].Expect(cost->MaxGemTarget >= cost->MinGemTarget, R"(must not be below "miG")");
    if (previous) {
      // Together these two demand that a row starts exactly where the one before ends. After a row
      // of 0 to 60, a start of 50 overlaps, 70 leaves a gap and only 60 passes.
      cost["miS"].Expect(cost->MinSeconds >= previous->MaxSeconds, "overlaps the row before");
      cost["miS"].Expect(cost->MinSeconds <= previous->MaxSeconds, "leaves a gap after the row before");
    }
    previous = cost.Record;
  }
}

void CheckAvatars(const Document& document) {
  const Rows avatars(document["avatars"], document.Settings.AvatarSettings);
  const Ids keys = avatars.IdsOf(&AvatarSetting::Key);
  avatars.ExpectUnique("k", &AvatarSetting::Key);
  // Stem and digit are joined to keys such as "Male Manager 1", so six avatars must exist whatever
  // else the list holds.
  for (const std::string stem : {"Male Manager ", "Female Manager "}) {
    for (const char number : {'1', '2', '3'}) avatars.ExpectAmong(keys, stem + number, "avatar");
  }
}

void CheckAlerts(const Document& document) {
  Rows(document["hudAlerts"], document.Settings.HUDAlertSettings).ExpectUnique("Id", &HUDAlertSetting::Id);
}

void CheckTestGroups(const Document& document) {
  const Rows groups(document["testGroups"], document.Settings.TestGroups);
  const Ids ids = groups.IdsOf(&TestGroupSetting::TestId);
  groups.ExpectUnique("k", &TestGroupSetting::TestId);
  groups.ExpectRange("sts", &TestGroupSetting::StartTimestamp, "ets", &TestGroupSetting::EndTimestamp);
  for (const auto& player : Rows(document["testGroupAssignments"], document.Settings.TestGroupAssignments))
    player["k"].ExpectAmong(ids, player->TestId, "test group");
}

void CheckPowerStations(const Document& document) {
  for (const auto& level :
       Rows(document["powerStationGenerators"], document.Settings.PowerStationGenerators)) {
    level["pid"].ExpectAmong(document.CountryIds, level->PowerStationId, "country");
    level["cid"].ExpectAmong(document.CountryIds, level->CountryId, "country");
  }
  // The highest level so far of each station. A new station starts at 0, so a negative first level
  // is reported, and the rows of several stations may be mixed.
  std::map<std::string, int> thresholds;
  std::set<std::tuple<std::string, int, std::string, std::string>> seen;
  for (const auto& step :
       Rows(document["powerStationMilestones"], document.Settings.PowerStationMilestones)) {
    int& threshold = thresholds[step->PowerStationId];
    step["l"].Expect(step->Level >= threshold, "must not be below that of the station's row before");
    // The maximum keeps one low row from lowering the bar: after levels 5 and 3, a 4 is still
    // reported.
    threshold = std::max(threshold, step->Level);
    // emplace answers false when the same four values came before. Rows of a station may share a
    // level as long as effect or value differs.
    step["v"].Expect(seen.emplace(step->PowerStationId, step->Level, step->Effect, step->Value).second,
                     "repeats another row's threshold, effect and value");
    step["pid"].ExpectAmong(document.CountryIds, step->PowerStationId, "country");
    step["lid"].ExpectEmptyOrAmong(document.LocationIds, step->LocationId, "location");
  }
}

void CheckTutorials(const Document& document) {
  const Rows triggers(document["tutorials"], document.Settings.TutorialTriggers);
  triggers.ExpectUnique("id", &TutorialTriggerSettings::TutorialId);
  triggers.ExpectAmong(triggers.IdsOf(&TutorialTriggerSettings::TutorialId), "2xAd", "tutorial");
  for (const auto& trigger : triggers)
    trigger["l"].ExpectAmong(document.LocationIds, trigger->LocationId, "location");
}

}  // namespace

void CheckFeatures(const Document& document) {
  CheckTimeSkips(document);
  CheckAvatars(document);
  CheckAlerts(document);
  CheckTestGroups(document);
  CheckPowerStations(document);
  CheckTutorials(document);
}

}  // namespace Tovra::Check
