/*
 * Brings a component's calls into line with its own flags and its object's activity. CatchUp may
 * be asked at any time and makes just the calls that are due; TakeLeave ends the component for
 * good. Each flag changes before its hook is called, so a hook that comes back here finds the new
 * state and no call is made twice.
 */
#include "engine/Scene/Component.h"

#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Scene/World.h"

namespace Engine {

void Component::SetEnabled(bool isEnabled) {
  if (std::exchange(_isEnabled, isEnabled) == isEnabled) return;
  if (_object->IsActiveInTree() && (_class->IsDrawable || _class->IsDrawScope)) World::Current().NoteChange();
  CatchUp();
}

void Component::Destroy() {
  // A component that is already leaving is not removed again when its own Disabled or Destroyed
  // asks for it.
  if (!_isLeaving) _object->Remove(*this);
}

RoutineHandle Component::StartRoutine(Routine<> routine, std::source_location place) {
  if (_object->IsActiveInTree()) return Routines::Start(*this, std::move(routine), place);
  if (IsAlive()) Log::Write(Log::Level::Error, Describe(*this) + ": an inactive object can start no routine");
  return {};
}

void Component::StopAllRoutines() { Routines::StopAll(*this); }

void Component::CatchUp() {
  // Asked anew after each call, since that may have switched or destroyed the object.
  const auto isActive = [this] { return _object->IsActiveInTree() && !_isLeaving; };
  if (isActive() && !_isCreated) {
    _isCreated = true;
    Call(&Component::BeforeCreated, "BeforeCreated");
    Call(&Component::Created, "Created");
  }
  // Created may have disabled the component or switched off its object, in which case Enabled must
  // not follow.
  if (!isActive() || !_isEnabled) return StopRunning();
  if (_isRunning) return;
  _isRunning = true;
  World::Current().Steps().Add(*this);
  Call(&Component::Enabled, "Enabled");
}

void Component::StopRunning() {
  if (!_isRunning) return;
  _isRunning = false;
  World::Current().Steps().Remove(*this);
  Call(&Component::Disabled, "Disabled");
}

void Component::TakeLeave() {
  // Set before Disabled is called, so that a CatchUp from within that hook cannot start the
  // component again.
  if (std::exchange(_isLeaving, true)) return;
  StopRunning();
  if (_isCreated) Call(&Component::Destroyed, "Destroyed");
}

void Component::Call(void (Component::*hook)(), const char* name) {
  Guarded([&] { return Describe(*this) + ", " + name; }, [&] { (this->*hook)(); });
}

std::string Describe(const Component& component) {
  return component.Class().Name + " of " + component.Object().Path();
}

}  // namespace Engine
