/*
 * Sends each request about skills to the tree of the event at the player's location or, where that
 * has none of its own, to the main tree. Nothing is stored here: each call asks IsOfEvent anew, so
 * the answers change as soon as the player moves. Unspent points are kept in the game state by
 * location, and the totals of spent points in the game or event state.
 */
#include "game/Managers/CurrentSkillTree.h"

#include <algorithm>

#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventSkillTreeManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/SkillTreeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/LocationIds.h"

namespace Tovra {
namespace {

// Where the saved game keeps the tree's points. An event has some even if it has no tree to spend them on.
std::string_view PlaceOfPoints() {
  // The main tree's points are always under the first location, wherever the player is; an event's
  // are under its own location.
  return CurrentSkillTree::IsOfEvent() ? std::string_view(GameStateManager::State()->CurrentLocationId)
                                       : FirstLocationId;
}

}  // namespace

bool CurrentSkillTree::IsOfEvent() { return EventManager::CurrentKind().HasOwnSkillTree; }

RecordSpan<SkillTreeSetting> CurrentSkillTree::Skills() {
  if (!IsOfEvent()) return GameSettingsManager::Settings().Skills;
  // Reached only while the event's kind has its own tree, and relies on the current location
  // having an event setting.
  return EventManager::CurrentLocationEventSetting()->BalanceSettings()->EventSkills;
}

int CurrentSkillTree::Points() {
  const auto& game = GameStateManager::State();
  return game ? game->GetSkillPointsAtLocation(PlaceOfPoints()) : 0;
}

int CurrentSkillTree::PointsSpent() {
  const auto& game = GameStateManager::State();
  // Without a game, the total is 0. In an event the total comes from the event's own record, or is
  // 0 if there is none, and never falls back to the main tree's.
  if (!game || !IsOfEvent()) return game ? game->TotalSkillPointsSpent : 0;
  const auto& event = EventManager::CurrentLocationEventState();
  return event ? event->TotalSkillPointsSpent : 0;
}

void CurrentSkillTree::AddPoints(int amount, std::string_view source) {
  // Needs a game state, as does SpendPoints, whereas Points answers 0 without one.
  GameStateManager::State()->AddSkillPointsAtLocation(amount, PlaceOfPoints(), source);
}

bool CurrentSkillTree::SpendPoints(int amount, std::string_view spentOn) {
  return GameStateManager::State()->DeductSkillPointsAtLocation(amount, PlaceOfPoints(), spentOn);
}

int CurrentSkillTree::PricePerPoint() {
  return IsOfEvent() ? EventSkillTreeManager::GemCostPerSkillPoint()
                     : GameSettingsManager::Defaults().GemCostPerSkillPoint;
}

int CurrentSkillTree::ResetPrice() {
  return IsOfEvent() ? EventSkillTreeManager::SkillTreeResetGemCost()
                     : GameSettingsManager::Defaults().SkillTreeResetGemCost;
}

void CurrentSkillTree::Reset() {
  IsOfEvent() ? EventSkillTreeManager::ResetSkillTree() : SkillTreeManager::ResetSkillTree();
}

int CurrentSkillTree::CountAlerts() {
  return static_cast<int>(std::ranges::count_if(Skills(), [](const auto& skill) {
    // A skill without a record can't raise an alert, so it is not counted.
    const auto& record = SkillTreeManager::FindEventOrMainSkillState(skill->Key);
    return record && record->ShouldAlert();
  }));
}

}  // namespace Tovra
