#include "server/Call.h"

namespace Server {
namespace {

// Every reply carries the time. This one is for anyone, because no game starts without it.
const PathRegistration Time(
    "players/session/time", [](const Call&) { return Data(); }, PathRegistration::Caller::Anyone);

}  // namespace
}  // namespace Server
