#include "game/Quelmar/Util/DevLog.h"

#include "engine/Core/Log.h"

namespace Quelmar::Dev {

void LogError(std::string_view message) { Engine::Log::Write(Engine::Log::Level::Error, message); }

}  // namespace Quelmar::Dev
