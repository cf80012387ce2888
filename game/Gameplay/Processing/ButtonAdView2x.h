#pragma once

#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"

namespace Tovra {

// The monitor on the desk of the processing room. It shows how long the profit boost still runs, and leads to
// more of it.
class ButtonAdView2x final : public FloorControl {
 public:
  void Refresh() override;
  void ButtonPressed();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  // Its room is open, too.
  bool IsUnlocked() const;
  static bool IsOffered();
  static double SecondsLeft();

  const Engine::Sprite* _screenReady = nullptr;
  const Engine::Sprite* _screenBoosted = nullptr;
  Engine::Ref<Engine::Image> _adImage, _progressFill;
  Engine::Ref<Engine::SceneObject> _badge, _progressRoot;
  Engine::Ref<Engine::Label> _timeLabel;
};

}  // namespace Tovra
