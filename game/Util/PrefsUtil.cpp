/*
 * Keeps 64-bit integers and doubles as text, and booleans as the integers 1 and 0, in the current
 * Preferences. Each getter has to read the form that its setter writes.
 */
#include "game/Util/PrefsUtil.h"

#include "engine/Core/Log.h"
#include "engine/Core/NumberText.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Storage/Preferences.h"

namespace Tovra::PrefsUtil {

using namespace Engine;

std::int64_t GetLong(std::string_view key, std::int64_t defaultValue) {
  return ParseNumber<std::int64_t>(Preferences::Current().GetString(key)).value_or(defaultValue);
}

void SetLong(std::string_view key, std::int64_t value) {
  Preferences::Current().SetString(key, std::to_string(value));
}

bool GetBool(std::string_view key, bool defaultValue) {
  // A number above 0 counts as true, so a stored 2 reads as true and -1 as false.
  return Preferences::Current().GetInt(key, defaultValue ? 1 : 0) > 0;
}

void SetBool(std::string_view key, bool value) { Preferences::Current().SetInt(key, value ? 1 : 0); }

double GetDouble(std::string_view key, double defaultValue) {
  const Preferences& preferences = Preferences::Current();
  // An absent key returns here quietly; the warning below is for a text that is present but is no
  // number.
  if (!preferences.HasKey(key)) return defaultValue;
  if (const auto number = ParseNumber<double>(preferences.GetString(key))) return *number;
  Log::Write(Log::Level::Warning, "Key: " + std::string(key) + ", failed to parse as a Double");
  return defaultValue;
}

void SetDouble(std::string_view key, double value) {
  Preferences::Current().SetString(key, ShortestText(value));
}

}  // namespace Tovra::PrefsUtil
