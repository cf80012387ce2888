/*
 * Shows the goals of the current location's event as a row of dots and trophies. GetDataItems
 * picks the goals, and Show then turns each into one of three images.
 */
#include "game/UI/Hud/Events/GoalProgressDotList.h"

#include "engine/Interface/Image.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<GoalProgressDotList, GoalProgressDot> RegisteredGoalProgressDotList;

constexpr float OpacityUntilWon = 0.5f;

}  // namespace

void GoalProgressDot::Show(const EventRewardGoalState& goal) {
  const auto reward = goal.RewardSetting();
  // A goal without a reward setting gets a plain dot. The three conditions below leave exactly one
  // image active.
  const bool hasTrophy = reward && reward->AwardsTrophy();
  const bool isReached = goal.HasHitTargetValue;
  _dotOffIcon->Object().SetActive(!hasTrophy && !isReached);
  _dotOnIcon->Object().SetActive(!hasTrophy && isReached);
  _trophy->Object().SetActive(hasTrophy);
  if (!hasTrophy) return;
  _trophy->SetSprite(reward->TrophySpriteSmall());
  _trophy->SetColor({1, 1, 1, isReached ? 1 : OpacityUntilWon});
}

void GoalProgressDot::Fields(Engine::FieldList& f) {
  f("DotOffIcon", _dotOffIcon);
  f("DotOnIcon", _dotOnIcon);
  f("Trophy", _trophy);
}

std::vector<Engine::Ptr<EventRewardGoalState>> GoalProgressDotList::GetDataItems() {
  std::vector<Engine::Ptr<EventRewardGoalState>> goals;
  // Away from an event the list is empty, not an error.
  const auto& event = EventManager::CurrentLocationEventState();
  if (!event) return goals;
  for (const auto& goal : event->RewardGoalState) {
    // Null goals must be dropped here, because RefreshDisplayItem dereferences what it is given.
    // Targets of 100, 0 and 500 give two dots.
    if (goal && goal->TargetValue > 0) goals.push_back(goal);
  }
  return goals;
}

}  // namespace Tovra
