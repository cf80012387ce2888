#pragma once

#include "engine/Routines/Routine.h"
#include "game/UI/Tutorial/TutorialStepController.h"

// The steps that lead the first buds to the first customer.
namespace Tovra {

class TransformFollowTarget;

// The first table's basket is emptied, wherever else the buds may come from.
class TutorialStepTapToDeliverBuds final : public TutorialStepController {
 public:
  void OnStepStart() override;
  void OnStepExit() override;

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> HostRoot;
  // For a basket that is empty.
  Engine::Ref<Engine::SceneObject> TrimRoot;

 private:
  void ShowHighlight(bool isShown);

  // Of the step. The buds need a moment to arrive.
  float _timeTapped = 0;
};

// The machine is tapped for the first time, which stays a moment to be seen.
class TutorialStepStartBottlingMachine : public TutorialStepController {
 public:
  void OnStepStart() override;
  void OnStepExit() override { TriggerTutorialAnalyticsEvent("start_bottling_machine"); }

  void Step() override;
  void Fields(Engine::FieldList& f);

  float TimeAfterTappingToTransition = 0;
  Engine::Ref<Engine::SceneObject> TapHand;

 private:
  float _timeSinceTapped = 0;
};

class TutorialStepServeFirstCustomer : public TutorialStepController {
 public:
  void OnStepStart() override;
  void OnStepExit() override { TriggerTutorialAnalyticsEvent("first_sale"); }

  void Step() override;
  void Fields(Engine::FieldList& f);

  // Until the sale, and from then on.
  Engine::Ref<Engine::SceneObject> Character, ShowOnSale;
  // Shown while the customer is at the counter.
  Engine::Ref<TransformFollowTarget> FollowCustomer;
  float DelayAfterSale = 0;

 private:
  void ServeCustomer();
  Engine::Routine<> Celebrate();

  bool _hasSold = false;
};

}  // namespace Tovra
