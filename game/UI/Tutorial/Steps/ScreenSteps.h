#pragma once

#include "game/UI/Tutorial/TutorialStepController.h"

// The steps that lead the player to screens. Each passes where its screen does not exist.
namespace Tovra {

class TransformFollowTarget;

// One that points at the button of a screen, once the player has come far enough, and ends as that opens.
class TutorialStepToScreen : public TutorialStepController {
 public:
  // Nothing is reported of one that was passed.
  void OnStepExit() override;

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> StepActiveRoot;
  Engine::Ref<TransformFollowTarget> ButtonFollow;
  std::string Screen;
  // A tutorial trigger, or none.
  std::string Trigger;
  std::string EventId;

 protected:
  bool HasBegun() const { return _hasBegun; }

 private:
  virtual Engine::Ref<Engine::SceneObject> FindButton() const = 0;
  virtual bool HasEnded() const;
  // Until then the player is left to his business.
  virtual bool IsWorthwhile() const { return true; }
  virtual void Begin() {}

  bool _hasBegun = false;
};

class TutorialStepFreeCrate final : public TutorialStepToScreen {
 public:
  // The HUD keeps its ways to the store hidden until then.
  bool ShowStoreHUD() const { return HasBegun(); }

 private:
  Engine::Ref<Engine::SceneObject> FindButton() const override;
  void Begin() override;
};

class TutorialStepStrainCollection final : public TutorialStepToScreen {
  Engine::Ref<Engine::SceneObject> FindButton() const override;
};

// A strain whose cards suffice gets its next level. It passes while there is none.
class TutorialStep14 final : public TutorialStepController {
 public:
  void OnStepExit() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> Speech;
  Engine::Ref<TransformFollowTarget> FollowUpgrade;

 private:
  // From the HUD by way of the album to its details.
  static Engine::Ref<Engine::SceneObject> WayToUpgrade(const StrainState& strain);
  void Point(const Engine::Ref<Engine::SceneObject>& target);

  // In all. Whoever browses on there is led to the details.
  double _secondsAtAlbum = 0;
};

// It comes as soon as there is something to double, and any screen ends it.
class TutorialStepAdViewComputer final : public TutorialStepToScreen {
 public:
  void OnStepStart() override;

 private:
  Engine::Ref<Engine::SceneObject> FindButton() const override;
  bool HasEnded() const override;
  bool IsWorthwhile() const override;
  void Begin() override { SetCameraPosition = true; }
};

// The free crate is opened in the store.
class TutorialStep11 final : public TutorialStepController {
 public:
  void OnStepStart() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  // Shown until the crate opens.
  Engine::Ref<Engine::SceneObject> HostRoot;
  Engine::Ref<TransformFollowTarget> FollowCrate;
  // What Grandma says there, and to whoever has left again.
  Engine::Ref<Engine::SceneObject> StoreSpeech, FloorSpeech;

 private:
  // Whoever strolls on through the store is led back to the crate.
  void LeadBack();

  double _secondsAstray = 0;
};

}  // namespace Tovra
