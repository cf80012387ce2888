/*
 * Checks one event balance file against itself, the document and the game's art, and reports each
 * broken rule at the place of the key concerned. CheckReferences drives the helpers and gathers
 * the boost keys once, for both the offers and the tutorial boost. The event's kind and the keys
 * present in the file decide which rules apply. No helper stops the others, so one run can report
 * many faults.
 */
#include "game/Setting/Check/ArtCheck.h"
#include "game/Setting/Check/Balance.h"
#include "game/Setting/Event/EventAssignedStrain.h"
#include "game/Setting/Event/EventManagerVisualSetting.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/HUDOfferPrioritySetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/Outfit.h"

namespace Tovra::Check {
namespace {

// An empty Type in the kind marks the event type as invalid. A kind with its own skill tree needs
// skills whether the list is absent or empty, unlike the lists that expectFilled looks at.
void CheckType(const Balance& balance) {
  balance["etp"].Expect(!balance.Kind().Type.empty(), "Invalid event type for event: " + balance.EventKey);
  balance["eventSkills"].Expect(!balance.Kind().HasOwnSkillTree || !balance->EventSkills.empty(),
                                "No skill settings found for event: " + balance.EventKey);
}

// The list of IDs must stay in the order of the crates, because the running count builds the key
// to report under: the third ID belongs to "ec3".
void CheckCrates(const Balance& balance) {
  const Ids boxes =
      Rows(balance["eventLootBoxes"], balance->EventLootBoxes).IdsOf(&LootBoxEntrySetting::BoxId);
  int count = 0;
  for (const std::string& id :
       {balance->Crate1Id, balance->Crate2Id, balance->Crate3Id, balance->Crate4Id, balance->Crate5Id}) {
    const std::string number = std::to_string(++count);
    const Place crate = balance["ec" + number];
    // The loot box is looked up only for an ID that is filled in, so an empty one gives a single
    // report.
    if (crate.Expect(!id.empty(), "Missing Event Crate " + number + " for event: " + balance.EventKey)) {
      crate.Expect(boxes.contains(id), "Could not find loot box " + id + " in " + balance.EventKey);
    }
  }
}

void CheckStrainsAndManagers(const Document& document, const Balance& balance) {
  const std::string whose = balance.EventKey + " for the event balance: " + balance.Key;
  const auto expectFilled = [&](std::string_view key, const auto& list, const std::string& reason) {
    // Reports a list that is written but empty and lets an absent one pass. With
    // "eventAssignedManagers": [] the event is reported; without the key, or with null, it is not.
    balance[key].Expect(!balance.Has(key) || !list.empty(), reason);
  };
  // A card event is checked for its card strains alone; the seeds and assigned strains matter only
  // to the other kinds.
  if (balance.Kind().IsCardBased) {
    expectFilled("cardEventStrains", balance->CardEventStrains, "No strains found for card event: " + whose);
  } else {
    expectFilled("eventAssignedStrains", balance->EventAssignedStrains,
                 "No assigned strains found for event: " + balance.EventKey);
    int seeds = 0;
    for (const auto& strain : Rows(balance["eventAssignedStrains"], balance->EventAssignedStrains)) {
      seeds += strain->SeedCount;
      strain["sk"].Expect(
          document.StrainIds.contains(strain->StrainId),
          "Could not find strain setting for " + strain->StrainId + " in event " + balance.EventKey);
    }
    // The seeds of all assigned strains together must cover the plots. Strains with 2 and 3 seeds
    // for 6 plots are reported as 5 seeds for 6 tables. An absent strain list sums to 0, so it
    // passes here only if there are no plots either. std::ssize keeps the comparison signed.
    const auto tables = std::ssize(balance->AllPlots);
    balance["eventAssignedStrains"].Expect(seeds >= tables, "deals " + std::to_string(seeds) + " seeds for " +
                                                                std::to_string(tables) + " tables");
  }
  expectFilled("eventAssignedManagers", balance->EventAssignedManagers,
               "No MANAGERS found for event: " + whose);
}

// The event's look for a manager replaces the outfit that the balance file names.
void CheckOutfits(const Document& document, const Balance& balance) {
  // Narrowed to the event's visual key once, and then by manager in the loop.
  const auto looks = Rows(document["eventManagerVisuals"], document.Settings.EventManagerVisuals)
                         .Where(&EventManagerVisualSetting::VisualKey, balance.ManagerVisualKey);
  for (const auto& manager : Rows(balance["eventAssignedManagers"], balance->EventAssignedManagers)) {
    const std::string& key = manager->Key;
    if (!manager["id"].Expect(!key.empty(),
                              "Invalid manager " + key + " assigned to event " + balance.EventKey))
      continue;
    const auto own = looks.Where(&EventManagerVisualSetting::Key, key);
    // The visual key is tested as well, because rows with an empty key of their own would match an
    // event that has none. The test also guarantees a row for front() below; of several rows, the
    // first counts.
    const bool isDressed = !balance.ManagerVisualKey.empty() && !own.empty();
    manager["pfab"].Expect(
        AssetManager::HasPrefab<Outfit>(isDressed ? own.All.front()->PrefabName : manager->PrefabName),
        "Invalid prefab for manager " + key + " in event " + balance.EventKey);
  }
}

// Accepts a card of the main game, a card strain of this event or a manager assigned to it. The
// event's lists are searched directly rather than through Rows, so hasKey tests each entry for
// null before it reads the key.
bool IsCard(const Document& document, const Balance& balance, const std::string& key) {
  const auto hasKey = [&](const auto& card) { return card && card->Key == key; };
  return document.CardIds.contains(key) || std::ranges::any_of(balance->CardEventStrains, hasKey) ||
         std::ranges::any_of(balance->EventAssignedManagers, hasKey);
}

// Tiers are compared as text, and each missing one gets its own report on the list as a whole. It
// is called only if the file has the key, so leaving out "eventRewards" is allowed, while an empty
// list gives four reports.
void CheckRewardTiers(const Balance& balance) {
  const Rows rewards(balance["eventRewards"], balance->EventRewardSettings);
  const Ids tiers = rewards.IdsOf(&EventRewardSetting::RewardTier);
  for (const std::string tier : {"1", "2", "3", "4"}) {
    rewards.Expect(tiers.contains(tier),
                   "No REWARDS found for tier " + tier + " in event: " + balance.EventKey);
  }
}

// Takes the boost keys from CheckReferences and gathers the chest and offer keys itself, before
// the loop, so that rewards and required purchases can be looked up regardless of the order of the
// lists.
void CheckOffers(const Document& document, const Balance& balance, const Ids& boosts) {
  const Ids chests =
      Rows(balance["eventStoreChests"], balance->StoreEventChests).IdsOf(&EventStoreChestSetting::Key);
  const Rows offers(balance["eventOffers"], balance->EventOffers);
  offers.Expect(!offers.empty(), "No IAP offers found for event: " + balance.EventKey);
  const Ids ids = offers.IdsOf(&EventOfferSetting::Key);
  for (const auto& rank : Rows(balance["hudOfferPriorities"], balance->HUDOfferPrioritySettings))
    rank["Id"].ExpectAmong(ids, rank->Id, "offer of this event");
  // Collects the products met so far. insert answers false for one already held, so the second
  // offer with a product is reported and the first is not.
  Ids products;
  for (const auto& offer : offers) {
    // Offers for gems have no product, and so share none.
    offer["iapk"].Expect(
        offer->IAPProductId.empty() || products.insert(offer->IAPProductId).second,
        "Duplicate IAP product ID for " + offer->Key + " found in event: " + balance.EventKey);
    const std::string& icon = offer->HudIconName;
    // A card's key is a valid icon by itself; the sprites are asked only when no card has that
    // name.
    offer["hico"].Expect(IsCard(document, balance, icon) || ArtCheck(document).HasSprite(icon),
                         "Invalid offer HUD icon " + icon + " found in event: " + balance.EventKey);
    const std::string whose = offer->Key + " for event: " + balance.EventKey;
    offer["pl"].Expect(offer->PurchaseLimit > 0, "Nobody can ever buy offer: " + whose);
    offer["d"].Expect(offer->Duration > 0, "No time is left for offer: " + whose);
    // ids covers the whole list, so an offer may require one that is listed after it. An empty
    // value means that nothing has to be bought first.
    offer["rp"].Expect(offer->RequiredPurchase.empty() || ids.contains(offer->RequiredPurchase),
                       "Unknown offer " + offer->RequiredPurchase + " comes before offer: " + whose);
    // What Value must name depends on the reward's type. Skill points are reported at the type,
    // since it is the event's kind that rules them out, and a reward of a type not listed here
    // passes unchecked.
    for (const auto& reward : Rows(offer["rws"], offer->Rewards)) {
      const std::string& value = reward->Value;
      if (reward->Type == EventOfferRewardTypes::Boost) {
        reward["v"].Expect(boosts.contains(value), "Invalid boost: " + value + " in offer: " + whose);
      } else if (reward->Type == EventOfferRewardTypes::SkillPoints) {
        reward["t"].Expect(balance.Kind().HasOwnSkillTree,
                           "Awarding skill points in a non skill tree event! Offer Id: " + offer->Key);
      } else if (reward->Type == EventOfferRewardTypes::Chest) {
        reward["v"].Expect(chests.contains(value),
                           "Could not find iap reward crate: " + value + " for offer: " + whose);
      }
    }
  }
}

// The curves are named after the balance key, not the event key: a file "spring" needs
// "dispensaryLevel_spring" and the three others. An event's alternative file therefore needs four
// curves of its own.
void CheckRoomCurves(const Balance& balance) {
  constexpr std::pair<const char*, const char*> Curves[] = {
      {"dispensaryLevel_", "Dispensary level"},
      {"dispensaryProfit_", "Dispensary profit"},
      {"bottlingLevel_", "Bottler level"},
      {"bottlingProduction_", "Bottler production"},
  };
  for (const auto& [prefix, name] : Curves) {
    const std::string id = prefix + balance.Key;
    // The parentheses matter: the right-hand part must become a std::string first, as two
    // character pointers can't be added.
    balance["curves"][id].Expect(balance->Curves.Contains(id),
                                 name + (" curve is not defined for event: " + balance.EventKey));
  }
}

}  // namespace

void CheckReferences(const Document& document, const Balance& balance) {
  const Ids boosts =
      Rows(balance["eventStoreBoosts"], balance->EventStoreBoosts).IdsOf(&ConsumableBoostSetting::Key);
  const std::string& tutorialBoost = balance->TutorialBoostDropId;
  CheckType(balance);
  if (balance.Kind().NeedsAllCrates) CheckCrates(balance);
  CheckStrainsAndManagers(document, balance);
  CheckOutfits(document, balance);
  if (balance.Has("eventRewards")) CheckRewardTiers(balance);
  CheckOffers(document, balance, boosts);
  balance["tb"].Expect(
      tutorialBoost.empty() || boosts.contains(tutorialBoost),
      "Invalid tutorial boost ID " + tutorialBoost + " provided for event " + balance.EventKey);
  CheckRoomCurves(balance);
}

}  // namespace Tovra::Check
