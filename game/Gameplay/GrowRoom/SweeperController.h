#pragma once

#include "engine/Clips/StateMachine.h"
#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class ViewCulling;
}

namespace Tovra {

class Gait;
class PlotGroupComponent;
class TableBasket;

enum class SweeperState { Idle, Walking, Loading, Unloading, Leaving };

// Empties the baskets of a row and tosses what they held onto the top belt.
class SweeperController : public BaseComponent {
 public:
  // Of scooping and of tossing.
  static constexpr float HandlingSeconds = 0.2f;

  // Also before its first state.
  bool IsIdle() const { return _machine.State() == SweeperState::Idle; }
  Engine::Ref<PlotComponent> TargetPlot() const { return _target; }
  double TotalAmountTransferred() const { return _totalAmountTransferred; }

  // An idle one looks for a table at once.
  void Tapped();
  // It gets rid of its load first.
  void PlayLeaveAnimation();
  // Tosses its load from where it stands.
  void Settle();

  void Created() override;
  void Step() override { _machine.Update(); }
  void LateStep() override;
  void Fields(Engine::FieldList& f);

 protected:
  PlotGroupComponent& Row() const { return *_row; }
  int LastLoadedPlotIndex() const { return _lastLoadedPlotIndex; }
  // It holds at least 1, and no other sweeper is on the way there.
  bool IsReady(const PlotComponent& plot) const;

  // Both answer none when there is no table to go to.
  virtual Engine::Ref<PlotComponent> PickPlotToLoad();
  virtual Engine::Ref<PlotComponent> PickFurtherPlot() { return nullptr; }
  // In the row.
  virtual Engine::Vector2 UnloadPosition() const;
  virtual void Toss(const Engine::Sprite* bud, double amount);

 private:
  void Idle_Enter();
  void Idle_Update();
  void Walking_Enter();
  void Walking_Update();
  void Loading_Enter();
  void Loading_Update();
  void Unloading_Enter();
  void Unloading_Update();

  void WalkTo(Engine::Ref<PlotComponent> plot);

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::ViewCulling> _culling;
  Engine::Ref<Engine::SceneObject> _hands;
  Engine::Ref<Engine::SceneObject> _tray;
  Engine::Ref<TableBasket> _trayFill;
  // The height at which it stands to toss.
  float _laneY = 0;

  Engine::StateMachine<SweeperState> _machine;
  Engine::Ref<PlotGroupComponent> _row;
  Engine::Ref<PlotComponent> _target;
  Engine::Ref<Gait> _gait;
  const Engine::Sprite* _budOnTray = nullptr;
  double _amountOnTray = 0;
  double _totalAmountTransferred = 0;
  int _lastLoadedPlotIndex = -1;
  Engine::Vector2 _walkStart;
  Engine::Vector2 _walkTarget;
  float _walkDuration = 0;
  float _walked = 0;
};

}  // namespace Tovra
