#pragma once

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class SortingGroup;
}

namespace Tovra {

class Outfit;
class WalkingFigure;
struct CustomerPace;

// A figure that walks to its place in the queue, buys when it is first, and leaves. Its queue moves it.
class CustomerController final : public BaseComponent {
 public:
  enum class CustomerState { Walking, Purchasing, Idle, Exited };

  bool IsWaitingInLine() const { return _isWaitingInLine; }
  bool IsPurchasing() const { return _state == CustomerState::Purchasing; }
  bool IsLeaving() const { return _state == CustomerState::Walking && !_isWaitingInLine; }
  bool HasExited() const { return _state == CustomerState::Exited; }
  bool IsLootDropCustomer() const { return static_cast<bool>(_lootDrop); }
  float TimeInState() const { return _timeInState; }

  // Begins a visit, on which it buys for a party of that many. Nobody looks like who stands before him.
  void Enter(Engine::Vector2 entrance, double party, const CustomerController* ahead);
  // Number 0 is the first in line.
  void SetPlace(int number, Engine::Vector2 place);
  void Advance(float seconds, const CustomerPace& pace);
  void Exit();
  void Tapped();
  void AddLootDrop(Engine::Ptr<LootDropData> drop);
  // Nothing happens the second time.
  void AwardLootDrop();

  void Fields(Engine::FieldList& f);

 private:
  Outfit& Look() const;
  void ChangeState(CustomerState state);
  // Answers the seconds that are left when it arrives.
  float Walk(float seconds);
  void Purchase(float seconds);
  void Buy();

  Engine::Ref<WalkingFigure> _figure;
  Engine::Ref<Engine::SortingGroup> _sortGroup;
  Engine::Ref<Engine::SceneObject> _progressRoot;
  Engine::Ref<Engine::Image> _progressFill;
  Engine::Ref<Engine::SceneObject> _saleCompletedRoot;
  Engine::Ref<UILabel> _saleAmountLabel;
  Engine::Ref<Engine::SceneObject> _noSaleRoot;
  Engine::Ref<Engine::SceneObject> _lootBadgeTemplate;
  Engine::Ref<Engine::SceneObject> _lootBadgePlace;
  // From the counter to the lane in which it passes the queue on its way out.
  Engine::Vector2 _stepAside;
  // From the bubble that shows a sale's amount to where its coin sets out.
  Engine::Vector2 _coinOffset;
  int _waitingOrder = 0;
  int _leavingOrder = 0;

  CustomerState _state = CustomerState::Exited;
  float _timeInState = 0;
  bool _isWaitingInLine = false;
  int _number = 0;
  double _party = 1;
  Engine::Vector2 _entrance;
  Engine::Vector2 _target;
  float _walkSpeed = 0;
  float _transactionTime = 0;
  float _purchasingT = 0;
  Engine::Ptr<LootDropData> _lootDrop;
  Engine::Ref<Engine::SceneObject> _lootBadge;
};

}  // namespace Tovra
