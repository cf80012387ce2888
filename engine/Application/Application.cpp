/*
 * Runs the engine one frame at a time, in a fixed order: time, scenes, system events and input
 * come first, then steps, routines, tweens and clips, then culling, layout and sound, and at last
 * freeing, drawing and presenting. The services sit in one struct that is built from the settings
 * and the platform. RunFor repeats that frame, while Capture only draws the world again.
 */
#include "engine/Application/Application.h"

#include "engine/Arranging/LayoutPass.h"
#include "engine/Clips/Clips.h"
#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Drawing/DrawOrder.h"
#include "engine/Drawing/ScreenWatch.h"
#include "engine/Drawing/View.h"
#include "engine/Graphics/Picture.h"
#include "engine/Graphics/Sprite.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Input/EventSystem.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Layouts/Scenes.h"
#include "engine/Network/Network.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Routines.h"
#include "engine/Routines/Workers.h"
#include "engine/Scene/World.h"
#include "engine/Sound/Audio.h"
#include "engine/Text/FontLibrary.h"
#include "engine/Tweens/Tweens.h"

namespace Engine {

// Each may use those above it, up to its own end.
struct Application::Services {
  Services(Settings given, const Platform& platform)
      : settings(std::move(given)), clock(platform.RealTime()), workers(!platform.HasRealClock()) {}

  // Has to stay first: members are built in the order of their declaration, and several
  // initializers below read the settings.
  Settings settings;
  Clock clock;
  Workers workers;
  Network network{settings.transport};
  SpriteLibrary sprites{settings.resources, Quality::High};
  FontLibrary fonts{settings.resources};
  Clips clips{settings.resources};
  Audio audio{settings.resources};
  World world;
  DrawOrder drawOrder{settings.SortingLayers};
  ScreenWatch screenWatch;
  LayoutPass layoutPass;
  EventSystem eventSystem;
  Layouts layouts{settings.resources};
  Scenes scenes{settings.SceneNames};
  Routines routines;
  Tweens tweens;
  DrawList list;
};

Application::Application(Platform& platform, Settings settings)
    : _platform(platform), _services(std::make_unique<Services>(std::move(settings), platform)) {
  // The library is looked up at each call, so the function holds no pointer to it.
  _services->fonts.SetSpriteLookup([](std::string_view name) { return SpriteLibrary::Current().Find(name); });
  if (!_services->settings.SceneNames.empty()) _services->scenes.Load(0);
}

Application::~Application() { _services->world.DestroyAll(); }

const Resources& Application::resources() const { return _services->settings.resources; }

const DrawList& Application::Drawing() const { return _services->list; }

bool Application::RunFrame() {
  if (!_platform.BeginFrame()) return false;
  Services& services = *_services;
  StepLists& steps = services.world.Steps();

  // Comes before the steps, because the fixed steps and the tweens below take their time from this
  // clock.
  services.clock.BeginFrame(_platform.RealTime());
  services.screenWatch.Look();
  services.scenes.Advance();
  steps.StartWaiting();
  for (const AppEvent event : _platform.AppEvents()) {
    Guarded("an event of the system", [&] { OnAppEvent.Raise(event); });
  }
  services.workers.Deliver();
  services.sprites.Advance();
  services.eventSystem.Run();

  // A frame may hold no fixed step, one or several, depending on how much time the clock still has
  // to hand out. They run before the ordinary steps.
  steps.StartWaiting();
  while (services.clock.TakeFixedStep()) steps.RunFixedSteps();
  steps.RunSteps();
  services.routines.ResumeDue();
  services.tweens.Step(services.clock.FrameSeconds());
  services.clips.Advance();
  steps.RunLateSteps();
  steps.StartWaiting();
  services.drawOrder.Cull(View::Area());
  steps.StartWaiting();
  // Follows the steps, routines, tweens and clips, so that sizes which these change are laid out
  // before the same frame is drawn.
  services.layoutPass.Run();
  services.audio.Step();

  // Routines first: what their frames hold may still point into the objects.
  services.routines.FreeEnded();
  services.world.FreeDestroyed();
  Draw();
  _platform.Present(services.list);
  // Resumed after presenting, so whatever these routines change can be presented in the next frame
  // at the earliest.
  services.routines.ResumeAtEndOfFrame();
  return true;
}

// Suppose that time advances by one frame per call. At 60 frames a second, RunFor(1) ends at 1 -
// 1/120, about 0.992. The 60th frame starts at 59/60, about 0.983, and still runs; the next would
// start at 1.0 and does not.
void Application::RunFor(double seconds) {
  // Half a frame of grace, or rounding would now and then add one.
  const double end = _platform.RealTime() + seconds - 0.5 / _platform.TargetFrameRate();
  while (_platform.RealTime() < end && RunFrame()) {
  }
}

// No step or layout runs here, but the list is filled anew, so Drawing() gives this picture's
// content afterwards.
Picture Application::Capture() {
  Draw();
  return _platform.Capture(_services->list);
}

void Application::Draw() {
  _services->list.Begin(_platform.ScreenSize(), View::Center());
  _services->drawOrder.Draw(_services->list);
  if (IsNarrow(_platform.ScreenSize())) CoverRest();
}

// Nothing is composed for what a narrow window shows above and below.
void Application::CoverRest() {
  // The sprites drawn before may have left a placement, opacity, clip or mask in the list. Without
  // these resets the bars could be moved, faded or cut off.
  DrawList& list = _services->list;
  list.SetPlacement({});
  list.SetOpacity(1);
  list.SetClip({});
  list.SetMask(nullptr);
  list.SetCovered({});
  const Rect view = list.View();
  // Each bar takes half of what the view has beyond the reference height: with 400 units too many,
  // both are 200 high. One is laid from the minimum corner, the other back from the maximum
  // corner.
  const Vector2 bar{view.Width(), (view.Height() - ReferenceHeight) / 2};
  for (const Rect& area : {Rect{view.Min, view.Min + bar}, Rect{view.Max - bar, view.Max}})
    DrawSprite(list, _services->sprites.Get("White"), area, {.Tint = {0, 0, 0, 255}});
}

}  // namespace Engine
