#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Managers/Events/EventManager.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

// A business that runs by itself, where all that screens promise can be had.
void BuildBusiness(Session& session, const std::string& place) {
  session.Play("furnish --location 2 --rooms 3 --level 20\nfurnish --location 1 --rooms 3 --level 20\n");
  if (!Tovra::EventManager::IsEventId(place)) return;
  session.Play("event " + place + "\ncash 5000\ntap PlotBuyButton\nwait 0.5\n");
  // A table that is reserved for a strain takes it at once.
  const std::string choice = "PickUnlockedStrainList/Choice/Select";
  if (Session::TryFind(choice)) session.Play("tap " + choice);
}

}  // namespace

void Promises(Engine::Arguments& arguments) {
  const std::string place = arguments.IsEmpty() ? "home" : arguments.TakeWord("place");
  arguments.ExpectEnd();
  Session session(Engine::HeadlessPlatform::DefaultSize, {});
  BuildBusiness(session, place);
  session.Play("wait 30\npromises");
}

}  // namespace Tools::Lab
