#include "game/Setting/Event/EventTrophyType.h"

#include <algorithm>
#include <array>

#include "game/Setting/Language.h"

namespace Tovra::EventTrophyType {

int GetOrder(std::string_view trophy) {
  constexpr std::array ascending{None, Trophy1, Trophy2, Trophy3, Trophy4};
  const auto found = std::ranges::find(ascending, trophy);
  return found == ascending.end() ? 100 : static_cast<int>(found - ascending.begin());
}

}  // namespace Tovra::EventTrophyType
