/*
 * Shows in which order components receive their life cycle calls when objects are shown, hidden
 * and destroyed. Each Tracer prints a line with its object's path for every call, and
 * TraceLifeCycle changes the scene between frames, announcing each change first. Nothing is
 * checked here; the printed order is the result.
 */
#include <cstdio>
#include <stdexcept>

#include "engine/Application/Application.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Engine;

// Prints every call that it gets.
class Tracer : public Component {
 public:
  void Created() override { Print("created"); }
  void Enabled() override { Print("enabled"); }
  void Started() override { Print("started"); }
  void Step() override { Print("step"); }
  void LateStep() override { Print("late step"); }
  void Disabled() override { Print("disabled"); }
  void Destroyed() override { Print("destroyed"); }

  void StartRoutineThatStopsItself() { _routine = StartRoutine(StopInTheSecondStretch()); }

 private:
  Routine<> StopInTheSecondStretch() {
    Print("routine begins");
    // The handle is assigned only when StartRoutine returns, so the routine waits once before it
    // uses it.
    co_await NextFrame();
    _routine.Stop();
    Print("routine has stopped itself and runs on to its next wait");
    co_await NextFrame();
    Print("routine goes on, which it must not");
  }

  void Print(const char* what) const { std::printf("    %-18s %s\n", Object().Path().c_str(), what); }

  RoutineHandle _routine;
};

// The active state is set before the tracer is added, so that a tracer on an inactive object does
// not see it active first.
SceneObject& AddTraced(SceneObject& parent, const char* name, bool isActive = true) {
  SceneObject& object = parent.AddChild(name);
  object.SetActive(isActive);
  object.Add<Tracer>();
  return object;
}

void TraceLifeCycle() {
  HeadlessPlatform platform;
  Application application(platform, {});
  const auto runFrame = [&] {
    // Printed before the frame runs, hence the one added to the clock's count.
    std::printf("frame %d\n", static_cast<int>(Clock::Current().Frame()) + 1);
    application.RunFrame();
  };

  SceneObject& room = AddTraced(World::Current().Root(), "Room", false);
  AddTraced(room, "Table");
  // This table is active itself but lies below an inactive parent, so showing the room does not
  // make it active in the scene.
  AddTraced(AddTraced(room, "Locked", false), "Table");
  SceneObject& popup = AddTraced(World::Current().Root(), "Popup", false);
  SceneObject& content = AddTraced(popup, "Content", false);

  std::puts("a room with an inactive branch and a popup with hidden content come into the scene");
  room.SetActive(true);
  popup.SetActive(true);
  runFrame();
  std::puts("the content is shown for the first time, and the popup starts a routine");
  content.SetActive(true);
  FindOn<Tracer>(popup)->StartRoutineThatStopsItself();
  runFrame();
  std::puts("the content is hidden and the room destroyed");
  content.SetActive(false);
  room.Destroy();
  runFrame();
  // The application and then the platform are destroyed on return, so whatever their end makes the
  // tracers print follows this line.
  std::puts("the application ends");
}

}  // namespace

void Trace(Arguments& arguments) {
  const std::string subject = arguments.TakeWord("subject");
  arguments.ExpectEnd();
  if (subject != "lifecycle") throw std::invalid_argument("there is no subject " + subject);
  TraceLifeCycle();
}

}  // namespace Tools::Lab
