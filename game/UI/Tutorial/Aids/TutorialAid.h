#pragma once

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class FadeGroup;
}

namespace Tovra {

// Something that helps the player for a while: it fades in and out, and goes when he travels. Its own object
// stays active.
class TutorialAid : public BaseComponent {
 public:
  // Until it begins to fade out.
  bool IsShowing() const { return _isShowing; }

  void Hide(bool instant = false);

  void Started() override;
  void Fields(Engine::FieldList& f);

  float fadeDuration = 0.5f;

 protected:
  struct Terms {
    // In seconds; it stays unless that is above 0.
    float HideAfter = -1;
    bool HidesForPopups = true;
    // The player cannot drag the camera away from it.
    bool HoldsCamera = false;
    // No other tutorial begins meanwhile.
    bool TakesLock = true;
  };

  void Appear(const Terms& terms);

 private:
  virtual void OnHide() {}

  Engine::Ref<Engine::FadeGroup> _root;
  // Replaced with each showing, so that an old one never ends a new one.
  Engine::RoutineHandle _hiding;
  bool _isShowing = false;
  bool _hidesForPopups = true;
};

}  // namespace Tovra
