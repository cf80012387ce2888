#include "engine/Core/NumberText.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/ComponentClass.h"
#include "game/Input/TouchController.h"
#include "game/Input/TouchableObject.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using Engine::Arguments;

Engine::ScriptedFinger& TakeFinger(Session& session, Arguments& arguments) {
  return session.Fingers[arguments.TakeFlag("--second")];
}

void Tap(Session& session, Arguments& arguments) {
  const double times = arguments.TakeNumber("--times").value_or(1);
  const double pause = arguments.TakeNumber("--every").value_or(0.4);
  // A finger stays in its place on the screen, wherever the camera goes.
  const Engine::Vector2 point = session.TakePoint(arguments);
  const Engine::Vector2 place = point - Engine::View::Center();
  for (int count = 0; count < times; count++) {
    session.Fingers[0].Tap(Engine::View::Center() + place);
    session.played.game.RunFor(pause);
  }
}

void Hold(Session& session, Arguments& arguments) {
  session.Fingers[0].Press(session.TakePoint(arguments));
  session.played.game.RunFor(Session::TakeNumber(arguments, "seconds"));
  session.Fingers[0].Release();
  session.played.game.RunFor(0.2);
}

void Press(Session& session, Arguments& arguments) {
  Engine::ScriptedFinger& finger = TakeFinger(session, arguments);
  finger.Press(session.TakePoint(arguments));
}

void Move(Session& session, Arguments& arguments) {
  Engine::ScriptedFinger& finger = TakeFinger(session, arguments);
  const double frames = std::clamp(arguments.TakeNumber("--frames").value_or(10), 1.0, 1000.0);
  finger.MoveTo(session.TakePoint(arguments), static_cast<int>(frames));
}

void Lift(Session& session, Arguments& arguments) { TakeFinger(session, arguments).Release(); }

void Back(Session& session, Arguments&) {
  session.played.platform.Events().PressBack();
  session.played.game.RunFor(0.4);
}

void ListCalls(Session& session, Arguments&) {
  // Interact comes in every frame, and is named once for each stretch.
  Tovra::TouchController::Instance()->OnCall.Subscribe(
      session.lifetime,
      [last = std::string()](Tovra::TouchableObject& object, std::string_view call) mutable {
        const std::string line = object.Class().Name + '.' + std::string(call) + " at " +
                                 Engine::FixedText(object.transform().WorldPosition().X, 0);
        if (std::exchange(last, line) != line) std::printf("    %s\n", line.c_str());
      });
}

void Where(Session&, Arguments& arguments) {
  const auto least = arguments.TakeNumber("--above");
  const auto most = arguments.TakeNumber("--below");
  const float x = Engine::View::Center().X;
  std::printf("    camera %.0f%s\n", x, Tovra::TouchController::DidScrollLastTouch ? ", scrolled" : "");
  if (x < least.value_or(x) || x > most.value_or(x)) throw std::runtime_error("the camera is elsewhere");
}

const Session::Registration RegisteredFingerVerbs[] = {
    {"tap", Tap},   {"hold", Hold}, {"press", Press},     {"move", Move},
    {"lift", Lift}, {"back", Back}, {"calls", ListCalls}, {"where", Where}};

}  // namespace
}  // namespace Tools::Lab
