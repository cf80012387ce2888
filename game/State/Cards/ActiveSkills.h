#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "game/Setting/Forward.h"
#include "game/Setting/Index/RememberedRecord.h"
#include "game/Setting/SkillTreeSkills.h"

// The value of the skill of a type and target: none where there is no such skill, at level 0, and without a
// row for its level.
namespace Tovra::ActiveSkills {

// What a place has of it, wherever the player stands: all towns go by the main game's tree, and an event by
// its own or by none.
std::optional<float> At(std::string_view locationId, std::string_view skillType,
                        std::string_view skillTarget = {});
// For what belongs to the main game as a whole.
std::optional<float> MainValue(std::string_view skillType, std::string_view skillTarget = {});

// The same for one skill that is asked for again and again: it remembers where the records are.
class Reader {
 public:
  // The texts must last.
  constexpr explicit Reader(std::string_view skillType, std::string_view skillTarget = {})
      : _type(skillType), _target(skillTarget) {}

  std::optional<float> At(std::string_view locationId) const;

 private:
  std::string_view _type;
  std::string_view _target;
  RememberedRecord<SkillTreeSetting> _node;
  RememberedRecord<SkillUpgradeLevelSetting> _level;
  mutable std::uint32_t _position = 0;
};

}  // namespace Tovra::ActiveSkills
