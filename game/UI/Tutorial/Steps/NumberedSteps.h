#pragma once

#include "game/UI/Tutorial/Steps/ProductionSteps.h"

// Further ways to teach what the first day's other steps do, for whoever arranges it anew.
namespace Tovra {

// Any tap ends it, whatever it hits.
class TutorialStep2 final : public TutorialStepController {
 public:
  void OnStepStart() override;
  void Step() override;
  void Tapped(const Engine::Touch&) override { NextTutorialStep(); }
  void Fields(Engine::FieldList& f);

  // Both are out of sight while the camera is on its way.
  Engine::Ref<Engine::SceneObject> GrowRoomComponents, HandRoot;

 private:
  void Show(bool isVisible);
};

// There is enough in stock to bottle for a while, whatever has come in.
class TutorialStep6 final : public TutorialStepStartBottlingMachine {
 public:
  void OnStepStart() override;
  // The reports know its sister.
  void OnStepExit() override {}
};

// There is enough in stock for many customers.
class TutorialStep7 final : public TutorialStepServeFirstCustomer {
 public:
  void OnStepStart() override;
  void OnStepExit() override {}
};

// The first table is raised further than to its first milestone.
class TutorialStep8 final : public TutorialStepController {
 public:
  void Step() override;
};

// Nothing happens here, but the reports know by it that the player turns to his strains.
class TutorialStep13 final : public TutorialStepController {
 public:
  void OnStepStart() override { NextTutorialStep(); }
  void OnStepExit() override { TriggerTutorialAnalyticsEvent("pick_strain_for_upgrade"); }
};

// The player answers whether he wants reminders.
class TutorialStep15 final : public TutorialStepController {
 public:
  void Step() override;
};

}  // namespace Tovra
