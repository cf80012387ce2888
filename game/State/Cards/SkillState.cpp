/*
 * Handles one node of the skill tree: its settings, whether it can be bought, and the purchase.
 * Settings are looked up anew by key and level, so the same record answers differently when the
 * player enters an event with its own tree. LevelUp checks the price, raises the level, marks the
 * rates as changed, and only then spends the points and tells the rest of the game.
 */
#include "game/State/Cards/SkillState.h"

#include "engine/Records/FieldList.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Core/RateMarks.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Event/EventQueries.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

void SkillState::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("l", Level);
  f("ls", LastUpgradeLevelSeen);
}

const Engine::Ptr<SkillTreeSetting>& SkillState::SkillSetting() const {
  return GameSettingsManager::FindEventOrMainSkill(Key);
}

std::string_view SkillState::SkillType() const {
  const auto& setting = SkillSetting();
  return setting ? setting->SkillType : std::string_view();
}

const Engine::Ptr<SkillUpgradeLevelSetting>& SkillState::NextLevelSettings() const {
  return SettingsOfLevel(SafeConvert::SaturatingAdd(Level, 1));
}

bool SkillState::IsUnlocked() const {
  const auto& setting = SkillSetting();
  // A node that already has a level stays unlocked, whatever its requirements now say.
  return setting && (Level > 0 || setting->AreUnlockRequirementsMet(true));
}

bool SkillState::CanAffordLevelUp() const {
  const auto& next = NextLevelSettings();
  // A price of zero or less makes the level unbuyable, not free.
  return next && next->SkillPointCost > 0 && CurrentSkillTree::Points() >= next->SkillPointCost;
}

bool SkillState::ShouldAlert() const {
  // At level 2, having seen 3 silences the alert, while having seen 2 does not. The last part
  // makes an exception for the first level: at level 0 the alert stays even after level 1 was
  // seen.
  return CanPurchaseUpgrade() && (LastUpgradeLevelSeen != Level + 1 || LastUpgradeLevelSeen == 1);
}

std::vector<Engine::Ptr<SkillState>> SkillState::GetConnectedNodes() const {
  std::vector<Engine::Ptr<SkillState>> records;
  if (!SkillSetting()) return records;
  for (const auto& node : SkillSetting()->GetConnectedNodes()) {
    // Neighbours without a record in the current tree are left out, so the result can be shorter
    // than the list in the setting.
    if (const auto& record = CurrentSkillTree::FindSkillState(node->Key)) records.push_back(record);
  }
  return records;
}

bool SkillState::LevelUp() {
  const Engine::Ptr<SkillState> self = CurrentSkillTree::FindSkillState(Key);
  // The tree must still hold this very object; a different record under the same key is refused
  // too.
  if (self.Get() != this || !CanAffordLevelUp()) return false;
  // Read before the level rises, since NextLevelSettings would then give the price of the level
  // after.
  const int cost = NextLevelSettings()->SkillPointCost;
  const std::string spentOn = "Skill-Level-Up-" + Key;

  // First, so that whoever hears of the payment finds the level delivered.
  Level++;
  RateMarks::EverythingChanged();
  CurrentSkillTree::SpendPoints(cost, spentOn);

  Presentation::Current().PlaySound("Plant-Card-Upgrade");
  GameEvents::Trigger_OnSkillLevelUp(self);
  if (SkillType() == SkillTreeSkills::BeltSpeed) Presentation::Current().Floor().RefreshTopConveyorSpeed();
  return true;
}

const Engine::Ptr<SkillUpgradeLevelSetting>& SkillState::SettingsOfLevel(int level) const {
  return EventQueries::CurrentKind().HasOwnSkillTree ? GameSettingsManager::FindEventSkillLevel(Key, level)
                                                     : GameSettingsManager::FindSkillLevel(Key, level);
}

}  // namespace Tovra
