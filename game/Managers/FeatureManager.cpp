/*
 * Decides when each feature of the game opens, and remembers it in the save. Step, inventory
 * changes and location changes all lead to Look, which walks the features in the order of their
 * numbers and opens those whose turn it is. The Openings table supplies two tests for each. Two
 * saved lists go with them: FeatureMoments holds when a feature's moment was first noticed,
 * FeatureOpenings when it opened, with 0 for not yet. An empty FeatureOpenings has a meaning of
 * its own, so code that merely reads must not fill it.
 */
#include "game/Managers/FeatureManager.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/TheGame.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FeatureManager> RegisteredFeatureManager;

// Two in a visit of a few minutes.
constexpr std::int64_t SecondsBetweenFeatures = 120;
// A feature that has a lesson waits so long for it.
constexpr std::int64_t SecondsForTheLesson = 86'400;

// A trigger without settings counts as reached, so a missing entry does not hold its feature back.
bool HasComeTo(std::string_view trigger) {
  const auto beginning = TutorialTriggerSettings::ById(trigger);
  return !beginning || beginning->AreConditionsMet();
}

bool HasUsedManagers() {
  return std::ranges::any_of(TheGame().Business->AllManagers,
                             [](const auto& entry) { return entry.second->ActivatedCount > 0; });
}

// Skill points count wherever they were earned, expansions and renovations only at the current
// location, which may have no state yet.
bool KnowsOfTheWorld() {
  const auto& here = TheGame().CurrentLocationState();
  return TheGame().CurrentLocationId != TutorialLocationId &&
         (TheGame().Business->SkillPoints > 0 ||
          (here && (here->ExpansionsAdded > 0 || here->PrestigeCount > 0)));
}

// The garage has a way of its own to the first town.
bool HasSomewhereToGo() {
  const std::string& here = TheGame().CurrentLocationId;
  return here != TutorialLocationId &&
         (here != FirstLocationId || EconomyQueries::LocationUnlockedCount() > 1 || PlaceOffers::TownToBuy());
}

// A live one goes before one that has ended. The result is empty if there is neither, or no
// handler to ask.
PinataSideGigTypeHandler::Controller FindPinata() {
  const auto pinatas = PinataSideGigTypeHandler::Instance();
  const auto live = pinatas ? pinatas->FindFirstLivePinataSideGig() : nullptr;
  return live || !pinatas ? live : pinatas->FindFirstEndedPinataSideGig();
}

// With one town, he has hardly more strains than tables.
bool HasTablesToSort() { return HasComeTo("Replant") && EconomyQueries::LocationUnlockedCount() > 1; }

struct Opening {
  // The player can make use of it from now on.
  bool (*HasMoment)();
  // It cannot wait: he uses it already, had its lesson, or has something in it.
  bool (*IsInUse)();
};

// Indexed by the number of the Feature, so the rows must stand in the order of that enumeration
// and a new feature needs its row at the same place. Both tests are called without a check for
// null.
const Opening Openings[FeatureCount] = {
    // LevelsAtATime
    {[] { return HasComeTo("1xMax"); },
     [] {
       const auto& options = TheGame().Account->Options;
       return TheGame().Guidance->HasSeen1xMax ||
              (options && options->LevelUpgradeOption == LevelUpgradeOptions::Max);
     }},
    // Managers
    {[] { return HasComeTo("Managers"); },
     [] { return TheGame().Guidance->HasCompletedManagerTutorial || HasUsedManagers(); }},
    // Map
    {KnowsOfTheWorld, HasSomewhereToGo},
    // Goals
    {MainGameGoalManager::IsPlayerEligible,
     [] {
       return TheGame().Guidance->HasCompletedGoalsTutorial || TheGame().Totals->TotalGoalPointsCollected > 0;
     }},
    // Items
    {[] { return HeldItems::Count() > 0; }, [] { return HeldItems::Count() > 0; }},
    // Events
    {[] {
       // A second location is asked for only here. A player who has joined an event or has rewards
       // waiting gets the feature with one location too.
       return EconomyQueries::LocationUnlockedCount() > 1 &&
              EventOccasion::Now().What != EventOccasion::Kind::None;
     },
     [] { return EventManager::ActivePlayerEvent() || EventManager::EventWithUncollectedRewards(); }},
    // Boosts
    {[] { return HasComeTo("ProfitBoost"); },
     [] {
       return TheGame().Guidance->HasCompletedBoostTutorial ||
              TheGame().Totals->TotalDailyLoginRewardsClaimed > 0;
     }},
    // Tables
    {HasTablesToSort,
     [] {
       return TheGame().Guidance->HasCompletedAutoReplantTutorial || TheGame().Totals->TotalReplantCount > 0;
     }},
    // Tournaments, and what takes turns with them
    {[] { return TournamentEventManager::UncollectedOrActiveTournamentState() || FindPinata(); },
     [] {
       return TournamentEventManager::TournamentWithUncollectedRewards() ||
              (FindPinata() && FindPinata()->HasJoinedTeam());
     }},
};

const Opening& OpeningOf(Feature feature) { return Openings[static_cast<int>(feature)]; }

// Only ever lengthens the list: one that is longer than FeatureCount keeps its tail.
void HaveOneForEach(std::vector<PastMoment>& times) {
  times.resize(std::max<std::size_t>(times.size(), FeatureCount));
}

