#include "game/Online/PlayerSecret.h"

#include <utility>

#include "engine/Core/Guid.h"
#include "engine/Network/Signing/Credentials.h"
#include "engine/Storage/Preferences.h"
#include "game/Online/ServerSettings.h"
#include "game/Util/Strings.h"

namespace Tovra::PlayerSecret {

std::string Header(const std::string& playerId) {
  if (playerId.empty()) return "";
  // A line for each server: the secret, a blank, and where it counts.
  const std::string place = ' ' + ServerSettings::MeetingPlace();
  Engine::Preferences& preferences = Engine::Preferences::Current();
  std::string secrets = preferences.GetString(Key);
  for (const std::string_view line : Strings::Split(secrets, '\n')) {
    const std::size_t end = line.find(' ');
    if (end != std::string_view::npos && line.substr(end) == place)
      return Engine::Credentials{playerId, std::string(line.substr(0, end))}.Header();
  }
  // One from before players could move belongs to where they are.
  const bool isOld = !secrets.empty() && secrets.find(' ') == std::string::npos;
  const std::string secret = isOld ? std::exchange(secrets, "") : Engine::NewGuid() + Engine::NewGuid();
  preferences.SetString(Key, secrets + secret + place + '\n');
  // The server would go on asking for one that never reached the disk.
  std::ignore = preferences.FlushAndWait();
  return Engine::Credentials{playerId, secret}.Header();
}

}  // namespace Tovra::PlayerSecret
