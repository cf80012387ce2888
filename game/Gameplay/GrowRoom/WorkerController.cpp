/*
 * Takes a worker round and round through pause, walk and trim at the plants of his plot. Work adds
 * the frame's seconds to _time and updates the state machine, whose states end through HasLasted
 * and pass what is left of the time to the next. Idle_Enter plans the pause and the walk, TrimTime
 * gives the trim the rest of the production's duration, and Trimming_Exit delivers the bud. Show
 * is left out when out of view, while the work goes on.
 */
#include "game/Gameplay/GrowRoom/WorkerController.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/Clips/Animator.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/SortingGroup.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/Figures/Gait.h"
#include "game/Gameplay/GrowRoom/PlantComponent.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Setting/DefaultSettings.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<WorkerController> RegisteredWorkerController;

namespace {

// A crew that is hired at once must not work in step ever after.
constexpr float LongestHesitation = 0.8f;
constexpr double ShortestPause = 0.05;
constexpr float LeaveSeconds = 5;
constexpr float HopSeconds = 0.15f;
constexpr float HopHeight = 15;
constexpr Vector2 SeatOffsets[] = {{0, 0}, {-40, 12}, {-4, -26}, {-42, -16}, {-2, 28}, {-24, 36}};
// A whole cycle, and the way into the next trim.
constexpr int MostChangesInOneFrame = 6;

}  // namespace

void WorkerController::Tapped() {
  if (_machine.IsIn(WorkerState::Walking)) {
    const float way = (_walkTarget - _walkStart).Length();
    // A tap moves him on by a fixed distance: on a way of 400 that takes 2 seconds, a distance of
    // 100 adds 0.5 seconds. The limit keeps a tap from running over into the trim.
    if (way > 0) _time = std::min(_time + _walkTime * MaxWalkDistancePerTap / way, _walkTime);
    return;
  }
  const double duration = _plot->Production().Duration;
  if (IsLeaving() || !_hasTrimmed || !_plant || !(duration > 0)) return;
  const double share = _plot->plotGroupComponent()->Boosts().TapSeconds / duration;
  _bounceLeft = HopSeconds;
  PlayTrimAnimation();
  // A tap is worth its share of a cycle, rounded up: 1 second of 10 at a bud value of 45 gives
  // 4.5, so 5.
  _plot->BudTappedFromPlant(*_plant, std::max(1.0, std::ceil(share * BudValue())));
}

void WorkerController::PlayLeaveAnimation() {
  _machine.ChangeState(WorkerState::Leaving);
  _animator->Play("Leave");
  // Comes after the change of state, so that the progress bar goes and he stays where he stands.
  Show(0);
  Object().DestroyAfter(LeaveSeconds);
}

void WorkerController::Created() {
  using enum WorkerState;
  using Self = WorkerController;
  _plot = FindAbove<PlotComponent>(Object());
  _gait = FindOn<Gait>(_animator->Object());
  _sortingGroup = FindOn<SortingGroup>(Object());
  _machine.Initialize(*this)
      .Add(None, nullptr, &Self::None_Update)
      .Add(Idle, &Self::Idle_Enter, &Self::Idle_Update)
      .Add(Walking, &Self::Walking_Enter, &Self::Walking_Update)
      .Add(Trimming, &Self::Trimming_Enter, &Self::Trimming_Update, &Self::Trimming_Exit)
      .ChangeState(None);

  PickPlantToTrim();
  // He starts beside his first plant, so his first cycle has no way to walk.
  _walkStart = _walkTarget;
  _pause = HireSeconds + Random::Range(0.0f, LongestHesitation);
  _animator->SetTrigger("Hire");
  Show(0);
}

void WorkerController::Work(float seconds, bool isInView) {
  _stepSeconds = seconds;
  _time += seconds;
  // A long frame can finish several short states. Going on at once spends the time left over,
  // instead of losing a frame to each change; past the limit the rest waits in _time.
  for (int change = 0; change < MostChangesInOneFrame; change++) {
    const WorkerState before = State();
    _machine.Update();
    if (State() == before) break;
  }
  if (isInView) Show(seconds);
}

void WorkerController::Fields(FieldList& f) {
  f("characterRoot", _animator);
  f("progressRoot", _progressRoot);
  f("progressFill", _progressFill);
  f("firstSortingOrder", _firstSortingOrder);
  f("walkSpeed", WalkSpeed);
  f("maxWalkDistancePerTap", MaxWalkDistancePerTap);
  f("trimPositionOffset", TrimPositionOffset);
}

void WorkerController::None_Update() {
  if (HasLasted(_pause)) _machine.ChangeState(WorkerState::Idle);
}

void WorkerController::Idle_Enter() {
  _animator->SetTrigger("Idle");
  _walkStart = _walkTarget;
  // The first trim is at the plant beside which it was hired.
  if (_hasTrimmed || !_plant) PickPlantToTrim();

  const double reserved = std::max(defaultSettings().WalkTimeBetweenPlants, 0.0f);
  const double stroll = WalkSpeed > 0 ? (_walkTarget - _walkStart).Length() / WalkSpeed : 0;
  // Pause and walk together always fill the reserved time, so a far plant costs no production.
  // With 1 second reserved, a stroll of 0.5 leaves a pause of 0.5, while one of 1.5 is hurried
  // into 0.95 and leaves 0.05.
  _walkTime = std::min(stroll, std::max(reserved - ShortestPause, 0.0));
  _pause = reserved - _walkTime;
}

