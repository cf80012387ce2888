/*
 * Tries out whether the way that a daily goal shows leads to where the goal can be done. For each
 * goal it sets up a slot of its own, follows the way, waits out the journey, and then taps what a
 * table names for that type of goal; the verdict goes to the caller's judge. A second check
 * collects goals that are possible in other towns and asks for their ways again from the starting
 * point an hour later. Both work on one saved game, so the player is brought back between goals.
 */
#include "tools/lab/GoalHints.h"

#include <algorithm>
#include <map>
#include <vector>

#include "bench/samples/Absence.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/Way.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Destination.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Touches/Controls.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// Game seconds granted before the wait for a journey and again after it, so that the journey can
// begin and what follows it can settle.
constexpr double Arrival = 3;

// By the type of the goal: the control before which its way ends, and the ends of the names of those that a
// player then taps one of.
struct Deed {
  std::string_view Goal;
  std::string_view Control;
  // Empty where the tap on the control is itself the deed, or where nothing is tapped at all.
  std::vector<std::string_view> Then{};
};

const Deed Deeds[] = {
    {"UnlockRow", "PlotBuyButton", {"/Select"}},
    {"UnlockEventRow", "PlotBuyButton", {"/Select"}},
    {"UpgradeRowMilestone", "PlotUpgradeButton"},
    {"TapPlants", "PlotTouchController"},
    {"ActivateManager", "Manager panel/Button", {"/Assign", "/Buy"}},
    {"UpgradeStrain", "PopupStrainsListItem/Card", {"/UpgradeButton"}},
    {"ClaimFreeCrate", "StoreFreeChestWidget/ReadyRoot"},
    {"ClaimDailyLogin", "DailyRewardItem"},
};
// It takes many levels.
constexpr std::string_view Milestone = "UpgradeRowMilestone";

// On the floor the camera has brought it to the middle.
Ref<SceneObject> FindControl(const Destination& way, std::string_view path) {
  if (way.At == Spot::Table) {
    const auto table = GameScene::Instance()->FindPlot(way.Table);
    return table ? FindByPath(table->Object(), path) : nullptr;
  }
  Ref<SceneObject> nearest;
  const auto distance = [](const SceneObject& object) {
    return std::abs(object.transform().WorldBounds().Center().X - View::Center().X);
  };
  // Controls of one name are told apart by a number behind the first part of the path: "Manager
  // panel/Button" is looked up as "Manager panel#1/Button", then with "#2", until a number is
  // missing. Without even a first one the result is null.
  for (int number = 1;; number++) {
    const auto slash = path.find('/');
    const std::string numbered = std::string(path.substr(0, slash)) + '#' + std::to_string(number) +
                                 (slash == path.npos ? "" : std::string(path.substr(slash)));
    const Ref<SceneObject> found = Session::TryFind(numbered);
    if (!found) return nearest;
    if (!nearest || distance(*found) < distance(*nearest)) nearest = found;
    if (way.At == Spot::None) return nearest;
  }
}

void TapOneOf(Session& session, const std::vector<std::string_view>& ends) {
  const auto controls = FindControls(World::Current().Root());
  // The first control in the order of the search wins, whichever of the ends it matches. With no
  // ends nothing matches and nothing is tapped.
  const auto control = std::ranges::find_if(controls, [&](const Control& candidate) {
    return std::ranges::any_of(ends, [&](std::string_view end) { return candidate.Name.ends_with(end); });
  });
  if (control != controls.end()) session.Fingers[0].Tap(control->Place);
}

bool DoWhatIsAsked(Session& session, const GoalState& goal, const Destination& way) {
  const std::string type = goal.goalSetting()->GoalType;
  const auto deed = std::ranges::find(Deeds, type, &Deed::Goal);
  if (!way.Place.empty() && State().CurrentLocationId != way.Place) return false;
  // Whoever has not joined the event is invited first.
  if (deed == std::end(Deeds) || way.Screen == "PopupEventBegin") return Screens::IsVisible(way.Screen);
  const Ref<SceneObject> control = FindControl(way, deed->Control);
  if (!control) return false;
  const Vector2 place = control->transform().WorldBounds().Center();
  // The way has to bring the control into view; one that exists but has its center outside the
  // picture counts as not reached.
  if (!View::Area().Contains(place)) return false;
  // Here it is enough that there is something to tap, so no level is bought.
  if (type == Milestone) return !FindControls(*control).empty();
  session.Fingers[0].Tap(place);
  session.played.game.RunFor(0.5);
  TapOneOf(session, deed->Then);
  session.played.game.RunFor(1);
  return goal.ProgressDeltaFromStart() > 0;
}

}  // namespace

void FollowGoals(Session& session, const Judge& judge) {
  const std::string start = State().CurrentLocationId;
  // Kept to be put back at the end, since the list is overwritten for each goal.
  const auto today = State().Challenges->DailyGoalSlots;
  for (const auto& setting : GameSettingsManager::Settings().DailyGoalSettings) {
    const auto slot = MakePtr<GoalSlotState>();
    slot->goalState = GoalState::CreateForSetting(setting);
    if (!slot->goalState) continue;
    State().Challenges->DailyGoalSlots = {slot};
    const Destination way = slot->goalState->FindWay();
    // A goal without a way is passed over, not judged as lost.
    if (!Way::IsThere(way)) continue;
    Way::Follow(way, "goals");
    session.played.game.RunFor(Arrival);
    session.played.RunUntil([] { return !TravelManager::Instance()->IsTraveling(); });
    session.played.game.RunFor(Arrival);
    // Judged before the screens are hidden, because some goals are kept by a visible screen alone.
    judge("go of " + setting->GoalId, DoWhatIsAsked(session, *slot->goalState, way));
    Screens::HideAll();
    session.played.game.RunFor(1);
    if (State().CurrentLocationId != start) session.played.TravelTo(start);
  }
  State().Challenges->DailyGoalSlots = today;
}

void LookForMissingWays(Session& session, const Judge& judge) {
  constexpr double Hour = 3600;
  const std::string start = State().CurrentLocationId;
  // Keyed by goal, so one that is possible in two towns is judged once, with the state made in the
  // first of them.
  std::map<std::string, Ptr<GoalState>> possible;
  for (const auto& town : GameStateQuery::AllUnlockedNonEventLocations()) {
    if (town->LocationId == start) continue;
    session.played.TravelTo(town->LocationId);
    for (const auto& setting : GameSettingsManager::Settings().DailyGoalSettings) {
      const auto goal = GoalState::CreateForSetting(setting);
      if (goal && goal->FindWay().Place == town->LocationId) possible.emplace(setting->GoalId, goal);
    }
  }
  if (possible.empty()) return;
  session.played.TravelTo(start);
  ::Bench::StayAway(session.played, Hour);
  for (const auto& [id, goal] : possible) judge("go of " + id + " from afar", Way::IsThere(goal->FindWay()));
}

}  // namespace Tools::Lab
