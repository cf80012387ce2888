#pragma once

#include <string>

#include "engine/Forward.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// The pinata side gigs by their ids.
struct PinataSideGigManagerState {
  void Fields(Engine::FieldList& f);

  Engine::OrderedMap<std::string, Engine::Ptr<PinataSideGigState>> States;
};

}  // namespace Tovra
