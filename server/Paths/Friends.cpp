/*
 * Answers the game's calls about friends: listing them, telling the caller's own code, claiming
 * another's invitation and ending a friendship. When a friendship begins or ends, the other player
 * gets a link in his inbox that has his game refresh its list. A claim that cannot be granted is
 * answered with an "error" field, not with a Refusal.
 */
#include "engine/Records/Json.h"
#include "server/People/Introduction.h"
#include "server/People/Links.h"

namespace Server {
namespace {

using Engine::JsonValue;

Data Error(std::string reason) { return {{"error", Text(std::move(reason))}}; }

Data ListFriends(const Call& call) {
  const Introduction caller(call);
  std::vector<Friend> friends;
  for (const Person& person : People(call.database).FriendsOf(call.Sender)) friends.emplace_back(person);
  return {{"friends", {JsonValue::Kind::Array, Engine::Json::Write(friends)}}};
}

Data TellCode(const Call& call) {
  return {{"code", Text(People(call.database).Meet(call.Sender, call.Now).Code)}};
}

void TellToRefresh(const Call& call, const std::string& player) {
  call.inbox.Send(player, Link({{"refreshFriends", "1"}}), call.Now);
}

// What the game translates is said in its words.
Data ClaimInvitation(const Call& call) {
  // The code counts as a try before it is looked up. KnewCode follows at the end for any code that
  // belongs to somebody, even if the claim itself was turned down.
  const std::string code = call.Key("refBy");
  call.usage.TryCode(call.Asker(), call.Now);
  Introduction caller(call);
  People people(call.database);
  Data reply;
  bool isKnown = false;
  call.database.Together([&] {
    const auto host = people.FindByCode(code);
    // Kept outside the lambda because KnewCode is called after Together has ended.
    isKnown = host.has_value();
    // He would like to have him again.
    if (host) people.Forgive(call.Sender, host->Id);
    // Checked for both sides, since a friendship adds to both lists. The host's inbox needs room
    // as well, because he is sent a link, or two for a referral.
    const auto isFull = [&](const std::string& player) {
      return people.FriendsOf(player).size() >= People::MostFriends;
    };
    if (!host) {
      reply = Error("Player not found for invite code: " + code);
    } else if (host->Id == call.Sender) {
      reply = Error("Cannot claim own invitation");
    } else if (people.AreFriends(call.Sender, host->Id)) {
      reply = Error("Already friends with " + host->Name);
    } else if (isFull(call.Sender) || isFull(host->Id) || call.inbox.IsFull(host->Id)) {
      reply = Error("No room for another friend");
    } else if (!people.MayCome(call.Sender, host->Id, call.PublicNetwork())) {
      reply = Error("No room for another friend who comes by himself");
    } else {
      people.Befriend(call.Sender, host->Id, call.PublicNetwork());
      TellToRefresh(call, host->Id);
      // The order matters: CountInvitation comes last, so it is called only for a newcomer whom
      // nobody has referred yet. For others the friendship is made all the same, with refSuccess
      // "0".
      const bool isReferral = caller.IsNewToTheGame && caller.Self.Referrer.empty() &&
                              call.usage.CountInvitation(host->Id, call.Now);
      if (isReferral) {
        caller.Self.Referrer = host->Id;
        people.Store(caller.Self);
        // "inviteClaimed" has to be the link's first field, because Listen in the inbox knows such
        // links by how they start.
        call.inbox.Send(host->Id, Link({{"inviteClaimed", "1"}, {"friendName", caller.Self.Name}}), call.Now);
      }
      reply = {{"friend", {JsonValue::Kind::Object, Engine::Json::Write(Friend(*host))}},
               {"refSuccess", Text(isReferral ? "1" : "0")}};
    }
  });
  if (isKnown) call.usage.KnewCode(call.Asker(), call.Now);
  return reply;
}

// Whoever asks twice has what he wants.
Data Unfriend(const Call& call) {
  if (call.Required("playerId1") != call.Sender) throw Refusal(403, "the playerId1 is another player's");
  const std::string other(call.Required("playerId2"));
  // The other player is told only where Part gives true, so asking again sends him no further
  // link.
  if (People(call.database).Part(call.Sender, other)) TellToRefresh(call, other);
  return {};
}

const PathRegistration FriendPaths[] = {
    {"players/friends/get", ListFriends},
    {"players/friends/unFriendUsers", Unfriend},
    {"players/invite/getUrl", TellCode},
    {"players/invite/claim", ClaimInvitation},
};

}  // namespace
}  // namespace Server
