#pragma once

#include <cstdint>

#include "engine/Forward.h"

namespace Tovra {

// When and how often the player was invited to the community.
struct DiscordState {
  void Fields(Engine::FieldList& f);

  std::int64_t LastTimeShowed = 0;
  int ShowCount = 0;
};

}  // namespace Tovra
