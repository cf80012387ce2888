#pragma once

#include <string>
#include <string_view>
#include <variant>

#include "engine/Core/StringMap.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Switches and addresses from files of key=value lines, of which the first that holds a key answers.
class LocalConfig final : public BaseGameManager<LocalConfig> {
 public:
  using Value = std::variant<bool, double, std::string>;
  using Values = Engine::StringMap<Value>;

  static constexpr std::string_view liveConfigLocalPath = "/LiveConfig.txt";

  // Of two lines with one key the last counts. A line that is no entry is named in a warning.
  static Values ParseString(std::string_view text, std::string_view fileName = "text");

  // Reports a file that cannot be read, and goes on without it.
  void Load(const Engine::Resources& resources, bool developmentMode);

  // A key that is absent or holds another kind of value gives the default.
  template <class Kind>
  Kind Get(std::string_view key, Kind defaultValue) const {
    const Kind* value = std::get_if<Kind>(Find(key));
    return value ? *value : defaultValue;
  }
  bool GetBool(std::string_view key, bool defaultValue) const { return Get(key, defaultValue); }
  int GetInt(std::string_view key, int defaultValue) const;
  float GetFloat(std::string_view key, float defaultValue) const;
  double GetDouble(std::string_view key, double defaultValue) const { return Get(key, defaultValue); }
  std::string GetString(std::string_view key, std::string_view defaultValue) const {
    return Get(key, std::string(defaultValue));
  }

  void Created() override;
  void Fields(Engine::FieldList& f);

  std::string defaultLiveConfig = "Config/DefaultLiveConfig";
  std::string defaultDevConfig = "Config/DefaultDevConfig";
  std::string devConfigPath = "/Resources/Config/DevConfig.txt";
  bool skipDevConfigOnDevice = true;
  bool verbose = false;

 private:
  const Value* Find(std::string_view key) const;
  Values LoadDeveloperFile(const Engine::Resources& resources) const;
  Values LoadDefaults(const Engine::Resources& resources, const std::string& name) const;
  Values LoadLiveOverride() const;
  Values ParseFile(std::string_view text, std::string_view fileName) const;
  void Log(std::string_view message) const;

  Values _cachedDefaultLiveConfig;
  Values _cachedDefaultDevConfig;
  Values _cachedLiveConfig;
  Values _cachedDevConfig;
};

}  // namespace Tovra
