#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The player's card of one manager.
struct ManagerState : BaseNonComponent {
  ManagerState() = default;
  explicit ManagerState(std::string_view key) : Key(key) {}

  void Fields(Engine::FieldList& f);

  std::string Key;
  // 0 until the first card.
  int Level = 0;
  int ActivatedCount = 0;
};

}  // namespace Tovra
