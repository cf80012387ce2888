/*
 * Feeds hand-built SDL events through SdlEventReader into an EventQueue and checks what the queue
 * shows once BeginFrame has been called. The builders fill in just the members that their kind of
 * event needs and leave the rest zero. The fixture makes a new reader for every event, so what
 * must last between events, such as a held touch, has its place in the queue that all frames of a
 * test share.
 */
#include <SDL_events.h>
#include <gmock/gmock.h>

#include "engine/Platform/EditingKeys.h"
#include "engine/Platform/EventQueue.h"
#include "engine/Platform/SdlEventReader.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using enum AppEvent;

SDL_Event Plain(Uint32 type) {
  SDL_Event event{};
  event.type = type;
  return event;
}

SDL_Event Button(Uint32 type, Uint8 button, int x, int y) {
  SDL_Event event = Plain(type);
  event.button.button = button;
  event.button.x = x;
  event.button.y = y;
  return event;
}

SDL_Event FingerAt(Uint32 type, SDL_FingerID id, float x, float y) {
  SDL_Event event = Plain(type);
  event.tfinger.fingerId = id;
  event.tfinger.x = x;
  event.tfinger.y = y;
  return event;
}

SDL_Event Window(Uint8 what) {
  SDL_Event event = Plain(SDL_WINDOWEVENT);
  event.window.event = what;
  return event;
}

SDL_Event Key(SDL_Keycode key, bool repeat) {
  SDL_Event event = Plain(SDL_KEYDOWN);
  event.key.keysym.sym = key;
  event.key.repeat = repeat;
  return event;
}

SDL_Event Turn(SDL_DisplayOrientation orientation, Uint32 screen = 0) {
  SDL_Event event = Plain(SDL_DISPLAYEVENT);
  event.display.event = SDL_DISPLAYEVENT_ORIENTATION;
  event.display.display = screen;
  event.display.data1 = orientation;
  return event;
}

struct SdlEventReaderTest : testing::Test {
  std::vector<AppEvent> Frame(const std::vector<SDL_Event>& list) {
    // The window measures 400 by 200 but has 800 by 400 pixels, so mouse positions double on their
    // way into the queue.
    for (const SDL_Event& event : list) SdlEventReader{events, {400, 200}, {800, 400}}.Read(event);
    // What was read becomes visible here, and the lists of the frame before are replaced.
    events.BeginFrame();
    return {events.AppEvents().begin(), events.AppEvents().end()};
  }
  std::vector<Touch> Touches() const { return {events.Touches().begin(), events.Touches().end()}; }

  EventQueue events;
};

TEST_F(SdlEventReaderTest, TheLeftButtonAndFingersAreTouchesInPixelsFromTheLowerLeft) {
  Frame({Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT, 1, 1),
         Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 10, 50), FingerAt(SDL_FINGERDOWN, 0, 0.5f, 0.75f)});
  // SDL counts y downwards: the mouse at (10, 50) lands at 400 - 2 * 50 = 300, and the finger,
  // given in fractions of the window, at (1 - 0.75) * 400 = 100. The mouse takes number 0, so
  // SDL's finger 0 becomes touch 1. The right button leaves no touch.
  EXPECT_THAT(Touches(), ElementsAre(Touch{0, {20, 300}, {}}, Touch{1, {400, 100}, {}}));

  SDL_Event motion = Plain(SDL_MOUSEMOTION);
  motion.motion.x = 15;
  motion.motion.y = 40;
  Frame({motion, Button(SDL_MOUSEBUTTONUP, SDL_BUTTON_RIGHT, 1, 1), FingerAt(SDL_FINGERMOTION, 0, 0.5f, 1)});
  // The third value is the way since the last frame: from (20, 300) to (30, 320) is (10, 20).
  // Letting go of the right button does not end the touch of the left one.
  EXPECT_THAT(Touches(), ElementsAre(Touch{0, {30, 320}, {10, 20}, TouchPhase::Moved},
                                     Touch{1, {400, 0}, {0, -100}, TouchPhase::Moved}));

  Frame({Button(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 15, 40), FingerAt(SDL_FINGERUP, 0, 0.5f, 1)});
  // An ended touch is still listed for the frame in which it ends.
  EXPECT_THAT(Touches(), ElementsAre(Touch{0, {30, 320}, {}, TouchPhase::Ended},
                                     Touch{1, {400, 0}, {}, TouchPhase::Ended}));
}

TEST_F(SdlEventReaderTest, ATouchKeepsTheTimeAtWhichItBegan) {
  SDL_Event press = Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 0, 0);
  press.button.timestamp = 2500;
  SDL_Event finger = FingerAt(SDL_FINGERDOWN, 1, 0, 0);
  finger.tfinger.timestamp = 2508;
  // This reader is given FirstTick, which is added in seconds to SDL's milliseconds: 10 + 2500 /
  // 1000 = 12.5.
  for (const SDL_Event& event : {press, finger})
    SdlEventReader{.Events = events, .FirstTick = 10}.Read(event);
  events.BeginFrame();
  EXPECT_DOUBLE_EQ(events.Touches()[0].PressTime, 12.5);
  EXPECT_DOUBLE_EQ(events.Touches()[1].PressTime, 12.508);
}

