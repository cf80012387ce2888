/*
 * Lets the worker rest for a random time, then walk to a random spot, and so on. Nothing moves
 * until ChangeStateToIdle is first called, as the state starts as None.
 */
#include "game/Gameplay/Processing/ProcessingRoomWorker.h"

#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Transform.h"
#include "game/Gameplay/Rooms/WalkingFigure.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<ProcessingRoomWorker> RegisteredProcessingRoomWorker;

void ProcessingRoomWorker::ChangeStateToIdle() {
  _state = WorkerState::Idle;
  _timeToExitIdle = Random::Range(IdleMinTime, IdleMaxTime);
  _figure->Stand();
}

void ProcessingRoomWorker::Step() {
  // On arrival the state is Idle at once, so the rest already counts down in this same step.
  if (_state == WorkerState::Walking && WalkTo(_targetX, WalkSpeed)) ChangeStateToIdle();
  if (_state != WorkerState::Idle) return;
  _timeToExitIdle -= Clock::Current().FrameSeconds();
  if (_timeToExitIdle >= 0) return;
  _state = WorkerState::Walking;
  _targetX = DrawTarget();
}

void ProcessingRoomWorker::Fields(FieldList& f) {
  RoomWorker::Fields(f);
  f("IdleXMin", IdleXMin);
  f("IdleXMax", IdleXMax);
  f("IdleMinTime", IdleMinTime);
  f("IdleMaxTime", IdleMaxTime);
}

// A walk of a few steps would look like a stumble.
float ProcessingRoomWorker::DrawTarget() const {
  // Between 0 and 8, a spot less than 2 away is drawn again. After ten redraws the last one is
  // taken, however near.
  const float shortestWalk = (IdleXMax - IdleXMin) / 4;
  float x = Random::Range(IdleXMin, IdleXMax);
  for (int redraws = 0; redraws < 10 && std::abs(x - transform().Position().X) < shortestWalk; redraws++)
    x = Random::Range(IdleXMin, IdleXMax);
  return x;
}

}  // namespace Tovra
