#include "game/Util/PrefsUtil.h"

#include "engine/Core/Log.h"
#include "engine/Core/NumberText.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Storage/Preferences.h"

namespace Tovra::PrefsUtil {

using namespace Engine;

double GetDouble(std::string_view key, double defaultValue) {
  const Preferences& preferences = Preferences::Current();
  if (!preferences.HasKey(key)) return defaultValue;
  if (const auto number = ParseNumber<double>(preferences.GetString(key))) return *number;
  Log::Write(Log::Level::Warning, "Key: " + std::string(key) + ", failed to parse as a Double");
  return defaultValue;
}

void SetDouble(std::string_view key, double value) {
  Preferences::Current().SetString(key, ShortestText(value));
}

}  // namespace Tovra::PrefsUtil