TEST_F(SdlEventReaderTest, TheWheelAddsUpForOneFrame) {
  SDL_Event wheel = Plain(SDL_MOUSEWHEEL);
  wheel.wheel.preciseY = 1.5f;
  wheel.wheel.mouseX = 10;
  Frame({wheel, wheel});
  EXPECT_EQ(events.wheel().Movement, (Vector2{0, 3}));
  // mouseY was left at zero, the upper edge for SDL, which is 400 when counted from below.
  EXPECT_EQ(events.wheel().Position, (Vector2{20, 400}));
  Frame({});
  EXPECT_EQ(events.wheel().Movement, Vector2{});
}

TEST_F(SdlEventReaderTest, KeysThatMoveACaretTellWhetherTheySelect) {
  SDL_Event shifted = Key(SDLK_LEFT, true);
  shifted.key.keysym.mod = KMOD_LSHIFT;
  SDL_Event all = Key(SDLK_a, false);
  Frame({Key(SDLK_LEFT, false), shifted, Key(SDLK_DELETE, false), all});
  // A shifted arrow is typed as two characters, the mark for Shift and then the arrow, and a
  // repeated key press counts too. The plain A adds nothing here; it takes Ctrl to make it
  // SelectAll.
  EXPECT_EQ(events.Typed(),
            (std::string{EditingKeys::Left, EditingKeys::Shift, EditingKeys::Left, EditingKeys::Delete}));
  all.key.keysym.mod = KMOD_RCTRL;
  Frame({all});
  EXPECT_EQ(events.Typed(), std::string{EditingKeys::SelectAll});
}

TEST_F(SdlEventReaderTest, SystemEventsAreToldOnceEach) {
  // Each row is one frame, with the events that go in and those that may come out. The rows build
  // on each other, so their order matters: the background event in the third tells nothing new
  // because the second has already paused. Losing the focus does not pause, a pause and a return
  // within one frame are both told, a repeated Escape is ignored, and a turn counts if it is on
  // screen 0 and changes the orientation.
  const std::pair<std::vector<SDL_Event>, std::vector<AppEvent>> frames[] = {
      {{Window(SDL_WINDOWEVENT_RESTORED), Window(SDL_WINDOWEVENT_FOCUS_LOST)}, {}},
      {{Window(SDL_WINDOWEVENT_MINIMIZED), Plain(SDL_APP_WILLENTERBACKGROUND)}, {Paused}},
      {{Plain(SDL_APP_DIDENTERBACKGROUND)}, {}},
      {{Plain(SDL_APP_DIDENTERFOREGROUND), Window(SDL_WINDOWEVENT_RESTORED)}, {Resumed}},
      {{Window(SDL_WINDOWEVENT_MINIMIZED), Window(SDL_WINDOWEVENT_MAXIMIZED)}, {Paused, Resumed}},
      {{Window(SDL_WINDOWEVENT_MINIMIZED), Window(SDL_WINDOWEVENT_FOCUS_GAINED)}, {Paused, Resumed}},
      {{Key(SDLK_ESCAPE, false), Key(SDLK_ESCAPE, true), Key(SDLK_a, false)}, {BackPressed}},
      {{Key(SDLK_AC_BACK, false), Plain(SDL_APP_LOWMEMORY)}, {BackPressed, LowMemory}},
      {{Turn(SDL_ORIENTATION_PORTRAIT), Turn(SDL_ORIENTATION_LANDSCAPE_FLIPPED, 1)}, {}},
      {{Turn(SDL_ORIENTATION_LANDSCAPE_FLIPPED)}, {OrientationChanged}},
      {{Turn(SDL_ORIENTATION_LANDSCAPE_FLIPPED)}, {}},
      {{Plain(SDL_QUIT), Plain(SDL_APP_TERMINATING)}, {Quitting}},
  };
  // The distance between the addresses gives the index of the failing row.
  for (const auto& frame : frames) EXPECT_EQ(Frame(frame.first), frame.second) << "frame " << &frame - frames;
  EXPECT_EQ(events.Orientation(), ScreenOrientation::LandscapeRight);
  // The last row delivered Quitting, so no further frame begins.
  EXPECT_FALSE(events.BeginFrame());
}

TEST_F(SdlEventReaderTest, LeavingTheGameCancelsAHeldTouch) {
  // Losing the focus cancels the touch although it does not pause the game. The press at y = 200
  // is at the lower edge, hence the empty position. Each round starts with a new press, which must
  // become touch 0 again after the cancellation.
  for (const SDL_Event& leave :
       {Window(SDL_WINDOWEVENT_FOCUS_LOST), Window(SDL_WINDOWEVENT_MINIMIZED), Plain(SDL_QUIT)}) {
    Frame({Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 0, 200)});
    Frame({leave});
    EXPECT_THAT(Touches(), ElementsAre(Touch{0, {}, {}, TouchPhase::Canceled}));
  }
}

}  // namespace
}  // namespace Engine
