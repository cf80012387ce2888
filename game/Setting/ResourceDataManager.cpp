/*
 * Loads a built-in text, logging an error when it cannot be loaded; a resource that exists but is
 * empty is not reported.
 */
#include "game/Setting/ResourceDataManager.h"

#include "game/Quelmar/Util/DevLog.h"
#include "game/Util/FileHelper.h"

namespace Tovra {

std::string ResourceDataManager::LoadText(std::string_view path) {
  if (std::optional<std::string> text = FileHelper::LoadResource(path)) return std::move(*text);
  Quelmar::Dev::LogError("Failed to find Text resource: " + std::string(path));
  return {};
}

}  // namespace Tovra
