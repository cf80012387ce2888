#pragma once

#include <cstdint>
#include <source_location>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"

namespace Engine {

// One behaviour of a scene object. Each call below is a failure boundary. Destructors run no game code.
class Component : public Mortal {
 public:
  // A class hides this with a number of its own to have its steps run before (less) or after other classes'.
  static constexpr int StepOrder = 0;

  virtual ~Component() = default;

  SceneObject& Object() const { return *_object; }
  Transform& transform() const { return *_transform; }
  const ComponentClass& Class() const { return *_class; }
  bool IsEnabled() const { return _isEnabled; }
  // Between the calls Enabled and Disabled.
  bool IsRunning() const { return _isRunning; }
  // Its object, or one above that, has been told to stand still.
  bool IsStill() const { return _isStill; }

  void SetEnabled(bool isEnabled);
  // Removes the component alone.
  void Destroy();
  // The routine ends when the object becomes inactive, and is refused while it is.
  RoutineHandle StartRoutine(Routine<> routine, std::source_location place = std::source_location::current());
  void StopAllRoutines();

  // Once, when its object is first active in the tree, even if the component is not enabled. Parents first.
  virtual void Created() {}
  virtual void Enabled() {}
  // Once, before its first step and before it is first drawn.
  virtual void Started() {}
  // Only classes that override a step are asked for it.
  virtual void FixedStep() {}
  virtual void Step() {}
  virtual void LateStep() {}
  // Children first.
  virtual void Disabled() {}
  // Only after Created. References into the branch that is being destroyed still hold.
  virtual void Destroyed() {}

  // While it is running: its object's rectangle has changed.
  virtual void Resized() {}
  // While it is running: a child came, went, changed its place in the order or was switched on or off.
  virtual void ChildrenChanged() {}
  virtual void ChildResized() {}

  // What layout files can set and copies take over. A derived class calls its base's first.
  void Fields(FieldList&) {}

 protected:
  Component() = default;

 private:
  friend class SceneObject;
  friend class StepLists;

  static constexpr std::uint32_t NotListed = UINT32_MAX;

  // For a base class whose own setting up must not depend on a derived class calling its Created.
  virtual void BeforeCreated() {}

  // Makes the calls by which it catches up with its own flags and its object's.
  void CatchUp();
  void StopRunning();
  void TakeLeave();
  void Call(void (Component::*hook)(), const char* name);

  SceneObject* _object = nullptr;
  Transform* _transform = nullptr;
  const ComponentClass* _class = nullptr;
  std::uint32_t _stepIndex = NotListed;
  bool _isEnabled = true;
  bool _isCreated = false;
  bool _isRunning = false;
  bool _isStill = false;
  bool _isStarted = false;
  bool _awaitsStart = false;
  bool _isLeaving = false;
};

// For messages: its class and the path of its object.
std::string Describe(const Component& component);

}  // namespace Engine
