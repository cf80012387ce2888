#pragma once

#include "engine/Forward.h"

namespace Tools::Lab {

// "--language German": every game that begins after this speaks it. False without that option.
bool TakeLanguage(Engine::Arguments& arguments);

}  // namespace Tools::Lab
