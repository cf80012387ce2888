#include <chrono>
#include <cstdio>
#include <stdexcept>

#include "bench/samples/JoinedEvent.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

void Join(Session& session, Engine::Arguments& arguments) {
  const std::string key = arguments.TakeWord("event");
  ::Bench::JoinEvent(key);
  session.played.TravelTo(key);
}

void Travel(Session& session, Engine::Arguments& arguments) {
  session.played.TravelTo(arguments.TakeWord("location"));
}

// Prints what the calendar has for the player, and checks what the options name.
void Calendar(Session&, Engine::Arguments& arguments) {
  const auto keyOf = [](const auto& event) { return event ? event->Key : "none"; };
  const std::pair<const char*, std::string> facts[] = {
      {"--open", keyOf(EventManager::FirstOpenEvent())},
      {"--next", keyOf(EventManager::NextAvailableEvent())},
      {"--joined", keyOf(EventManager::ActivePlayerEvent())},
      {"--unclaimed", keyOf(EventManager::EventWithUncollectedRewards())}};
  const std::chrono::sys_days day = std::chrono::floor<std::chrono::days>(
      std::chrono::sys_seconds(std::chrono::seconds(TimeManager::Time())));
  const std::chrono::year_month_day date(day);
  std::printf("    %d-%02u-%02u", int(date.year()), unsigned(date.month()), unsigned(date.day()));
  std::string wrong;
  for (const auto& [option, value] : facts) {
    std::printf(" %s %s", option + 2, value.c_str());
    if (arguments.TakeText(option).value_or(value) != value) wrong += std::string(" ") + option;
  }
  std::printf("\n");
  if (!wrong.empty()) throw std::runtime_error("this is not so:" + wrong);
}

const Session::Registration EventRegistrations[] = {
    {"event", Join}, {"travel", Travel}, {"calendar", Calendar}};

}  // namespace
}  // namespace Tools::Lab
