#include "game/Setting/SkillTreeSetting.h"

#include <cstdint>
#include <cstdlib>

#include "engine/Records/FieldList.h"

namespace Tovra {

void SkillTreeSetting::Fields(Engine::FieldList& f) {
  f("Key", Key);
  f("Row", Row);
  f("Col", Col);
  f("ConnectedNodeDirections", ConnectedNodeDirections);
  f("Name", Name);
  f("Description", Description);
  f("EffectDescription", EffectDescription);
  f("Icon", Icon);
  f("SkillType", SkillType);
  f("SkillTarget", SkillTarget);
}

bool SkillTreeSetting::LeadsTo(std::string_view direction, const SkillTreeSetting& other) const {
  // Rows count downwards.
  constexpr std::string_view Directions[3][3] = {{"NW", "N", "NE"}, {"W", "", "E"}, {"SW", "S", "SE"}};
  const std::int64_t down = std::int64_t{other.Row} - Row;
  const std::int64_t right = std::int64_t{other.Col} - Col;
  return !direction.empty() && std::abs(down) <= 1 && std::abs(right) <= 1 &&
         Directions[down + 1][right + 1] == direction;
}

}  // namespace Tovra
