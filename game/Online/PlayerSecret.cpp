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

}  // namespace Tovra::PlayerSecret
