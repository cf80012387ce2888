/*
 * Carries buds from the tables to the top belt as a small state machine. It goes from Idle to
 * Walking, Loading, Walking again, Unloading and back to Idle. The target tells the two walks
 * apart: with a table the walk ends in Loading, without one in Unloading. The target also reserves
 * the table against the row's other sweepers.
 */
#include "game/Gameplay/GrowRoom/SweeperController.h"

#include <algorithm>

#include "engine/Clips/Animator.h"
#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Money.h"
#include "game/Gameplay/Figures/Gait.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/GrowRoomTopConveyor.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/TableBasket.h"
#include "game/State/Locations/PlotState.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<SweeperController> RegisteredSweeperController;

namespace {

constexpr float LeaveSeconds = 5;
// After so long without a table in its turn, it takes the fullest.
constexpr float PatienceSeconds = 0.2f;
constexpr float SuperBudScale = 2;

double StockOf(const PlotComponent& plot) { return plot.plotState()->ProductionAmount; }

}  // namespace

void SweeperController::Tapped() {
  if (IsIdle()) Idle_Update();
}

void SweeperController::PlayLeaveAnimation() {
  // Must run before the tray is hidden and the object goes, or the load would be lost. Leaving has
  // no handlers, so the figure does nothing more until it is destroyed.
  Settle();
  _target = nullptr;
  _machine.ChangeState(SweeperState::Leaving);
  _tray->SetActive(false);
  _animator->Play("Leave");
  Object().DestroyAfter(LeaveSeconds);
}

void SweeperController::Settle() {
  // The tray is emptied before the toss, so a second call finds 0 and credits nothing twice.
  const double amount = std::exchange(_amountOnTray, 0);
  if (!(amount > 0)) return;
  _totalAmountTransferred = Money::Sum(_totalAmountTransferred, amount);
  Toss(_budOnTray, amount);
}

void SweeperController::Created() {
  using enum SweeperState;
  using Self = SweeperController;
  _row = FindAbove<PlotGroupComponent>(Object());
  _gait = FindOn<Gait>(_animator->Object());
  _machine.Initialize(*this)
      .Add(Idle, &Self::Idle_Enter, &Self::Idle_Update)
      .Add(Walking, &Self::Walking_Enter, &Self::Walking_Update)
      .Add(Loading, &Self::Loading_Enter, &Self::Loading_Update)
      .Add(Unloading, &Self::Unloading_Enter, &Self::Unloading_Update)
      .ChangeState(Idle);
}

// The tray stands outside the figure, so that it is drawn in one batch with the tables.
void SweeperController::LateStep() {
  if (_culling->IsInView()) _tray->transform().SetWorldPosition(_hands->transform().WorldPosition());
}

void SweeperController::Fields(FieldList& f) {
  f("characterAnimator", _animator);
  f("culling", _culling);
  f("hands", _hands);
  f("tray", _tray);
  f("trayFill", _trayFill);
  f("laneY", _laneY);
  f("Tapped", &SweeperController::Tapped);
}

bool SweeperController::IsReady(const PlotComponent& plot) const {
  const auto isHeadingThere = [&](const Ref<SweeperController>& other) {
    return other.Get() != this && other->_target.Get() == &plot;
  };
  // A sweeper keeps its target while it scoops, so the table stays taken until that one walks on.
  return StockOf(plot) >= 1 && plot.IsAssigned() && std::ranges::none_of(_row->Sweepers(), isHeadingThere);
}

Ref<PlotComponent> SweeperController::PickPlotToLoad() {
  Ref<PlotComponent> first, next, last, fullest, any;
  int ready = 0;
  for (const Ref<PlotComponent>& plot : _row->PlotComponents) {
    if (!IsReady(*plot)) continue;
    if (!first) first = plot;
    if (!next && plot->Index > _lastLoadedPlotIndex) next = plot;
    if (!fullest || StockOf(*plot) >= StockOf(*fullest)) fullest = plot;
    // The n-th ready table replaces the choice with a chance of one in n, which gives three ready
    // tables a third each.
    if (Random::Range(0, ++ready) == 0) any = plot;
    last = plot;
  }
  // Several sweepers choose at random; a lone one goes by turns.
  if (ready == 0 || _row->Sweepers().size() > 1) return any;
  if (_machine.TimeInState() >= PatienceSeconds) return fullest;
  // After table 2, with 0, 1 and 2 ready, the turn starts over at 0. With only 0 and 1 ready there
  // is no next, so it waits until its patience ends and takes the fullest. This relies on the
  // tables being listed by rising index.
  return last->Index == _lastLoadedPlotIndex ? first : next;
}

