/*
 * Checks the events and the balance files that belong to them. CheckEvents tests the event's own
 * fields and then takes the balances that Balance::OfEvent yields, running the reference,
 * playability, reward strain, content and art checks on each. CheckPlayable builds the lists of
 * tables and rows once and hands them to the lock, opening and concentrate checks, the first two
 * of which look for points where a player would get stuck. The balance's Kind decides whether the
 * opening, concentrate and skill checks apply.
 */
#include "game/Setting/Check/ArtCheck.h"
#include "game/Setting/Check/Balance.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/Event/EventAssignedStrain.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"

namespace Tovra::Check {
namespace {

void CheckRewardRange(const Document& document, const Balance& balance) {
  int lastOrder = 0;
  for (const auto& location : document.Locations) lastOrder = std::max(lastOrder, location->Order);
  // One row is enough. With location orders up to 24, a LocationMax of 24 or more passes, while a
  // highest value of 23 is reported.
  const auto forLastLocation =
      Rows(balance["eventRewards"], balance->EventRewardSettings).Where([&](const auto& reward) {
        return reward.LocationMax >= lastOrder;
      });
  forLastLocation.Expect(
      !forLastLocation.empty(),
      R"(no row has an "mc" that reaches the last location's order, )" + std::to_string(lastOrder));
}

// The screens of an event show its strain among what can be won.
void CheckRewardStrain(const Row<EventSetting>& event, const Balance& balance) {
  const auto pays = [](const auto& drop) { return drop->RewardType() == RewardDropTypes::StrainReward1; };
  // This goes through the raw list, where a step can be null, so the lambda tests for that itself.
  const bool isWon = std::ranges::any_of(balance->EventRewardSettings, [&](const auto& step) {
    return step && std::ranges::any_of(step->Rewards(), pays);
  });
  // Both or neither: the strain has to be named exactly when some goal pays StrainReward1. With no
  // name and no such goal the two sides are equal and nothing is reported.
  event["sr1"].Expect(isWon == !event->RewardStrain1Id.empty(),
                      isWon ? "a goal pays cards of this strain" : "no goal pays cards of this strain");
}

void CheckConcentrates(const Balance& balance, const Rows<PlotGroupSetting>& groups) {
  const Ids concentrates = Rows(balance["eventConcentrates"], balance->ConcentratesSettings)
                               .IdsOf(&ConcentrateSettings::ConcentrateKey);
  const Rows levels(balance["eventConcentrateLevels"], balance->concentratesLevel);
  // Levels are numbered per concentrate, so a gap in one can't be hidden by the rows of another.
  for (const std::string& key : concentrates) {
    levels.Where(&ConcentratesLevel::ConcentrateKey, key)
        .ExpectNumbered("lv", &ConcentratesLevel::ConcentrateLevel, 1, 1, "level", " of " + Quoted(key));
  }
  for (const auto& group : groups)
    group["con"].ExpectAmong(concentrates, group->AssignedConcentrateType, "concentrate");
  // With 4 rows the list needs at least 4 entries; a longer list passes too.
  balance["dispensaryItems"].Expect(balance->DispensaryItems.size() >= groups.All.size(),
                                    "needs an entry for each number of rows");
}

// Where crates leave out the strains that are still locked, a table that asks for no level hands them out.
void CheckOpenings(const Balance& balance, const Rows<PlotGroupSetting>& groups,
                   const Rows<PlotSetting>& plots) {
  if (balance.Kind().lockedStrains != EventKind::LockedStrains::NeverDrop) return;
  for (const auto& strain : Rows(balance["cardEventStrains"], balance->CardEventStrains)) {
    // A strain that starts at level 1 or above, or that is not RequiredUnlocked, doesn't depend on
    // a table to open it.
    if (strain->StartLevel >= 1 || !strain->RequiredUnlocked()) continue;
    // Looks for an earlier table that asks for the strain without a level, which is the kind that
    // hands it out.
    const auto isOpenBefore = [&](int table) {
      return !plots
                  .Where([&](const PlotSetting& plot) {
                    return plot.Index < table && plot.RequiredStrainKey == strain->Key &&
                           plot.RequiredStrainLevel < 1;
                  })
                  .empty();
    };
    constexpr std::string_view Reason = "no table before this one hands out the strain that it waits for";
    // If table 3 asks for the strain at level 0, table 5 may ask for level 2, but table 2 may not,
    // since 3 does not come before it. A table that asks for no level passes by itself, being one
    // that hands the strain out.
    for (const auto& plot : plots.Where(&PlotSetting::RequiredStrainKey, strain->Key))
      plot["s"].Expect(plot->RequiredStrainLevel < 1 || isOpenBefore(plot->Index), Reason);
    // A row gets no such exemption: an opening table with the same index as the row comes too
    // late.
    for (const auto& group : groups.Where(&PlotGroupSetting::RequiredItemId, strain->Key))
      group["rmi"].Expect(isOpenBefore(group->Index), Reason);
  }
}

// Nobody gets past a table or a row that waits for a card of which the event has none.
void CheckLocks(const Balance& balance, const Rows<PlotGroupSetting>& groups,
                const Rows<PlotSetting>& plots) {
  const Rows strains(balance["cardEventStrains"], balance->CardEventStrains);
  // Card events keep their strains in a different list from other events.
  Ids cards = balance.Kind().IsCardBased
                  ? strains.IdsOf(&StrainSetting::Key)
                  : Rows(balance["eventAssignedStrains"], balance->EventAssignedStrains)
                        .IdsOf(&EventAssignedStrain::StrainId);
  // Tables are checked before the managers join the set, so a manager's id in a table is reported,
  // while a row may wait for either kind of card.
  for (const auto& plot : plots)
    plot["s"].ExpectEmptyOrAmong(cards, plot->RequiredStrainKey, "strain of this event");
  cards.merge(
      Rows(balance["eventAssignedManagers"], balance->EventAssignedManagers).IdsOf(&ManagerSetting::Key));
  for (const auto& group : groups)
    group["rmi"].ExpectEmptyOrAmong(cards, group->RequiredItemId, "manager or strain of this event");
  for (const auto& first : plots.Where(&PlotSetting::Index, 1)) {
    // A first table that asks for no level still needs a strain that starts at level 1, since
    // max(1, 0) is 1. Where it asks for 3, the strain has to start at 3 or higher.
    for (const auto& strain : strains.Where(&StrainSetting::Key, first->RequiredStrainKey))
      first["s"].Expect(strain->StartLevel >= std::max(1, first->RequiredStrainLevel),
                        "the first table waits for a strain that nobody has yet");
  }
}

void CheckPlayable(const Document& document, const Balance& balance) {
  const Rows groups(balance["plotGroups"], balance->AllPlotGroups);
  for (const std::string& path : balance.UnknownKeys) balance[path].Report(UnknownKeyReason);
  balance["dt"].Expect(!balance->DefaultLocationSkin.empty(), "must name a skin");
  balance["ab"].Expect(balance->AdBonusMultiplier > 0,
                       "must be above 0, or an ad boost multiplies profit by 0");
  const Rows plots(balance["plots"], balance->AllPlots);
  CheckTables(groups, plots);
  CheckLocks(balance, groups, plots);
  CheckOpenings(balance, groups, plots);
  CheckRewardRange(document, balance);
  if (balance.Kind().MakesConcentrates) CheckConcentrates(balance, groups);
  if (balance.Kind().HasOwnSkillTree) CheckEventSkills(document, balance);
}

}  // namespace

void CheckEvents(const Document& document, const BalanceFiles& balanceFiles) {
  const Rows events(document["events"], document.Settings.Events);
  events.ExpectUnique("k", &EventSetting::Key);
  for (const auto& event : events) {
    event["k"].Expect(event->Key.starts_with("event"), R"(must begin with "event")");
    event["erl"].ExpectAmong(document.LocationIds, event->EventRequiredLocationUnlocked, "location");
    event["sr1"].ExpectEmptyOrAmong(document.StrainIds, event->RewardStrain1Id, "strain");
    event["sr2"].ExpectEmptyOrAmong(document.StrainIds, event->RewardStrain2Id, "strain");
    // A value of 0 passes whatever the duration. An event of 7 days may repeat after 7, but 5 is
    // reported.
    event["rep"].Expect(event->RepeatDays == 0 || event->RepeatDays >= event->DurationDays,
                        "must not be below \"dd\", or the next round begins too soon");
    // The balances share the fields of one event, so RewardStrain1Id has to fit the goals of each
    // of them.
    for (const Balance& balance : Balance::OfEvent(document, event, balanceFiles)) {
      CheckReferences(document, balance);
      CheckPlayable(document, balance);
      CheckRewardStrain(event, balance);
      CheckEventContents(document, balance);
      ArtCheck(document).CheckBalance(balance);
    }
  }
}

}  // namespace Tovra::Check
