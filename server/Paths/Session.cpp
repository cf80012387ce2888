#include "server/Call.h"

namespace Server {
namespace {

// Every reply carries the time. This one is for anyone, because no game starts without it.
const PathRegistration Time(
    "players/session/time", [](const Call&) { return Data(); }, PathRegistration::Caller::Anyone);

// Whoever wants to go there asks which server it is, and whether that is its address.
const PathRegistration WhoIsThere(
    "players/session/identity",
    [](const Call& call) -> Data {
      std::string proof = call.identity.ProofOf(call.Field("address"), call.Field("number"), call.Network);
      return {{"key", Text(call.identity.PublicKey())}, {"proof", Text(std::move(proof))}};
    },
    PathRegistration::Caller::Anyone);

}  // namespace
}  // namespace Server
