/*
 * Has a Newcomer play the tutorial up to a given step and prints how long that took on the
 * platform's clock.
 */
#include "engine/Core/ParseNumber.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Tutorial/Newcomer.h"

namespace Tools::Lab {
namespace {

constexpr int AfterTheLastStep = 1000;

void Follow(Session& session, Engine::Arguments& arguments) {
  // A word that is no number, such as "end", plays on until the tutorial is finished.
  const int step = Engine::ParseNumber<int>(arguments.TakeWord("step")).value_or(AfterTheLastStep);
  const double start = session.played.platform.RealTime();
  Newcomer(session.played).PlayTo(step);
  std::printf("    step %d after %.0f seconds\n", Newcomer::Step(),
              session.played.platform.RealTime() - start);
}

const Session::Registration RegisteredFollow{"follow", Follow};

}  // namespace
}  // namespace Tools::Lab
