#include "game/Online/PlayerSecret.h"

#include "engine/Core/Guid.h"
#include "engine/Network/Signing/Credentials.h"
#include "engine/Storage/Preferences.h"

namespace Tovra::PlayerSecret {

std::string Header(const std::string& playerId) {
  if (playerId.empty()) return "";
  Engine::Preferences& preferences = Engine::Preferences::Current();
  std::string secret = preferences.GetString(Key);
  if (secret.empty()) {
    secret = Engine::NewGuid() + Engine::NewGuid();
    preferences.SetString(Key, secret);
    // The server would go on asking for one that never reached the disk.
    std::ignore = preferences.FlushAndWait();
  }
  return Engine::Credentials{playerId, secret}.Header();
}

void Change(const std::string& from, const std::string& to) {
  Engine::Preferences& preferences = Engine::Preferences::Current();
  const auto keyOf = [](const std::string& server) { return std::string(Key) + " for " + server; };
  preferences.SetString(keyOf(from), preferences.GetString(Key));
  preferences.SetString(Key, preferences.GetString(keyOf(to)));
}

}  // namespace Tovra::PlayerSecret