void WorkerController::Idle_Update() {
  if (!_plant) {
    // Time spent without a plant must not count towards the pause once there is one.
    _time = 0;
    PickPlantToTrim();
  } else if (HasLasted(_pause)) {
    // Walking is skipped when it would take no time, which also keeps Walking_Enter and Show from
    // dividing by zero.
    _machine.ChangeState(_walkTime > 0 ? WorkerState::Walking : WorkerState::Trimming);
  }
}

void WorkerController::Walking_Enter() {
  _gait->SetWalkSpeed(static_cast<float>((_walkTarget - _walkStart).Length() / _walkTime));
  _animator->SetTrigger("Walk");
}

void WorkerController::Walking_Update() {
  if (HasLasted(_walkTime)) _machine.ChangeState(WorkerState::Trimming);
}

void WorkerController::Trimming_Enter() {
  _hasTrimmed = true;
  // Show puts anyone who is not walking at _walkStart, so without this he would jump back to the
  // plant he came from.
  _walkStart = _walkTarget;
  // A Walk trigger that is still waiting would set him walking in the middle of the trim.
  _animator->ResetTrigger("Walk");
  _animator->SetBool("Working", true);
}

void WorkerController::Trimming_Update() {
  const double duration = _plot->Production().Duration;
  if (!_plant) return _machine.ChangeState(WorkerState::Idle);
  if (!(duration > 0) || !HasLasted(TrimTime())) return;
  // Cycles that are shorter than a frame share a bud.
  _finishedCycles = 1 + std::floor(_time / duration);
  _time = std::fmod(_time, duration);
  _machine.ChangeState(WorkerState::Idle);
}

void WorkerController::Trimming_Exit() {
  // Set back to 1, so that a later trim is not paid for these cycles again.
  const double cycles = std::exchange(_finishedCycles, 1);
  _animator->SetBool("Working", false);
  if (!_plant) return;
  PlayTrimAnimation();
  _plot->BudTrimmedFromPlant(*_plant, cycles * BudValue());
}

// A true answer also spends the time: 1.03 against 1 second leaves 0.03. Ask only where the state
// changes on it.
bool WorkerController::HasLasted(double seconds) {
  if (_time < seconds) return false;
  // A boost that shortens a trim under way ends it, but does not pay for the time before.
  _time = std::min<double>(_time - seconds, _stepSeconds);
  return true;
}

double WorkerController::TrimTime() const {
  // A duration of 5 with 1 second of pause and walk leaves 4 for the trim; one shorter than pause
  // and walk leaves 0.
  return std::max(_plot->Production().Duration - _pause - _walkTime, 0.0);
}

double WorkerController::BudValue() const {
  // The profit is split by the expected number of workers, not by those at work: 100 among 4 gives
  // 25 each. The lower limit of 1 prevents a division by zero.
  return std::max(1.0, _plot->Production().Profit / std::max(_plot->ExpectedWorkerCount(), 1));
}

void WorkerController::PickPlantToTrim() {
  const auto plants = _plot->Plants();
  const int count = static_cast<int>(plants.size());
  if (count == 0) return;

  // Pairs compare by crowd first and by distance second, and the lower index wins a tie. With this
  // worker at plant 0 and another at 2, the counts are 1, 0 and 1, so he goes to 1.
  const auto wayTo = [this](int index) { return std::pair{WorkersAt(index), std::abs(index - _plantIndex)}; };
  _plantIndex = _plot->ActiveWorkers().size() > 1 ? std::ranges::min(std::views::iota(0, count), {}, wayTo)
                                                  : Random::Range(0, count);
  _plant = plants[_plantIndex];
  _walkTarget =
      _plot->PlantPosition(_plantIndex) + TrimPositionOffset + SeatOffsets[Seat % std::size(SeatOffsets)];
}

std::ptrdiff_t WorkerController::WorkersAt(int plantIndex) const {
  // The index changes as soon as a plant is picked, so workers still on their way count at their
  // goal.
  return std::ranges::count(_plot->ActiveWorkers(), plantIndex,
                            [](const auto& worker) { return worker->_plantIndex; });
}

void WorkerController::PlayTrimAnimation() {
  // Callers make sure of _plant first, as it is used here without a check.
  if (!_plot->IsInView()) return;
  _animator->SetTrigger("Trim");
  _plant->Shake();
}

void WorkerController::Show(float seconds) {
  const bool isWalking = _machine.IsIn(WorkerState::Walking);
  const float walked = isWalking ? static_cast<float>(std::min(_time / _walkTime, 1.0)) : 0;
  if (!IsLeaving()) transform().SetPosition(_walkStart + (_walkTarget - _walkStart) * walked);
  if (std::exchange(_sortedIndex, _plantIndex) != _plantIndex) {
    // A lower target is drawn further in front: from a first order of 1000, a Y of 120 gives 880.
    // The order changes once for each new plant, not along the way.
    _sortingGroup->MoveToOrder(_firstSortingOrder - static_cast<int>(_walkTarget.Y));
  }

  const double trimTime = _machine.IsIn(WorkerState::Trimming) ? TrimTime() : 0;
  _progressRoot->transform().SetScale(trimTime > 0 ? Vector2{1, 1} : Vector2{});
  if (trimTime > 0)
    _progressFill->transform().SetScale({static_cast<float>(std::min(_time / trimTime, 1.0)), 1});

  _bounceLeft = std::max(_bounceLeft - seconds, 0.0f);
  const float bounce = _bounceLeft / HopSeconds;
  // A parabola that is 0 at both ends of the hop and reaches HopHeight at half time, as 4 * 0.5 *
  // 0.5 is 1.
  _animator->transform().SetPosition({0, 4 * HopHeight * bounce * (1 - bounce)});
}

}  // namespace Tovra