Vector2 SweeperController::UnloadPosition() const { return {transform().Position().X, _laneY}; }

void SweeperController::Toss(const Sprite* bud, double amount) {
  _row->GrowRoom().TopConveyor->SpawnBud(bud, amount, transform().WorldPosition(), *_row, HandlingSeconds);
}

void SweeperController::Idle_Enter() {
  _trayFill->SetFill(0);
  _animator->SetTrigger("Idle");
}

void SweeperController::Idle_Update() {
  if (const Ref<PlotComponent> plot = PickPlotToLoad()) WalkTo(plot);
}

void SweeperController::Walking_Enter() {
  const float speed = _row->Boosts().SweeperSpeed;
  _walkStart = transform().Position();
  const float way = (_walkTarget - _walkStart).Length();
  // Fixed for the whole walk, so a boost that changes on the way counts from the next one. A way
  // of 300 at speed 150 takes 2 seconds; without speed, any way takes 1.
  _walkDuration = speed > 0 ? way / speed : 1;
  _walked = 0;
  // A walk straight up or down keeps the way it faces.
  if (_walkStart.X != _walkTarget.X) transform().SetMirrored(_walkTarget.X < _walkStart.X);
  _gait->SetWalkSpeed(speed > 0 ? speed : way);
  _animator->SetTrigger("Walk");
}

void SweeperController::Walking_Update() {
  _walked += Clock::Current().SmoothFrameSeconds();
  // A walk of no length has duration 0 and arrives here at once, before anything is divided by it.
  if (_walked < _walkDuration) {
    return transform().SetPosition(_walkStart + (_walkTarget - _walkStart) * (_walked / _walkDuration));
  }
  transform().SetPosition(_walkTarget);
  _machine.ChangeState(_target ? SweeperState::Loading : SweeperState::Unloading);
}

void SweeperController::Loading_Enter() {
  _lastLoadedPlotIndex = _target->Index;
  transform().SetMirrored(false);
  _animator->SetTrigger("Scoop");
}

void SweeperController::Loading_Update() {
  if (_machine.TimeInState() <= HandlingSeconds) return;
  // An empty tray must have fill 0 before MixIn, which then swaps all the pictures. At a further
  // table of the same round the fill is 1, and the new bud only mixes in.
  if (_amountOnTray == 0) _trayFill->SetFill(0);
  _amountOnTray = Money::Sum(_amountOnTray, _target->TakeProduction());
  // The whole load is later tossed with the bud of the table emptied last.
  _budOnTray = _target->BudSprite();
  _trayFill->MixIn(_budOnTray);
  _trayFill->SetBudScale(_row->Boosts().HasSuperBuds ? SuperBudScale : 1);
  _trayFill->SetFill(1);
  // This class names no further table, so it goes to unload; a derived one can extend the round.
  WalkTo(PickFurtherPlot());
}

void SweeperController::Unloading_Enter() {
  _animator->SetTrigger("Toss");
  Settle();
}

void SweeperController::Unloading_Update() {
  if (_machine.TimeInState() >= HandlingSeconds) _machine.ChangeState(SweeperState::Idle);
}

// Without a table, to where it unloads.
void SweeperController::WalkTo(Ref<PlotComponent> plot) {
  _target = plot;
  // Set before the state changes, because Walking_Enter reads it. The load point is turned into
  // the row's coordinates, in which the sweeper moves.
  _walkTarget = plot ? _row->transform().ToLocal(plot->SweeperLoadPoint->transform().WorldPosition())
                     : UnloadPosition();
  _machine.ChangeState(SweeperState::Walking);
}

}  // namespace Tovra
