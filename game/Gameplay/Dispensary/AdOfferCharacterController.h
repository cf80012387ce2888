#pragma once

#include "engine/Clips/StateMachine.h"
#include "game/Core/Singleton.h"

namespace Tovra {

// The visitor who stands in the dispensary while there is an ad offer, and opens it when tapped.
class AdOfferCharacterController final : public Singleton<AdOfferCharacterController> {
 public:
  enum class AdOfferCharacterState { None, Show, Idle, Finished };

  bool IsShowing() const { return static_cast<bool>(_characterAnimator); }
  bool IsBubbleActive() const;

  void Refresh();
  void OnClick();

  void Started() override;
  void Step() override { _machine.Update(); }
  void Fields(Engine::FieldList& f);

 private:
  void None_Enter();
  void None_Update();
  Engine::Routine<> Show_Enter();
  void Idle_Update();
  Engine::Routine<> Finished_Enter();

  Engine::Ref<Engine::SceneObject> _characterRoot;
  Engine::Ref<Engine::Animator> _animatedCharacterPrefab;
  Engine::Ref<Engine::SceneObject> _offerBubbleRoot;
  Engine::Ref<Engine::Image> _offerIcon;

  Engine::StateMachine<AdOfferCharacterState> _machine;
  Engine::Ref<Engine::Animator> _characterAnimator;
};

}  // namespace Tovra
