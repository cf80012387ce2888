#pragma once

#include <string>

#include "game/Core/BaseComponent.h"
#include "game/Core/RateWatch.h"

namespace Engine {
class ViewCulling;
}

namespace Tovra {

class AmountLabel;
class ConveyorBud;
class LocationSkinConcentrate;
class PlotGroupComponent;
class TableBasket;
class TableConveyor;

// Turns all that lies in its basket into one concentrate at a time, and sends that up to the top belt. Buds
// stay in the saved basket until their concentrate appears, so that leaving in between loses nothing.
class ConcentrateMachine final : public BaseComponent {
 public:
  const std::string& RoomId() const;

  void AddBuds(const Engine::Sprite* bud, double amount);
  // What rides its belt is handed to the top belt at once.
  void Settle();
  void ShowConcentrateUpgradePopup();

  void Created() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> SweeperUnloadPosition;
  Engine::Ref<TableConveyor> Conveyor;

 private:
  enum class Phase { Waiting, Starting, Resting, Processing };

  void ApplySkin(const LocationSkinConcentrate& skin);
  void ShowIcon(const Engine::Sprite* icon);
  void Hire(const Engine::SceneObject& worker);
  void FollowRates();
  void Enter(Phase phase, float seconds);
  void EndPhase();
  void Produce();
  void HandOver(const ConveyorBud& bud);
  void Show();

  Engine::Ref<Engine::ViewCulling> _culling;
  Engine::Ref<Engine::SceneObject> _workerPreset;
  Engine::Ref<Engine::SceneObject> _workerRoot;
  Engine::Ref<Engine::SceneObject> _outlet;
  Engine::Ref<TableBasket> _basket;
  Engine::Ref<AmountLabel> _basketLabel;
  Engine::Ref<AmountLabel> _contentLabel;
  Engine::Ref<Engine::SceneObject> _progressFill;
  Engine::Ref<Engine::SpriteRenderer> _icon;
  Engine::Ref<Engine::SpriteRenderer> _table;
  Engine::Ref<Engine::SpriteRenderer> _frame;
  Engine::Ref<Engine::SpriteRenderer> _progressBar;
  Engine::Ref<Engine::SpriteRenderer> _green;
  Engine::Ref<Engine::SpriteRenderer> _red;
  Engine::Ref<Engine::SpriteRenderer> _yellow;
  Engine::Ref<Engine::SpriteRenderer> _front;
  Engine::Ref<Engine::SpriteRenderer> _back;

  Engine::Ref<PlotGroupComponent> _row;
  Engine::Ref<Engine::Animator> _worker;
  Engine::Ptr<ConcentrateState> _state;
  RateWatch _rates;
  // What one unit of buds becomes; 0 while the level is not configured.
  double _yield = 0;
  float _restSeconds = 0;
  float _processingSeconds = 0;
  Phase _phase = Phase::Waiting;
  float _phaseSeconds = 0;
  float _time = 0;
  // The part of the basket that the cycle works on, and what that will be worth.
  double _input = 0;
  double _output = 0;
};

}  // namespace Tovra