// Lengthens the list first, so that the index is valid in a save that knew fewer features. The
// reference holds until the list grows again.
PastMoment& At(std::vector<PastMoment>& times, Feature feature) {
  HaveOneForEach(times);
  return times[static_cast<int>(feature)];
}

// Checks the length instead of calling At, because At would fill an empty list, and Look could
// then no longer tell an old game by it.
bool IsMarkedOpen(Feature feature) {
  const auto& times = TheGame().Guidance->FeatureOpenings;
  const auto number = static_cast<std::size_t>(feature);
  return number < times.size() && times[number] > 0;
}

// In the garage, where it has no place, it is still to come.
bool IsLessonToCome(Feature feature) {
  return std::ranges::any_of(Lessons(), [feature](const Lesson& lesson) {
    return lesson.Opens == feature && !(lesson.HasPlace() && lesson.HasCome());
  });
}

// Whoever is not led through the beginning gets each feature with its moment.
bool CannotWait(Feature feature) {
  // The last case needs both: no first lesson is given, and the moment is there. The other two
  // open the feature without regard to its moment.
  return TheGame().Guidance->HasSkippedTutorialsByCheat || OpeningOf(feature).IsInUse() ||
         (!TutorialGates::FirstLesson::IsGiven() && OpeningOf(feature).HasMoment());
}

// Its lesson had its time to come.
bool HasPassed(Feature feature) {
  // Writes as well as reads: the first call that finds the moment there saves the time, and the
  // feature keeps it even if the condition ceases to hold. With a moment at 1,000 and a lesson
  // still to come, this turns true at 87,400. Without such a lesson the wait is 0, and it is true
  // at once.
  PastMoment& moment = At(TheGame().Guidance->FeatureMoments, feature);
  if (moment == 0 && OpeningOf(feature).HasMoment()) moment = TimeManager::Time();
  const std::int64_t wait = IsLessonToCome(feature) ? SecondsForTheLesson : 0;
  return moment > 0 && TimeManager::TimeSince(moment) >= wait;
}

}  // namespace

// The mark alone is enough, even during the tutorial. Otherwise a feature that cannot wait counts
// as open from the instant its test holds, before Look has marked it and raised the event.
bool FeatureManager::IsOpen(Feature feature) {
  return gameState() &&
         (IsMarkedOpen(feature) || (TutorialGates::HasCompletedTutorial() && CannotWait(feature)));
}

void FeatureManager::Open(Feature feature) {
  // Makes a second call harmless: the first time is kept and FeatureOpened is raised once for each
  // feature.
  if (!gameState() || IsMarkedOpen(feature)) return;
  // At least 1, because a stored 0 would read as not open.
  At(gameState()->Guidance->FeatureOpenings, feature) = std::max<std::int64_t>(TimeManager::Time(), 1);
  GameEvents::Trigger_FeatureOpened(feature);
}

void FeatureManager::OpenAll() {
  for (int number = 0; number < FeatureCount; number++) Open(static_cast<Feature>(number));
}

void FeatureManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnInventoryChanged.Subscribe(*this, [this](const std::string&, int) { Look(); });
  GameEvents::OnLocationChanged.Subscribe(*this, &FeatureManager::Look);
}

void FeatureManager::Step() {
  // Looks once for each new value of the clock, however many steps fall into it. The starting
  // value of -1 lets the first step through.
  if (!gameState() || std::exchange(_lastLook, TimeManager::Time()) == TimeManager::Time()) return;
  Look();
}

void FeatureManager::Look() {
  if (!gameState()) return;
  std::vector<PastMoment>& openings = gameState()->Guidance->FeatureOpenings;
  // Fills the list with zeros while the tutorial runs. Without this a new game would reach its end
  // with an empty list and be taken for an old one.
  if (!TutorialGates::HasCompletedTutorial()) return HaveOneForEach(openings);
  // A game from before they came one at a time has no list yet, and keeps all that it had.
  const bool isOld = openings.empty();
  // The latest opening, from which the pause is counted. If nothing has opened yet, it is 0 and
  // the pause is long over.
  std::int64_t last = isOld ? PastMoment(TimeManager::Time()) : std::ranges::max(openings);
  for (int number = 0; number < FeatureCount; number++) {
    const auto feature = static_cast<Feature>(number);
    if (IsMarkedOpen(feature)) continue;
    // HasPassed stands first so that it notes the moment even during the pause; the other way
    // round, the wait for the lesson would start late. If the last opening was at 1,000, a feature
    // that is ready at 1,060 opens at 1,120. An old game has no pause: whatever has its moment
    // opens in this one pass.
    const bool isItsTurn = isOld
                               ? OpeningOf(feature).HasMoment()
                               : HasPassed(feature) && TimeManager::TimeSince(last) >= SecondsBetweenFeatures;
    if (!isItsTurn && !CannotWait(feature)) continue;
    Open(feature);
    // Makes the next feature in this same pass wait its turn, unless it cannot wait.
    last = TimeManager::Time();
  }
  // An old game in which nothing opened still has an empty list here. Filled, it counts as new
  // from the next look on.
  HaveOneForEach(openings);
}

}  // namespace Tovra
