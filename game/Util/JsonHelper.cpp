#include "game/Util/JsonHelper.h"

#include "engine/Core/Log.h"

namespace Tovra::JsonHelper {

void WarnOfInvalidJson(const Engine::Json::Error& error) {
  Engine::Log::Write(Engine::Log::Level::Warning,
                     std::string("Invalid json, exception while parsing: ") + error.what());
}

}  // namespace Tovra::JsonHelper
