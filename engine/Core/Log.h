#pragma once

#include <functional>
#include <string_view>

// The platform log. Any thread may write to it.
namespace Engine::Log {

enum class Level { Information, Warning, Error };

using Sink = std::function<void(Level, std::string_view)>;

void Write(Level level, std::string_view message);

// Sends every line to the sink in place of the error stream; an empty sink undoes that.
void Redirect(Sink sink);

// Also gives every error to the sink, one at a time; an empty sink undoes that. A sink must not log.
void CopyErrorsTo(Sink sink);

}  // namespace Engine::Log
