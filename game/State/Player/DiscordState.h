#pragma once

#include <cstdint>

#include "engine/Forward.h"
#include "game/Core/PastMoment.h"

namespace Tovra {

// When and how often the player was invited to the community.
struct DiscordState {
  void Fields(Engine::FieldList& f);

  PastMoment LastTimeShowed;
  int ShowCount = 0;
};

}  // namespace Tovra
