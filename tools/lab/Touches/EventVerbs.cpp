#include "game/Managers/Events/EventManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Whatever its date, the event begins now.
void Join(Session& session, Engine::Arguments& arguments) {
  const std::string key = arguments.TakeWord("event");
  const auto& event = EventManager::FindEventSetting(key);
  if (!event) throw std::invalid_argument("there is no event " + key);
  event->SetStartTimestamp(TimeManager::Time());
  EventManager::StartEvent(key, event->EventType(), false);
  session.played.TravelTo(key);
}

void Travel(Session& session, Engine::Arguments& arguments) {
  session.played.TravelTo(arguments.TakeWord("location"));
}

const Session::Registration EventRegistrations[] = {{"event", Join}, {"travel", Travel}};

}  // namespace
}  // namespace Tools::Lab
