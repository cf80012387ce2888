#pragma once

#include "game/UI/Tutorial/TutorialStepController.h"

// The steps that wait until the player has opened a room of the first location.
namespace Tovra {

class TutorialStepOpenRoom : public TutorialStepController {
 public:
  void Step() override;

 private:
  virtual bool IsOpen() const = 0;
};

class TutorialStepOpenGrowRoom final : public TutorialStepOpenRoom {
 public:
  void OnStepExit() override { TriggerTutorialAnalyticsEvent("open_grow_room"); }

 private:
  bool IsOpen() const override;
};

class TutorialStepOpenBottlingRoom final : public TutorialStepOpenRoom {
 public:
  void OnStepExit() override { TriggerTutorialAnalyticsEvent("open_bottling_room"); }

 private:
  bool IsOpen() const override;
};

class TutorialStepOpenDispensary final : public TutorialStepOpenRoom {
 public:
  void OnStepExit() override { TriggerTutorialAnalyticsEvent("open_dispensary"); }

 private:
  bool IsOpen() const override;
};

}  // namespace Tovra
