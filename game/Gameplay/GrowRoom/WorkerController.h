#pragma once

#include "engine/Clips/StateMachine.h"
#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class SortingGroup;
}

namespace Tovra {

class Gait;
class PlantComponent;

enum class WorkerState { None, Idle, Walking, Trimming, Leaving };

// A trimmer, who goes from plant to plant. Pause, walk and trim together last exactly one cycle of the table,
// whatever the way and the frame rate, so that the floor yields what the rates say.
class WorkerController final : public BaseComponent {
 public:
  static constexpr float HireSeconds = 0.7f;

  WorkerState State() const { return _machine.State(); }
  bool IsLeaving() const { return _machine.IsIn(WorkerState::Leaving); }

  // Its table calls this, and less often while nobody looks.
  void Work(float seconds, bool isInView);
  void Tapped();
  // A trim under way is still delivered.
  void PlayLeaveAnimation();

  void Created() override;
  void Fields(Engine::FieldList& f);

  // Its number at the table, by which those who share a plant stand a little apart.
  int Seat = 0;
  // In units a second. It goes faster where the cycle leaves too little time.
  float WalkSpeed = 200;
  float MaxWalkDistancePerTap = 25;
  Engine::Vector2 TrimPositionOffset;

 private:
  void None_Update();
  void Idle_Enter();
  void Idle_Update();
  void Walking_Enter();
  void Walking_Update();
  void Trimming_Enter();
  void Trimming_Update();
  void Trimming_Exit();

  // When the state has lasted that long, what is left of the frame goes to the next.
  bool HasLasted(double seconds);
  double TrimTime() const;
  double BudValue() const;
  void PickPlantToTrim();
  std::ptrdiff_t WorkersAt(int plantIndex) const;
  void PlayTrimAnimation();
  void Show(float seconds);

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::SceneObject> _progressRoot;
  Engine::Ref<Engine::SceneObject> _progressFill;
  int _firstSortingOrder = 0;

  Engine::StateMachine<WorkerState> _machine;
  Engine::Ref<PlotComponent> _plot;
  Engine::Ref<Gait> _gait;
  Engine::Ref<Engine::SortingGroup> _sortingGroup;
  Engine::Ref<PlantComponent> _plant;
  int _plantIndex = -1;
  int _sortedIndex = -1;
  Engine::Vector2 _walkStart;
  Engine::Vector2 _walkTarget;
  double _time = 0;
  float _stepSeconds = 0;
  double _pause = 0;
  double _walkTime = 0;
  double _finishedCycles = 1;
  bool _hasTrimmed = false;
  float _bounceLeft = 0;
};

}  // namespace Tovra
