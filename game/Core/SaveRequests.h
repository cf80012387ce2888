#pragma once

#include <functional>
#include <string_view>

#include "engine/Core/Event.h"

// How the rules have the game saved at once. Where there is no save manager, as in a sandbox, nothing is.
namespace Tovra::SaveRequests {

// With whether the server is to get a copy, too.
inline Engine::Event<bool> OnRequested;

void SaveLocally();
void SaveEverywhere();
// Whatever the action does is saved together, at its end, with one save for all that it asks for. A failure
// ends the action alone: it is reported under that name.
void SaveOnce(std::string_view name, const std::function<void()>& action);

}  // namespace Tovra::SaveRequests
