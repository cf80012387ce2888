/*
 * Finds the boost that a skill gives at its present level. The path is the same for the main game
 * and an event: type and target lead to a node of the tree, its key to the owner's skill, and key
 * and level to the row with the value. A gap at any step gives none. Reader walks the same path
 * for the main game but keeps what it found.
 */
#include "game/State/Cards/ActiveSkills.h"

#include "game/Core/PlayedGame.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra::ActiveSkills {
namespace {

// The tree is the index of a document or balance file, and the owner the business or an event.
template <class Tree, class Owner>
std::optional<float> ValueIn(const Tree& tree, const Owner& owner, std::string_view type,
                             std::string_view target) {
  const auto& node = tree.SkillsByType.Find(type, target);
  if (!node) return {};
  const auto& skill = FindRecord(owner.AllSkills, node->Key);
  // None differs from a boost of 0, so the caller decides what a skill not yet bought means.
  if (!skill || skill->Level < 1) return {};
  const auto& level = tree.SkillLevels.Find(node->Key, skill->Level);
  return level ? std::optional(level->BoostValue) : std::nullopt;
}

std::optional<float> ValueAtEvent(std::string_view eventId, std::string_view type, std::string_view target) {
  // Without a tree of its own the event ends here and does not fall back on the main game's.
  if (!EventQueries::KindAt(eventId).HasOwnSkillTree) return {};
  const auto& event = EventQueries::FindEventState(eventId);
  const EventBalanceIndex* tree = Sources::BalanceOf(Sources::EventAt(eventId));
  // Both are needed: the state holds the player's levels, the balance holds the tree and its
  // values.
  return event && tree ? ValueIn(*tree, *event, type, target) : std::nullopt;
}

}  // namespace

std::optional<float> At(std::string_view locationId, std::string_view skillType,
                        std::string_view skillTarget) {
  return EventQueries::IsEventId(locationId) ? ValueAtEvent(locationId, skillType, skillTarget)
                                             : MainValue(skillType, skillTarget);
}

std::optional<float> MainValue(std::string_view skillType, std::string_view skillTarget) {
  // Before a game is loaded there are no levels to read, so the answer is none.
  const auto& game = PlayedGame::State();
  return game ? ValueIn(Sources::Main(), *game->Business, skillType, skillTarget) : std::nullopt;
}

std::optional<float> Reader::At(std::string_view locationId) const {
  // Events take the full search each time, as the remembered records belong to the main game's
  // tree.
  if (EventQueries::IsEventId(locationId)) return ValueAtEvent(locationId, _type, _target);
  const auto& game = PlayedGame::State();
  const auto& node =
      _node.Get([this]() -> auto& { return Sources::Main().SkillsByType.Find(_type, _target); });
  // The position is mutable because this const method hands it to Find, to be used again at the
  // next call.
  const auto* skill = game && node ? game->Business->AllSkills.Find(node->Key, _position) : nullptr;
  // Covers both a missing pointer and an empty record; either counts as level 0.
  const int level = skill && *skill ? (*skill)->Level : 0;
  if (level < 1) return {};
  // The level goes along with the search, so a row remembered for level 2 does not answer once the
  // skill is at 3.
  const auto& row = _level.Get(
      level, [&]() -> auto& { return Sources::Main().SkillLevels.Find(node->Key, level); });
  return row ? std::optional(row->BoostValue) : std::nullopt;
}

}  // namespace Tovra::ActiveSkills
