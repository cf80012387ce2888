#pragma once

#include "engine/Core/Event.h"
#include "game/UI/Tutorial/TutorialStepController.h"

// The steps at the first table.
namespace Tovra {

class ConveyorBud;
class TransformFollowTarget;

// The first plant is picked.
class TutorialStep3 final : public TutorialStepController {
 public:
  void OnStepExit() override;

  void Step() override;
  void Fields(Engine::FieldList& f);

  // Shown while the picker is on top.
  Engine::Ref<Engine::SceneObject> HostRoot;
  Engine::Ref<TransformFollowTarget> FollowFirstStrain;

 private:
  // To the strain at which the hand points, once the player has looked at the others.
  void ScrollBack();

  float _listPlace = 1;
  double _listRestsSince = 0;
};

// Nothing happens here. It keeps the numbers of the steps after it, by which the floor goes.
class TutorialStep4 final : public TutorialStepController {
 public:
  void OnStepStart() override { NextTutorialStep(); }
};

// Buds are trimmed by tapping, until they are worth enough.
class TutorialStep5 final : public TutorialStepController {
 public:
  void OnStepStart() override;
  void OnStepExit() override;

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Label> TitleLabel, ValueLabel;
  Engine::Ref<Engine::Image> ProgressFill;
  // In shares of the bar a second.
  float ProgressBarSpeed = 1;
  // Where to tap, for whoever has stopped.
  Engine::Ref<Engine::SceneObject> TapHighlightObject;

 private:
  void OnBudProduced(ConveyorBud& bud);

  Engine::Subscription _buds;
  double _coinsCollected = 0;
};

// Says something for a while.
class TutorialStep9 final : public TutorialStepController {
 public:
  void Tapped(const Engine::Touch& touch) override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  float DelayUntilNextState = 0;
  float MinTimeInStep = 0;
  // Shrinks as the time runs out.
  Engine::Ref<Engine::Image> StepProgressMask;
};

// The first table is to reach its first milestone. Until the player can pay for that, he is left alone.
class TutorialStepWaitToUpgradeFirstStation final : public TutorialStepController {
 public:
  void OnStepStart() override;
  void Step() override;
};

}  // namespace Tovra
