/*
 * Prepares a game at the place named in the arguments and plays a short script there, which waits
 * and then runs promises. The place is an event, the two towns of gaps, or an established stage.
 */
#include "bench/samples/Furnishing.h"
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
  } else if (place == "gaps") {
    // In neither grows a Rare strain.
    for (const char* town : {"1", "4"}) ::Bench::BuildBusiness({.LocationId = town, .Rooms = 3, .Level = 60});
    session.played.TravelTo("4");
  } else {
    // Counted from zero, so this is the fourth stage. Every word without a case of its own ends up
    // here, and learned adds to it.
    constexpr int FirstTowns = 3;
    const auto stages = GameStage::Established();
    (place == "late" ? stages.back() : stages[FirstTowns]).Prepare(session.played);
    if (place == "learned") LearnEverything();
  }
  session.Play("wait 30\npromises");
}

}  // namespace Tools::Lab
