/*
 * Words and logs the warning for refused JSON; Deserialize calls it before it returns its empty
 * result.
 */
#include "game/Util/JsonHelper.h"

#include "engine/Core/Log.h"

namespace Tovra::JsonHelper {

std::string InvalidJsonWarning(const Engine::Json::Error& error) {
  return std::string("Invalid json, exception while parsing: ") + error.what();
}

void WarnOfInvalidJson(const Engine::Json::Error& error) {
  Engine::Log::Write(Engine::Log::Level::Warning, InvalidJsonWarning(error));
}

}  // namespace Tovra::JsonHelper
