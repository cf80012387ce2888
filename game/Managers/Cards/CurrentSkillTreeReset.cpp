/*
 * Picks between the event's skill tree and the main game's for the gem price per point, the gem
 * price of a reset, and the reset itself. Each call asks IsOfEvent anew, so the answer follows the
 * tree in use at that moment.
 */
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Events/EventSkillTreeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/CurrentSkillTree.h"

namespace Tovra {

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

}  // namespace Tovra
