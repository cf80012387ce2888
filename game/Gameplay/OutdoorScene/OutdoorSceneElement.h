#pragma once

#include <string>

#include "game/Core/BaseComponent.h"
#include "game/Gameplay/UnwatchedPace.h"

namespace Tovra {

// What an emitter makes.
class OutdoorSceneElement : public BaseComponent {
 public:
  bool IsOutOfBounds() const;

  // Right after it is made and shown.
  virtual void OnEmitted() {}
  // Moves it as far as it would come in that time.
  virtual void MoveByTime(float /*seconds*/) {}
};

// One that drifts sideways.
class MovingOutdoorElement : public OutdoorSceneElement {
 public:
  void OnEmitted() override;
  void MoveByTime(float seconds) override;

  void Created() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  // Below 0 it moves left.
  float Speed = 0;
  float SpeedVariance = 0;
  // It is only hidden, for its emitter to use again.
  bool DestroyWhenOutOfBounds = true;

 private:
  float _variation = 0;
  Engine::Ref<Engine::Drawable> _picture;
  UnwatchedPace _pace;
  bool _isNearView = true;
};

// One that takes its art from a template that is named.
class DynamicOutdoorElement final : public MovingOutdoorElement {
 public:
  void OnEmitted() override;

  void Fields(Engine::FieldList& f);

  // Of a layout, or of a template that the asset manager finds.
  std::string PrefabName;

 private:
  bool _isDressed = false;
};

}  // namespace Tovra
