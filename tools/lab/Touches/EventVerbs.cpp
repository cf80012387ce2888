#include "bench/samples/JoinedEvent.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

void Join(Session& session, Engine::Arguments& arguments) {
  const std::string key = arguments.TakeWord("event");
  ::Bench::JoinEvent(key);
  session.played.TravelTo(key);
}

void Travel(Session& session, Engine::Arguments& arguments) {
  session.played.TravelTo(arguments.TakeWord("location"));
}

const Session::Registration EventRegistrations[] = {{"event", Join}, {"travel", Travel}};

}  // namespace
}  // namespace Tools::Lab
