/*
 * Holds the table of goal kinds that concern events, with the functions its rows point to.
 * GoalKind::Find looks rows up by type, and its callers then use the row's functions to measure,
 * offer, name or locate a goal. Progress is read from the event that the player has joined and is
 * 0 without one, whereas some offers and names only need the setting of a live or active event.
 * ActivateEventManager differs from the other rows in reading the goal's own counter, which
 * GoalNews feeds.
 */
#include "game/Ads/AdManager.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Goals/GoalMeasures.h"
#include "game/Managers/Goals/GoalWays.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {
namespace {

using namespace GoalMeasures;
using Language::Text;

// Of the event that the player has joined.
template <class Value>
double OfEvent(Value value) {
  // Every measure built on this drops to 0 when there is no joined event, so the value functions
  // may take the event as given.
  const auto& event = EventManager::ActivePlayerEvent();
  return event ? value(*event) : 0;
}

template <class Value>
double AtEventPlace(Value value) {
  return OfEvent([&](const EventState& event) -> double {
    // The event's key is also the id of its location. Until the player has a state for that place,
    // the result is 0.
    const auto& place = Player().FindLocationState(event.Key);
    return place ? value(*place) : 0;
  });
}

// The levels that its cards have gained. Only tournaments ask for them.
template <auto Cards>
double CountLevels(const GoalState& goal) {
  if (!goal.IsTournamentGoal) return 0;
  return OfEvent([&](const EventState& event) {
    return SumOf(event.*Cards, [&](const CardState& card) {
      // Counts levels above the first: cards at levels 1, 3 and 5 give 0 + 2 + 4 = 6. A card
      // without a known rarity is left out even when the goal accepts any rarity, since IsOfRarity
      // would let it pass.
      return card.Level > 1 && card.Rarity() && IsOfRarity(card, goal) ? card.Level - 1 : 0;
    });
  });
}

std::string TokinsOfEvent(const GoalState&) {
  // Needs only the setting, so the name is there even before the player has joined. It is empty
  // when there is no event.
  const auto& event = EventManager::LiveOrActiveEventSetting();
  return event ? CurrencySkin::TokinNameForLocation(event->Key, true) : std::string();
}

const Engine::Sprite* TokinIconOfEvent(const GoalState&) {
  const auto& event = EventManager::ActivePlayerEvent();
  // Without a joined event, the sprite of location "1" stands in.
  return CurrencySkin::TokinSpriteForLocation(event ? event->Key : "1");
}

// Initializers must follow the order in which GoalKind declares its fields, or the row does not
// compile. The lambdas capture nothing, because the fields are plain function pointers. Each row
// has a title key, which is what makes IsOfEvent true for it. Where TotalOfEvent gets two members
// it adds them up: 3 ads watched and 2 skipped as a VIP count as 5.
const GoalKind EventKinds[] = {
    {.Type = "ActivateEventManager",
     .Measure = Counter,
     .Hears = GoalNews::ManagerActivated,
     .Title = Text{"goal-title-ActivateEventManager", "Activate {0} managers in {1}"},
     .FindWay = GoalWays::ToManagers},
    {.Type = "UpgradeEventManager",
     .Measure = CountLevels<&EventState::EventManagers>,
     .NeverRests = true,
     .Title = Text{"goal-title-UpgradeEventManager", "Upgrade {0} managers in {1}"},
     .HasRarityColor = true},
    {.Type = "UpgradeEventStrain",
     .Measure = CountLevels<&EventState::EventStrains>,
     .IsOffered = HasStrainOfRarity,
     .NeverRests = true,
     .Title = Text{"goal-title-UpgradeEventStrain", "Upgrade {0} strains in {1}"},
     .HasRarityColor = true},
    {.Type = "CollectEventManagerCards",
     .Measure =
         [](const GoalState& goal) {
           return OfEvent([&](const EventState& event) {
             // OfRarity picks a total by the number of the rarity, so the order here must match
             // RarityLevels. With totals of 10, 4, 2 and 1, a goal for any rarity reads 17 and one
             // for the second rarity reads 4.
             return OfRarity(
                 goal,
                 {event.EventTotalCommonManagerCardsCollected, event.EventTotalRareManagerCardsCollected,
                  event.EventTotalEpicManagerCardsCollected, event.EventTotalLegendaryManagerCardsCollected});
           });
         },
     .Title = Text{"goal-title-EventCollectManagerCard", "Collect {0} Manager Cards in {1}"},
     .HasRarityColor = true},
    {.Type = "CollectEventStrainCards",
     .Measure =
         [](const GoalState& goal) {
           return OfEvent([&](const EventState& event) {
             // The same order holds for strains. A target that names no rarity and is not Anywhere
             // reads 0.
             return OfRarity(goal,
                             {event.EventTotalCommonCardsCollected, event.EventTotalRareCardsCollected,
                              event.EventTotalEpicCardsCollected, event.EventTotalLegendaryCardsCollected});
           });
         },
     .Title = Text{"goal-title-EventCollectStrainCard", "Collect {0} Strain Cards in {1}"},
     .HasRarityColor = true},
    {.Type = "CollectEventSkillPoints",
     .Measure = TotalOfEvent<&EventState::SkillPoints>,
     .Title = Text{"goal-title-EventSkillPoints", "Earn Skill Points in {0}"}},
    {.Type = "CollectEventTokins",
     .Measure = TotalOfEvent<&EventState::TokinsEarned>,
     .IsOffered =
         [](const GoalSetting&) {
           const auto& event = EventManager::LiveOrActiveEventSetting();
           // Asked only when the goal is offered. A goal that was already given is still measured
           // if the event changes.
           return event && event->IsCardBasedEvent();
         },
     .Title = Text{"goal-title-EventTokins", "Earn {0} in {1}"},
     .NameOfTarget = TokinsOfEvent,
     .Icon = TokinIconOfEvent},
    {.Type = "RenovateEventLocation",
     .Measure =
         [](const GoalState&) { return AtEventPlace([](const auto& place) { return place.PrestigeCount; }); },
     .Title = Text{"goal-title-RenovateEventLocation", "Renovate {0}"}},
    {.Type = "UnlockEventRow",
     .Measure = TotalOfEvent<&EventState::TotalTablesPurchased>,
     .Title = Text{"goal-title-UnlockEventRow", "Unlock tables in {0}"},
     .FindWay = GoalWays::ToNewTable},
    {.Type = "UpgradeEventRowMilestone",
     .Measure = TotalOfEvent<&EventState::TotalTableMilestonesPurchased>,
     .Title = Text{"goal-title-EventRowMilestone", "Upgrade table milestones in {0}"}},
    {.Type = "UpgradeEventBottlerMilestone",
     .Measure =
         [](const GoalState&) {
           // Read from the room itself, not from a total kept on the event.
           return AtEventPlace([](const auto& place) { return place.ProcessingRoom->MilestoneCount(); });
         },
     .Title = Text{"goal-title-EventBottlerMilestone", "{0} Processing Room Milestones"}},
    {.Type = "UpgradeEventDispensaryMilestone",
     .Measure =
         [](const GoalState&) {
           // Likewise taken from the dispensary as it stands.
           return AtEventPlace([](const auto& place) { return place.Dispensary->MilestoneCount(); });
         },
     .Title = Text{"goal-title-EventDispensaryMilestone", "{0} Dispensary Milestones"}},
    {.Type = "WatchEventAd",
     .Measure = TotalOfEvent<&EventState::AdsWatchedInEvent, &EventState::EventAdsVIPSkipped>,
     .IsPossible = AdManager::MayWatch,
     .Title = Text{"goal-title-EventAds", "Watch ads in {0}"}},
};

}  // namespace

// The table lives as long as the program, so pointers to its rows can be kept.
std::span<const GoalKind> EventGoalKinds() { return EventKinds; }

}  // namespace Tovra
