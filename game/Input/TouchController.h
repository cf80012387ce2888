#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/Core/Event.h"
#include "engine/Input/Touch.h"
#include "game/Core/Singleton.h"

namespace Tovra {

class DraggableCamera;
class TouchableObject;

// Brings touches to the objects of the world and moves the camera, also by the wheel. It stands aside for
// screens and for the HUD. A drag may begin on a control in the layer "UI [World]", which moves with the
// floor.
class TouchController final : public Singleton<TouchController> {
 public:
  enum class InputStates { None = 0, TouchStart = 1, Scrolling = 2 };

  // Before the controls that ask what it has found.
  static constexpr int StepOrder = -10;

  static std::span<const Engine::Touch> GetTouches();
  static int GetTouchCount() { return static_cast<int>(GetTouches().size()); }
  static Engine::Ref<TouchableObject> GetTouchedObject(Engine::Vector2 worldPosition);

  void Created() override { DidScrollLastTouch = false; }
  void Enabled() override { TouchInputState = InputStates::None; }
  void Step() override;
  void Fields(Engine::FieldList& f);

  // From the moment the finger has dragged the floor until the next touch on the floor begins. Touches
  // within a screen leave it alone.
  static inline bool DidScrollLastTouch = false;

  InputStates TouchInputState = InputStates::None;
  Engine::Touch LastTouch;
  // In units, so that it is the same share of every screen. The configuration's value replaces it.
  float ScrollMoveDelta = 30;
  Engine::Ref<DraggableCamera> draggableCamera;
  // The object and the name of each call that it gets.
  Engine::Event<TouchableObject&, std::string_view> OnCall;

 private:
  enum class Cover { Nothing, FloorControl, Interface };
  using Hook = void (TouchableObject::*)(const Engine::Touch&);

  Cover CoverAt(Engine::Vector2 pixel);
  bool HasLeftStart(const Engine::Touch& touch) const;
  void Report(const Engine::Touch& touch);
  void Call(Engine::Ref<TouchableObject> object, Hook hook, std::string_view name,
            const Engine::Touch& touch);
  void FollowLeader(const Engine::Touch& touch, bool reachesWorld);
  void Scroll(const Engine::Touch& touch);
  void FollowWheel();

  Engine::Vector2 _touchStartScreenPosition;
  Engine::Vector2 _touchStartWorldPosition;
  // The second tap of a double tap that has closed one.
  bool _isMeantForScreen = false;
  std::vector<Engine::Ref<Engine::Drawable>> _hits;
};

}  // namespace Tovra
