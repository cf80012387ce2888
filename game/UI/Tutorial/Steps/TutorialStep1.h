#pragma once

#include "engine/Core/Event.h"
#include "engine/Routines/Routine.h"
#include "game/UI/Tutorial/TutorialStepController.h"

namespace Tovra {

class TransformFollowTarget;

// The map opens the first town, and a tap anywhere takes the player there.
class TutorialStep1 final : public TutorialStepController {
 public:
  void OnStepStart() override;
  void OnStepExit() override { _arrival.End(); }

  void Tapped(const Engine::Touch& touch) override;
  void Created() override { ShowHost(false); }
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> HostRoot;
  Engine::Ref<TransformFollowTarget> FollowTown;

 private:
  Engine::Routine<> ShowMap();
  void ShowHost(bool isShown);
  void Arrive();

  Engine::Subscription _arrival;
  bool _isHostInPosition = false;
  // From then on the map closes only because the player leaves it.
  bool _hasOpened = false;
};

}  // namespace Tovra
