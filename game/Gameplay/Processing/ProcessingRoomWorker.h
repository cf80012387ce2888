#pragma once

#include "game/Gameplay/Rooms/RoomWorker.h"

namespace Tovra {

// Strolls along the bottling machine, with a rest after each walk.
class ProcessingRoomWorker final : public RoomWorker {
 public:
  enum class WorkerState { None, Idle, Walking };

  void ChangeStateToIdle() override;

  void Step() override;
  void Fields(Engine::FieldList& f);

  float IdleXMin = 0;
  float IdleXMax = 0;
  float IdleMinTime = 0;
  float IdleMaxTime = 0;

 private:
  float DrawTarget() const;

  WorkerState _state = WorkerState::None;
  float _timeToExitIdle = 0;
  float _targetX = 0;
};

}  // namespace Tovra
