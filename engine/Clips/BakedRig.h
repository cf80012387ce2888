#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"
#include "engine/Math/Color.h"
#include "engine/Math/Matrix.h"
#include "engine/Scene/SceneObject.h"

namespace Engine {

// Where each sprite of a rig stands at every sixtieth of a second of a clip.
class BakedRig {
 public:
  struct Part {
    // In the plane of the playing object.
    Matrix Placement;
    // Transparent while it is hidden.
    ColorBytes Tint;
    // Only where a clip has replaced the part's own.
    const Sprite* sprite = nullptr;
  };

  // Made for the first of its kind, and kept for as long as anybody holds it.
  static std::shared_ptr<BakedRig> Of(const std::string& kind, const SceneObject& rig);
  // In the order of drawing, which is that of a pose's parts.
  static std::vector<Ref<SpriteRenderer>> RenderersOf(SceneObject& rig);

  // A clip is baked when it is first asked for. Without one the rig is at rest.
  std::size_t PoseAt(const Clip* clip, float time);
  // Around the pivots of that pose's parts.
  const Rect& PivotsOf(std::size_t pose) const { return _pivots[pose]; }
  std::span<const Part> PartsOf(std::size_t pose) const { return {&_parts[pose * _partCount], _partCount}; }

 private:
  struct Stretch {
    const Clip* clip = nullptr;
    std::size_t First = 0;
    std::size_t Count = 0;
  };

  Stretch Bake(const Clip* clip);

  std::unique_ptr<SceneObject> _rig;
  std::vector<Stretch> _stretches;
  std::vector<Part> _parts;
  std::vector<Rect> _pivots;
  std::size_t _partCount = 0;
};

}  // namespace Engine
