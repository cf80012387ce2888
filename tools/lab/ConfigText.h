#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tools::Lab {

std::string BuiltInConfigText();
// The document in the file that --config names, else the built-in one.
std::string TakeConfigText(Engine::Arguments& arguments);

}  // namespace Tools::Lab
