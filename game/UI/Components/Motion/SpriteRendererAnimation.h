#pragma once

#include <vector>

#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Leafs through sprites on the sprite renderer of its object. When it repeats it leaves out the last one.
class SpriteRendererAnimation final : public Engine::Component {
 public:
  void Play();
  void Pause() { _isPaused = true; }
  void Resume() { _isPaused = false; }
  void Reset() { _index = 0; }

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  std::vector<const Engine::Sprite*> Frames;
  int Framerate = 20;
  bool PlayOnStart = true;
  bool Repeat = true;
  bool IgnoreTimeScale = true;
  bool HideWhenFinished = true;

 private:
  double Now() const;

  Engine::Ref<Engine::SpriteRenderer> _renderer;
  int _index = 0;
  double _dueAt = 0;
  bool _isPaused = false;
  bool _wasPlayed = false;
};

}  // namespace Tovra
