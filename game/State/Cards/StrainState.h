#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The player's card of one strain.
struct StrainState : BaseNonComponent {
  StrainState() = default;
  explicit StrainState(std::string_view key) : Key(key) {}

  void Fields(Engine::FieldList& f);

  std::string Key;
  // 0 until the first card.
  int Level = 0;
};

}  // namespace Tovra
