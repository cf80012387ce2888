/*
 * Routes questions and payments about skills to the tree of the place where the player stands.
 * IsOfEvent makes that choice, and the skill list, records, points and spent total follow it, so
 * they stay in step. Points are kept in the saved game under a location id, either the event's or
 * the first location's. The home check is the exception and reads the main tree wherever the
 * player is.
 */
#include "game/State/Cards/CurrentSkillTree.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

// Where the saved game keeps the tree's points. An event has some even if it has no tree to spend them on.
std::string_view PlaceOfPoints() {
  // An event without a tree of its own therefore uses the points of the first location.
  return CurrentSkillTree::IsOfEvent() ? std::string_view(PlayedGame::State()->CurrentLocationId)
                                       : FirstLocationId;
}

}  // namespace

bool CurrentSkillTree::IsOfEvent() { return EventQueries::CurrentKind().HasOwnSkillTree; }

RecordSpan<SkillTreeSetting> CurrentSkillTree::Skills() {
  if (!IsOfEvent()) return GameSettingsManager::Settings().Skills;
  return EventQueries::CurrentLocationEventSetting()->BalanceSettings()->EventSkills;
}

const Engine::Ptr<SkillState>& CurrentSkillTree::FindSkillState(std::string_view key) {
  const auto& game = PlayedGame::State();
  // The function returns a reference, so a miss gives the shared empty record and not a temporary.
  if (!game || key.empty()) return NoRecord<SkillState>;
  if (!IsOfEvent()) return FindRecord(game->Business->AllSkills, key);
  const auto& event = EventQueries::ActivePlayerEvent();
  return event ? FindRecord(event->AllSkills, key) : NoRecord<SkillState>;
}

int CurrentSkillTree::Points() {
  const auto& game = PlayedGame::State();
  return game ? game->GetSkillPointsAtLocation(PlaceOfPoints()) : 0;
}

int CurrentSkillTree::PointsSpent() {
  const auto& game = PlayedGame::State();
  // Without a game this gives 0, and outside a skill-tree event the main total.
  if (!game || !IsOfEvent()) return game ? game->Totals->TotalSkillPointsSpent : 0;
  const auto& event = EventQueries::CurrentLocationEventState();
  return event ? event->TotalSkillPointsSpent : 0;
}

void CurrentSkillTree::AddPoints(int amount, std::string_view source) {
  PlayedGame::State()->AddSkillPointsAtLocation(amount, PlaceOfPoints(), source);
}

bool CurrentSkillTree::SpendPoints(int amount, std::string_view spentOn) {
  return PlayedGame::State()->DeductSkillPointsAtLocation(amount, PlaceOfPoints(), spentOn);
}

bool CurrentSkillTree::IsHomeComplete() {
  const auto& game = PlayedGame::State();
  const auto& skills = GameSettingsManager::Settings().Skills;
  // all_of is true for an empty list, so a tree without skills must be ruled out first or it would
  // count as complete.
  return game && !skills.empty() && std::ranges::all_of(skills, [&](const auto& skill) {
           const auto& record = FindRecord(game->Business->AllSkills, skill->Key);
           // A skill is finished when no next level is configured: at level 3, when there is no
           // level 4. A skill without a record counts as unfinished.
           return record && !GameSettingsManager::FindSkillLevel(skill->Key, record->Level + 1);
         });
}

int CurrentSkillTree::CountAlerts() {
  return static_cast<int>(std::ranges::count_if(Skills(), [](const auto& skill) {
    const auto& record = FindSkillState(skill->Key);
    return record && record->ShouldAlert();
  }));
}

}  // namespace Tovra
