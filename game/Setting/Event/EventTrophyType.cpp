/*
 * Turns a trophy's text into a display name, a rank and a crate skin.
 */
#include "game/Setting/Event/EventTrophyType.h"

#include <algorithm>
#include <array>

#include "game/Setting/Language.h"

namespace Tovra::EventTrophyType {

std::string GetName(std::string_view trophy) { return Language::Lookup("trophy-" + std::string(trophy)); }

int GetOrder(std::string_view trophy) {
  // The position is the rank, so the order here matters. Unknown text gets 100 and ranks above
  // Trophy4 with its 4.
  constexpr std::array ascending{None, Trophy1, Trophy2, Trophy3, Trophy4};
  const auto found = std::ranges::find(ascending, trophy);
  return found == ascending.end() ? 100 : static_cast<int>(found - ascending.begin());
}

CrateSkinType GetCrateType(std::string_view trophy) {
  if (trophy == None) return CrateSkinType::Crate1;
  if (trophy == Trophy2) return CrateSkinType::Trophy2;
  if (trophy == Trophy3) return CrateSkinType::Trophy3;
  if (trophy == Trophy4) return CrateSkinType::Trophy4;
  // Trophy1 ends here together with any unknown text.
  return CrateSkinType::Trophy1;
}

}  // namespace Tovra::EventTrophyType
