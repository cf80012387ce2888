/*
 * Finds skills and their upgrade levels, in the main game's index or in an event's balance. The
 * event look-ups go through FindIn, which treats a missing balance as an empty index, so callers
 * see an ordinary miss. Skills are sought in the live event, but their levels in the event where
 * the player stands, so a skill can be found while its level is not.
 */
#include "game/Setting/Lookups/SkillLookups.h"

#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/Sources.h"

namespace Tovra {

using namespace Sources;

const Engine::Ptr<SkillTreeSetting>& SkillLookups::FindSkill(std::string_view key) {
  return Main().Skills.Find(key);
}

const Engine::Ptr<SkillTreeSetting>& SkillLookups::FindSkillByType(std::string_view skillType,
                                                                   std::string_view skillTarget) {
  return Main().SkillsByType.Find(skillType, skillTarget);
}

const Engine::Ptr<SkillTreeSetting>& SkillLookups::FindEventSkill(std::string_view key) {
  return FindIn(LiveBalance(), &EventBalanceIndex::Skills, key);
}

const Engine::Ptr<SkillTreeSetting>& SkillLookups::FindEventSkillByType(std::string_view skillType,
                                                                        std::string_view skillTarget) {
  return FindIn(LiveBalance(), &EventBalanceIndex::SkillsByType, skillType, skillTarget);
}

// Where the player stands decides which tree is searched, and there is no second try: a key
// missing from the event's tree is not sought in the main game's.
const Engine::Ptr<SkillTreeSetting>& SkillLookups::FindEventOrMainSkill(std::string_view key) {
  const auto& event = EventLookups::CurrentLocationEventSetting();
  return event && event->Kind().HasOwnSkillTree ? FindEventSkill(key) : FindSkill(key);
}

const Engine::Ptr<SkillUpgradeLevelSetting>& SkillLookups::FindSkillLevel(std::string_view skillKey,
                                                                          int level) {
  // Level 0 is answered with no record without asking the index, and FindEventSkillLevel keeps the
  // same rule.
  return level == 0 ? NoRecord<SkillUpgradeLevelSetting> : Main().SkillLevels.Find(skillKey, level);
}

const Engine::Ptr<SkillUpgradeLevelSetting>& SkillLookups::FindEventSkillLevel(std::string_view skillKey,
                                                                               int level) {
  if (level == 0) return NoRecord<SkillUpgradeLevelSetting>;
  // Takes the balance of the player's current location, unlike FindEventSkill, which takes the
  // live event's.
  return FindIn(CurrentBalance(), &EventBalanceIndex::SkillLevels, skillKey, level);
}

}  // namespace Tovra
