#include "game/Online/PlayerSecret.h"

#include <tuple>

#include "engine/Core/Guid.h"
#include "engine/Network/Signing/Credentials.h"
#include "engine/Storage/Preferences.h"
#include "game/Online/ServerSettings.h"
#include "game/Online/Whereabouts.h"
#include "game/Util/Strings.h"

namespace Tovra::PlayerSecret {
namespace {

// Among lines for each server: the secret, a blank, and where it counts.
std::string Find(std::string_view secrets, std::string_view server) {
  std::string secret;
  for (const std::string_view line : Strings::Split(secrets, '\n')) {
    const std::size_t end = line.find(' ');
    if (end != std::string_view::npos && line.substr(end + 1) == server) secret = line.substr(0, end);
  }
  return secret;
}

}  // namespace

std::string Header(const std::string& playerId) {
  if (playerId.empty()) return "";
  const bool isAway = Whereabouts::Exists() && Whereabouts::Current().IsAway();
  const std::string server = isAway ? std::string(Visited) : ServerSettings::MeetingPlace();
  Engine::Preferences& preferences = Engine::Preferences::Current();
  std::string secrets = preferences.GetString(Key);
  // One from before players could move belongs to where they are.
  const bool isOld = !secrets.empty() && secrets.find(' ') == std::string::npos;
  if (isOld) secrets += ' ' + server + '\n';
  std::string secret = Find(secrets, server);
  const bool isNew = secret.empty();
  if (isNew) {
    secret = Engine::NewGuid() + Engine::NewGuid();
    secrets += secret + ' ' + server + '\n';
  }
  if (isOld || isNew) {
    preferences.SetString(Key, secrets);
    // The server would go on asking for one that never reached the disk.
    std::ignore = preferences.FlushAndWait();
  }
  return Engine::Credentials{playerId, secret}.Header();
}

std::string FromHome(std::string_view server) { return Find(Whereabouts::TextAtHome(Key), server); }

}  // namespace Tovra::PlayerSecret
