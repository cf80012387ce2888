#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Managers/Events/EventManager.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

// A business that runs by itself, where all that screens promise can be had.
std::string RecordingOf(const std::string& place) {
  const std::string home =
      "furnish --location 2 --rooms 3 --level 20\nfurnish --location 1 --rooms 3 --level 20\n";
  if (!Tovra::EventManager::IsEventId(place)) return home + "wait 20\npromises\n";
  const std::string begin = home + "event " + place + "\ncash 5000\ntap PlotBuyButton\nwait 0.5\n";
  // A table that is reserved for a strain takes it at once.
  const bool isReserved = place == "eventWedding";
  return begin + (isReserved ? "" : "tap PickUnlockedStrainList/Choice/Select\n") + "wait 30\npromises\n";
}

}  // namespace

void Promises(Engine::Arguments& arguments) {
  const std::string place = arguments.IsEmpty() ? "home" : arguments.TakeWord("place");
  arguments.ExpectEnd();
  Session(Engine::HeadlessPlatform::DefaultSize, {}).Play(RecordingOf(place));
}

}  // namespace Tools::Lab
