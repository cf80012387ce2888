#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Managers/Events/EventManager.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
void Promises(Engine::Arguments& arguments) {
  const std::string place = arguments.IsEmpty() ? "home" : arguments.TakeWord("place");
  arguments.ExpectEnd();
  Session session(Engine::HeadlessPlatform::DefaultSize, {});
  if (Tovra::EventManager::IsEventId(place)) {
    StandAtEvent(session.played, place);
  } else {
    constexpr int FirstTowns = 3;
    const auto stages = GameStage::Established();
    (place == "late" ? stages.back() : stages[FirstTowns]).Prepare(session.played);
    if (place == "learned") LearnEverything();
  }
  session.Play("wait 30\npromises");
}

}  // namespace Tools::Lab
