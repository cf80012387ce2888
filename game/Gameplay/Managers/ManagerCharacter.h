#pragma once

#include "engine/Clips/StateMachine.h"
#include "engine/Forward.h"
#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"
#include "game/Core/RateWatch.h"

namespace Engine {
class BoxCollider;
}

namespace Tovra {

// The figure of a manager, who strolls through the room while the boost runs and then leaves.
class ManagerCharacter final : public BaseComponent {
 public:
  enum class ManagerCharacterState { None, Idle, Walking, Finished };

  ManagerCharacterState State() const { return _machine.State(); }
  // None for a grow room's manager without a row.
  Engine::Ref<Engine::BoxCollider> WalkArea() const;

  // A short hop.
  void Bounce();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<ManagerLocationState> Manager;
  Engine::Ref<Engine::SceneObject> CharacterRoot;
  float WalkSpeed = 200;

 private:
  void Trigger(std::string_view name);
  void Hired_Update();
  void Idle_Enter();
  void Idle_Update();
  void Walking_Enter();
  void Walking_Update();
  void Finished_Enter();

  Engine::StateMachine<ManagerCharacterState> _machine;
  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::BoxCollider> _area;
  RateWatch _rates;
  Engine::Vector2 _target;
  float _idleWaitTime = 0;
};

}  // namespace Tovra
