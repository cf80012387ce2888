#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"
#include "engine/Math/Color.h"
#include "engine/Math/Matrix.h"

namespace Engine {

// Where each sprite of a rig stands at every sixtieth of a second of its animator's clips.
class BakedRig {
 public:
  struct Part {
    // In the plane of the animator's object.
    Matrix Placement;
    // Transparent while it is hidden.
    ColorBytes Tint;
    // Only where a clip has replaced the part's own.
    const Sprite* sprite = nullptr;
  };

  // Made for the first of its kind, and kept for as long as anybody holds it.
  static std::shared_ptr<const BakedRig> Of(const std::string& kind, const Animator& animator, const SceneObject& rig);
  // In the order of drawing, which is that of a pose's parts.
  static std::vector<Ref<SpriteRenderer>> RenderersOf(SceneObject& rig);

  // All that the area of that part ever covers, and somewhat more.
  Rect ReachOf(std::size_t part, const Rect& area) const;
  // The rest pose for any other clip.
  std::size_t PoseAt(const Clip* clip, float time) const;
  std::span<const Part> PartsOf(std::size_t pose) const { return {&_parts[pose * _partCount], _partCount}; }

 private:
  struct Stretch {
    const Clip* clip = nullptr;
    std::size_t First = 0;
    std::size_t Count = 0;
  };

  void Bake(const Clip* clip, const SceneObject& rig);

  std::vector<Stretch> _stretches;
  std::vector<Part> _parts;
  // Of each part: where its pivot goes.
  std::vector<Rect> _ways;
  std::size_t _partCount = 0;
};

}  // namespace Engine
