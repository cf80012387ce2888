#pragma once

#include "game/Setting/GameConfigData.h"

namespace Bench {

// Shares no record with the document, and is indexed anew: a copy to change, or a changed one to use.
Engine::Ptr<Tovra::GameConfigData> Reread(const Engine::Ptr<Tovra::GameConfigData>& document);

}  // namespace Bench
