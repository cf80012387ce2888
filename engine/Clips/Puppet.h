#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Drawing/Drawable.h"

namespace Engine {

class BakedRig;

// Draws a rig of sprites as the animator or clip player on its object would pose it, from poses that all
// puppets of one kind share. The rig itself stays hidden and only lends its sprites, so a figure in a crowd
// costs little more than its quads. Nothing can be put into such a figure's hands.
class Puppet final : public Drawable {
 public:
  // After the rig has been given other sprites.
  void Refresh() { _edition = 0; }

  void Created() override;
  void Draw(DrawList& list) override;
  void Fields(FieldList& f);

 private:
  struct Part {
    Quad quad;
    // None for a part that is not worn.
    Texture* Page = nullptr;
  };

  void Dress();
  void FollowDriver();

  // Rigs of one kind have the same parts in the same rest pose.
  std::string _kind;
  Ref<SceneObject> _rig;
  float _crossFade = 0;

  Ref<ClipDriver> _driver;
  std::shared_ptr<BakedRig> _baked;
  std::vector<Ref<SpriteRenderer>> _renderers;
  std::vector<Part> _parts;
  // No part reaches further from its pivot.
  float _radius = 0;
  int _edition = 0;
  const Clip* _clip = nullptr;
  float _time = 0;
  // Among the baked ones: the pose that shows, and the one that a fade began with.
  std::size_t _pose = 0;
  std::size_t _fadePose = 0;
  float _fadeLeft = 0;
  std::int64_t _lastFrame = -1;
};

}  // namespace Engine
