#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// An avatar that the player has won.
struct AvatarState : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  bool HasSeen = false;
  bool HasOpenedProfile = false;
  int SortOrder = 0;
};

}  // namespace Tovra
