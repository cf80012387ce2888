/*
 * Reads key=value text into typed values and answers lookups from four maps kept in order of
 * precedence. Load fills the maps, the two for developers only in development mode with
 * skipDevConfigOnDevice off. Find then searches developer file, developer defaults, live override
 * and live defaults, and the typed getters convert what it returns. Created runs Load, so until
 * then a getter gives its default.
 */
#include "game/LocalConfig.h"

#include <cmath>
#include <limits>

#include "engine/Application/Application.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Scene/Registration.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Util/FileHelper.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Engine::Guarded;
using Engine::Resources;
using Engine::Log::Level;

const Engine::ComponentRegistration<LocalConfig> RegisteredLocalConfig;

// The text alone decides the type, and nothing is trimmed: "true" becomes a bool, "-2.5" a double,
// while " true" with its leading space stays a string.
LocalConfig::Value ParseValue(std::string_view text) {
  if (text == "true" || text == "false") return text == "true";
  // Text that starts with a dot stays a string, and so does text with an exponent, since "e" is
  // not in the set: "1e5" is no number here.
  if (!text.starts_with('.') && text.find_first_not_of("-.0123456789") == std::string_view::npos) {
    if (const auto number = Engine::ParseNumber<double>(text)) return *number;
  }
  return std::string(text);
}

template <class Number>
Number NarrowedOr(double value, Number defaultValue) {
  // For a float, lowest() is the most negative value, whereas min() would be the smallest positive
  // one and shut out zero and all negatives.
  const bool fits =
      value >= std::numeric_limits<Number>::lowest() && value <= std::numeric_limits<Number>::max();
  return fits ? static_cast<Number>(value) : defaultValue;
}

}  // namespace

LocalConfig::Values LocalConfig::ParseString(std::string_view text, std::string_view fileName) {
  // With "\r" left in, a line "a=true" from a file with Windows line ends would hold "true\r" and
  // be read as a string.
  const std::string lines = Strings::ReplaceAll(text, "\r", "");
  Values values;
  int lineNumber = 0;
  for (const std::string_view line : Strings::Split(lines, '\n')) {
    // Counted before any line is skipped, so that the number in a warning matches the file.
    ++lineNumber;
    if (line.starts_with('#') || Strings::Trim(line).empty()) continue;
    // The first "=" divides the line, so a value may contain more of them: "a=b=c" gives the key
    // "a" and the value "b=c".
    if (const std::size_t sign = line.find('='); sign != std::string_view::npos) {
      values[std::string(line.substr(0, sign))] = ParseValue(line.substr(sign + 1));
    } else {
      Engine::Log::Write(Level::Warning, std::string(fileName) + ":" + std::to_string(lineNumber) +
                                             ": a line without \"=\" is skipped");
    }
  }
  return values;
}

void LocalConfig::Load(const Resources& resources, bool developmentMode) {
  if (developmentMode && !skipDevConfigOnDevice) {
    // Each source has a guard of its own, so one that throws leaves its map as it was and the next
    // are still loaded.
    Guarded(devConfigPath, [&] { _cachedDevConfig = LoadDeveloperFile(resources); });
    Guarded(defaultDevConfig, [&] { _cachedDefaultDevConfig = LoadDefaults(resources, defaultDevConfig); });
  }
  Guarded(liveConfigLocalPath, [&] { _cachedLiveConfig = LoadLiveOverride(); });
  Guarded(defaultLiveConfig, [&] { _cachedDefaultLiveConfig = LoadDefaults(resources, defaultLiveConfig); });
}

int LocalConfig::GetInt(std::string_view key, int defaultValue) const {
  // Cuts toward zero before the range check, so 2.9 gives 2 and -2.9 gives -2, while 3000000000 is
  // beyond a 32-bit int and gives the default.
  return NarrowedOr(std::trunc(GetDouble(key, defaultValue)), defaultValue);
}

float LocalConfig::GetFloat(std::string_view key, float defaultValue) const {
  return NarrowedOr(GetDouble(key, defaultValue), defaultValue);
}

void LocalConfig::Created() {
  Load(Engine::Application::Current().resources(), BuildInfoManager::DevelopmentMode());
}

void LocalConfig::Fields(Engine::FieldList& f) {
  f("defaultLiveConfig", defaultLiveConfig);
  f("defaultDevConfig", defaultDevConfig);
  f("devConfigPath", devConfigPath);
  f("skipDevConfigOnDevice", skipDevConfigOnDevice);
  f("verbose", verbose);
}

const LocalConfig::Value* LocalConfig::Find(std::string_view key) const {
  for (const Values* values :
       {&_cachedDevConfig, &_cachedDefaultDevConfig, &_cachedLiveConfig, &_cachedDefaultLiveConfig}) {
    // The first map with the key ends the search whatever kind of value it holds, so a string
    // there hides a number in a later map and GetDouble gives its default.
    if (const auto found = values->find(key); found != values->end()) return &found->second;
  }
  return nullptr;
}

LocalConfig::Values LocalConfig::LoadDeveloperFile(const Resources& resources) const {
  const auto text = FileHelper::LoadResource(devConfigPath, resources);
  if (!text) throw std::runtime_error("There was a problem while loading the developer config!");
  return ParseFile(*text, devConfigPath);
}

LocalConfig::Values LocalConfig::LoadDefaults(const Resources& resources, const std::string& name) const {
  if (const auto text = FileHelper::LoadResource(name, resources)) return ParseFile(*text, name);
  Engine::Log::Write(Level::Warning, name + ": the file is missing and counts as empty");
  return {};
}

LocalConfig::Values LocalConfig::LoadLiveOverride() const {
  if (!FileHelper::Exists(liveConfigLocalPath)) return {};
  return ParseFile(FileHelper::ReadAllText(liveConfigLocalPath), liveConfigLocalPath);
}

LocalConfig::Values LocalConfig::ParseFile(std::string_view text, std::string_view fileName) const {
  Values values = ParseString(text, fileName);
  Log(std::string(fileName) + ": " + std::to_string(values.size()) + " key(s)");
  return values;
}

void LocalConfig::Log(std::string_view message) const {
  if (verbose) Engine::Log::Write(Level::Information, message);
}

}  // namespace Tovra
