#include "engine/Core/ParseNumber.h"
#include "engine/Records/Json.h"
#include "server/Call.h"
#include "server/People/People.h"

namespace Server {
namespace {

using Engine::JsonValue;

Data SignIn(const Call& call) {
  // From now on he gets what is sent to all.
  People(call.database).Meet(call.Sender, call.Now);
  return {{"token", Text(call.tokens.Make(call.Sender, call.Now))}};
}

// A game keeps the links with its save, and then names the last one in "last" when it asks for more. So one
// that ends in between gets them again, under the same names, and none is lost.
Data Listen(const Call& call) {
  const auto last = Engine::ParseNumber<std::int64_t>(call.Field("last")).value_or(0);
  if (last > 0) call.inbox.Remove(call.Sender, last);
  Engine::OrderedMap<std::string, std::string> links;
  std::string guest;
  int guests = 0;
  for (const Inbox::Letter& letter : call.inbox.Read(call.Sender, last, call.Now)) {
    const std::string name = std::to_string(letter.Number);
    // The game takes the same text twice for the same link.
    std::string link = letter.Link + "&id=" + name;
    // Each opens on his screen, so all who have accepted his invitation meanwhile share the last one's.
    if (link.starts_with("inviteClaimed")) {
      links.Erase(std::exchange(guest, name));
      if (++guests > 1) link += "&count=" + std::to_string(guests);
    }
    links.Set(name, std::move(link));
  }
  if (links.empty()) return {};
  return {{"Notifs", {JsonValue::Kind::Object, Engine::Json::Write(links)}}};
}

const PathRegistration InboxPaths[] = {
    {"players/firebase/login", SignIn},
    {"players/inbox/listen", Listen, PathRegistration::Caller::Listener},
};

}  // namespace
}  // namespace Server
