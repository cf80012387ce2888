#pragma once

#include <vector>

#include "engine/Math/Ease.h"
#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

// Small movements that go on for as long as their object shows.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Turns its object counter-clockwise.
class ConstantRotator final : public Engine::Component {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  // In degrees a second.
  float Speed = 0;
};

// Turns its object clockwise.
class RotateRect final : public Engine::Component {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  // In degrees a sixtieth of a second.
  float Speed = 0;
};

// Moves an arrow to and fro.
class ArrowBounceTween final : public Engine::Component {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  float Duration = 0.4f;
  Engine::Ease ease = Engine::Ease::OutSine;
  float StartX = -5;
  float EndX = 5;

 private:
  // One way counts as 1.
  float _progress = 0;
};

// Sweeps a shine over a button now and then.
class ButtonShineAnimation final : public Engine::Component {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> Shine;
  float StartX = 150;
  float EndX = -150;
  float Duration = 1;
  float LoopDelay = 2;

 private:
  float _seconds = 0;
};

// Scrolls the tiled image of its object.
class MovingAnimatedBackground final : public Engine::Component {
 public:
  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  // In tiles a second.
  Engine::Vector2 _speed;
  Engine::Ref<Engine::Image> _image;
};

// Shows its objects in turn.
class FrameAnimation final : public Engine::Component {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  std::vector<Engine::Ref<Engine::SceneObject>> Frames;
  // In seconds a frame.
  float Speed = 0.03f;

 private:
  std::size_t _frameIndex = 0;
  float _seconds = 0;
};

}  // namespace Tovra
