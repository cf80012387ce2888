#include "game/Online/ServerSettings.h"

#include "engine/Application/Application.h"
#include "engine/Core/Guarded.h"
#include "engine/Network/Signing/SignedEnvelope.h"
#include "game/LocalConfig.h"

namespace Tovra {
namespace {

std::string Configured(std::string_view key) {
  return LocalConfig::Instance() ? LocalConfig::Instance()->GetString(key, "") : "";
}

}  // namespace

std::string ServerSettings::SigningSalt() {
  if (std::string salt = Configured("signingSalt"); !salt.empty() || !Exists()) return salt;
  std::optional<std::string>& salt = Current()._builtInSalt;
  if (!salt) salt = Engine::SignedEnvelope::ReadSalt(Engine::Application::Current().resources());
  return *salt;
}

bool ServerSettings::MeetsOthers() { return !Configured("apiUrl").empty(); }

std::string ServerSettings::Address(std::string_view key, std::string_view ownFolder) {
  if (std::string address = Configured(key); !address.empty() || !Exists()) {
    return address.erase(address.find_last_not_of('/') + 1);
  }
  ServerSettings& settings = Current();
  if (const OwnServer start = std::exchange(settings._ownServer, {})) {
    Engine::Guarded("the game's own server", [&] { settings._ownAddress = start(); });
  }
  return settings._ownAddress.empty() ? "" : settings._ownAddress + std::string(ownFolder);
}

}  // namespace Tovra
