#pragma once

#include <string_view>

#include "engine/Clips/Clip.h"
#include "engine/Core/Ref.h"

namespace Engine {

// One property of one object, as the clips of one player drive it.
class Channel {
 public:
  // The track lends its path and must outlive the channel.
  explicit Channel(const ClipTrack& track) : _path(track.Path), _property(track.Property) {}

  bool Serves(const ClipTrack& track) const { return track.Property == _property && track.Path == _path; }
  // Whether there is such an object with such a property. It searches only while it has none.
  bool Resolve(SceneObject& root);

  // Both may run game code. Below a weight of 1 the value is mixed with the one at the start of the fade.
  void Show(const ClipTrack& track, float time, float weight);
  void ShowRest(float weight);

  // What it shows now becomes the start of a fade.
  void BeginFade() { _fadeStart = _written; }
  // From Show until it is back at rest.
  bool IsDriven() const { return _isDriven; }

 private:
  enum class Holder { Transform, FadeGroup, Drawable, Image, SpriteRenderer };

  struct Value {
    float Number = 0;
    const Sprite* sprite = nullptr;

    friend bool operator==(const Value&, const Value&) = default;
  };

  template <class T>
  bool Take(Holder holder);
  template <class T>
  T& As() const;
  bool FindHolder();
  void NoticeOutsideChange();
  void Blend(Value value, float weight);
  Value Read() const;
  void Write(Value value) const;

  std::string_view _path;
  ClipProperty _property;
  Holder _holder = Holder::Transform;
  bool _isDriven = false;
  Ref<SceneObject> _object;
  Ref<Component> _component;
  // What the layout or the game gave it last.
  Value _rest;
  Value _written;
  Value _fadeStart;
};

}  // namespace Engine
