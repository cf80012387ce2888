/*
 * Checks what an event's balance file offers the player: cards, loot, milestones, curves,
 * renovations, goals and the event's store. CheckEventContents drives the checks and branches
 * once, on whether the event is card based. It builds the reward names with the event's file
 * included and passes them to the loot, milestone and store checks, while CheckEventGoals makes
 * its own from the main game alone.
 */
#include "engine/Core/ParseNumber.h"
#include "game/Setting/Check/Balance.h"
#include "game/Setting/Check/CardLevels.h"
#include "game/Setting/Check/Milestones.h"
#include "game/Setting/Check/RewardCheck.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/Event/CardEventManagerLevelSettings.h"
#include "game/Setting/Event/CardEventStrainPropertySetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventStrainLevelSettings.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"

namespace Tovra::Check {
namespace {

void CheckEventCards(const Document& document, const Balance& balance) {
  const Rows strains(balance["cardEventStrains"], balance->CardEventStrains);
  const Rows managers(balance["eventAssignedManagers"], balance->EventAssignedManagers);
  CheckStrainCards(strains, Rows(balance["eventStrainLevels"], balance->eventStrainLevelSettings),
                   Rows(balance["cardEventStrainProperties"], balance->EventStrainProperties),
                   document.Defaults.WalkTimeBetweenPlants);
  CheckManagerCards(managers, Rows(balance["cardEventManagerLevels"], balance->CardEventManagerLevels),
                    Rows(balance["eventManagerUpgrades"], balance->EventManagerUpgrades));
  for (const auto& strain : strains) {
    strain["key"].Expect(!document.StrainIds.contains(strain->Key),
                         "is also a strain of the main game, so its seeds count twice");
  }
  for (const auto& manager : managers) {
    manager["id"].Expect(!document.ManagerIds.contains(manager->Key), "is also a manager of the main game");
  }

  // An item may come from a card of the main game or of the event, so the event's keys are added
  // to a copy and the document's own set stays as it was.
  Ids cards = document.CardIds;
  cards.merge(strains.IdsOf(&StrainSetting::Key));
  cards.merge(managers.IdsOf(&ManagerSetting::Key));
  const Rows items(balance["items"], balance->ItemSettings);
  items.ExpectUnique("k", &ItemSetting::Key);
  for (const auto& item : items) item["s"].ExpectEmptyOrAmong(cards, item->Source, "manager or strain");
}

void CheckEventLoot(const Balance& balance, const RewardNames& names) {
  const Rows entries(balance["eventLootTables"], balance->EventLootTables);
  const Rows items(balance["items"], balance->ItemSettings);
  // Just the ids are taken from these rows, so they need no place of their own.
  const Ids strains = Rows(balance, balance->CardEventStrains).IdsOf(&StrainSetting::Key);
  const Ids managers = Rows(balance, balance->EventAssignedManagers).IdsOf(&ManagerSetting::Key);
  CheckAmountTables(entries);
  CheckLootEntries(entries, ItemsOf(items, strains), ItemsOf(items, managers), names.Boosts);
  CheckLootLines(Rows(balance["eventLootBoxes"], balance->EventLootBoxes), names.LootTables);
}

void CheckEventPlace(const Balance& balance, const RewardNames& names) {
  // The event's own location, whose id only the event knows.
  const Ids locationIds = {balance.EventKey};
  // A card event without card milestones falls back on the plain list. One flag picks both the key
  // and the list, so that findings point at the rows that were read.
  const bool isCardBased = balance.Kind().IsCardBased && !balance->CardEventPlotMilestones.empty();
  const Rows tables(balance[isCardBased ? "cardEventPlotMilestones" : "plotMilestones"],
                    isCardBased ? balance->CardEventPlotMilestones : balance->PlotMilestones);
  CheckMilestones(tables, locationIds);
  CheckMilestoneDrops(tables, names.LootTables);
  CheckMilestones(Rows(balance["processingMilestones"], balance->ProcessingMilestones), locationIds);
  CheckMilestones(Rows(balance["dispensaryMilestones"], balance->DispensaryMilestones), locationIds);

  const Place curves = balance["curves"];
  // The segments are checked over the whole table, the values just for the four curves whose ids
  // end in balance.Key.
  CheckSegments(curves, balance->Curves);
  CheckRooms(curves, balance->Curves, balance.Key, balance->ProcessingMilestones,
             balance->DispensaryMilestones);

  const Rows renovations(balance["prestige"], balance->EventPrestiges);
  // Row 0 stands outside the numbering, so it is filtered out before the count from 1 is checked.
  renovations.Where([](const auto& renovation) { return renovation.Number != 0; })
      .ExpectNumbered("n", &LocationPrestigeSetting::Number, 1, 0, "renovation");
  for (const auto& renovation : renovations) {
    // Row 0 may be free, but its multiplier has to be above 0 like that of the others.
    renovation["c"].Expect(renovation->Number == 0 || renovation->Cost() > 0, "a renovation needs a price");
    renovation["m"].Expect(renovation->mMultiplierFromConfig > 0,
                           "must be above 0, or the location earns nothing");
  }
}

// Places in the store open with renovations, which not every event has.
void CheckDealSlots(const Rows<LocationPrestigeSetting>& renovations,
                    const Rows<StoreDailyDealSlotSetting>& slots) {
  int last = 0;
  for (const auto& renovation : renovations) last = std::max(last, renovation->Number);
  for (const auto& slot : slots) {
    // With 3 as the highest renovation a slot may ask for 4, while 5 is reported. Without
    // renovations the limit is 1. Text that is not a number counts as 0 and passes.
    slot["rl"].Expect(Engine::ParseNumber<int>(slot->RequiredLocation).value_or(0) <= last + 1,
                      "asks for more renovations than the event has");
  }
}

void CheckEventGoals(const Document& document, const Balance& balance) {
  // What an event has earned is opened in the main game.
  const RewardNames names(document);
  const Rows steps(balance["eventRewards"], balance->EventRewardSettings);
  steps.ExpectUnique("k", &EventRewardSetting::Key);
  // Tiers are separate tracks: the numbering and the targets start afresh in each.
  for (const std::string& tier : steps.IdsOf(&EventRewardSetting::RewardTier)) {
    steps.Where(&EventRewardSetting::RewardTier, tier)
        .ExpectNumbered("o", &EventRewardSetting::Order, 0, 0, "goal", " of tier " + tier);
    double reached = 0;
    for (const auto& step : steps.Where(&EventRewardSetting::RewardTier, tier)) {
      // The first target has to be above 0. With 100, 50, 80 just the 50 is reported, as reached
      // follows the list even after a failure and 80 is then compared with 50.
      step["gt"].Expect(step->GoalTarget > reached, "must be above that of the step before");
      reached = step->GoalTarget;
    }
  }
  const Ids trophies = {"Trophy1", "Trophy2", "Trophy3", "Trophy4"};
  for (const auto& step : steps) {
    step["tph"].ExpectEmptyOrAmong(trophies, step->TrophyName, "trophy");
    // A step with premium rewards needs exactly one free reward; without premium rewards the
    // number of free ones is not limited here.
    step["r"].Expect(step->PremiumTierRewards.empty() || step->FreeTierRewards.size() == 1,
                     "must be one reward, or the track shows another in place of the premium one");
    CheckDrops(names, Rows(step["r"], step->FreeTierRewards));
    CheckDrops(names, Rows(step["pr"], step->PremiumTierRewards));
  }
}

}  // namespace

void CheckEventContents(const Document& document, const Balance& balance) {
  const RewardNames names(document, balance.File);
  // Card levels, items and loot tables are looked at for card events alone. In other events the
  // managers have to be for sale.
  if (balance.Kind().IsCardBased) {
    CheckEventCards(document, balance);
    CheckEventLoot(balance, names);
  } else {
    for (const auto& manager : Rows(balance["eventAssignedManagers"], balance->EventAssignedManagers)) {
      manager["c"].Expect(manager->RequiresCashPurchase(),
                          "must be a price: an event without cards has no other way to the manager");
    }
  }
  CheckEventPlace(balance, names);
  CheckEventGoals(document, balance);
  Rows(balance["eventStoreChests"], balance->StoreEventChests)
      .ExpectUnique("k", &EventStoreChestSetting::Key);
  CheckTokinOffers(Rows(balance["eventStoreBudOffers"], balance->EventStoreBudOffers));
  for (const auto& offer : Rows(balance["eventOffers"], balance->EventOffers))
    CheckAdditionalReward(names, offer, *offer.Record);
  // Kept in a variable because the daily deals and the renovations are both checked against the
  // same slots.
  const Rows slots(balance["eventDailyDealSlots"], balance->EventDailyDealSlots);
  CheckDailyDeals(names, Rows(balance["eventDailyDeals"], balance->EventDailyDeals), slots);
  CheckDealSlots(Rows(balance["prestige"], balance->EventPrestiges), slots);
  CheckAdOffers(names, Rows(balance["eventAdOffers"], balance->EventAdOffers), balance->EventStoreBoosts);
}

}  // namespace Tovra::Check
