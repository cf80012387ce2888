#include "server/Call.h"

namespace Server {
namespace {

// Every reply carries the time. This one leaves the database alone, because no game starts without it.
const PathRegistration Time("players/session/time", [](const Call&) { return Data(); });

}  // namespace
}  // namespace Server
