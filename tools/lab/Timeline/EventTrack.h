#pragma once

#include <string_view>

#include "engine/Core/Arguments.h"

namespace Tools::Lab {

// Plays a live event from its first day to its last, and prints when each goal of its reward track is
// reached. Throws where the event does not keep its pace.
void PlayEvent(std::string_view eventId, Engine::Arguments& arguments);

}  // namespace Tools::Lab
