#pragma once

#include <string>
#include <vector>

#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"

// What keeps decorations and characters from looking alike and from moving in step.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Plays a clip again and again, with a random rest before each time.
class RandomTimeAnimationStart final : public Engine::Component {
 public:
  void Enabled() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  // Without one, that of its own object.
  Engine::Ref<Engine::ClipPlayer> Anim;
  std::string ClipName;
  float MinDelay = 0.5f;
  float MaxDelay = 2;

 private:
  float _wait = 0;
};

// Now and then breaks one state of its object's animator with one of several variants.
class RandomTriggerBehaviour final : public Engine::Component {
 public:
  struct WeightedValue {
    void Fields(Engine::FieldList& f);

    float Value = 0;
    float Weight = 0;
  };

  void ForceBreak() { _timer = 0; }

  void Created() override;
  void Fields(Engine::FieldList& f);

 private:
  float DrawValue() const;

  std::string _state = "Idle";
  std::string _triggerName = "BreakIdle";
  std::string _blendValueName = "BlendValue";
  float _interval = 10;
  std::vector<WeightedValue> _blendValues;
  float _timer = 0;
};

// Shows some parts only while the animator of its object plays certain clips.
class BoneVisToggleOnAnim final : public Engine::Component {
 public:
  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  std::vector<std::string> ClipsToShowBone;
  std::vector<Engine::Ref<Engine::SceneObject>> Bones;

 private:
  Engine::Ref<Engine::Animator> _animator;
};

// Gives the sprite renderer of its object one of several sprites, shifted and flipped at random.
class RandomizeSprite final : public Engine::Component {
 public:
  void SetStartPosition();
  void Randomize();

  void Started() override { Randomize(); }
  void Fields(Engine::FieldList& f);

  std::vector<const Engine::Sprite*> SpritePool;
  // To either side.
  Engine::Vector2 RandomizePosition;
  bool RandomizeFlipX = true;
  bool RandomizeFlipY = true;

 private:
  Engine::Vector2 _startPosition;
  bool _knowsStart = false;
};

// Lines up random sprites by the fixed spacing of its object.
class FixedSpaceRandomSprites final : public Engine::Component {
 public:
  void Refresh();

  void Enabled() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  bool RefreshOnEnable = false;
  // Asks for a refresh in the next step.
  bool RefreshNow = false;
};

}  // namespace Tovra
