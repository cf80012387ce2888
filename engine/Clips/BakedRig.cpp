/*
 * Samples a rig's clips into tables of poses, so that a pose can be looked up by index instead of
 * being animated. Of shares one table per kind, and PoseAt bakes a clip when it is first asked
 * for. Poses lie one after another, each with _partCount parts in the order that RenderersOf
 * gives.
 */
#include "engine/Clips/BakedRig.h"

#include <map>

#include "engine/Clips/Clip.h"
#include "engine/Clips/Pose.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Search.h"

namespace Engine {
namespace {

constexpr float PosesPerSecond = 60;

bool IsShown(const SceneObject& object, const SceneObject& rig) {
  // The rig's own active flag is ignored. The object must be the rig or lie below it, or the climb
  // runs past the root.
  return &object == &rig || (object.IsActive() && IsShown(*object.Parent(), rig));
}

}  // namespace

std::shared_ptr<BakedRig> BakedRig::Of(const std::string& kind, const SceneObject& rig) {
  // Weak pointers let a table go with its last holder; the next request bakes it again.
  static std::map<std::string, std::weak_ptr<BakedRig>> kinds;
  if (const auto known = kinds[kind].lock()) return known;
  const auto baked = std::make_shared<BakedRig>();
  baked->_rig = Copy(rig);
  baked->Bake(nullptr);
  kinds[kind] = baked;
  return baked;
}

std::vector<Ref<SpriteRenderer>> BakedRig::RenderersOf(SceneObject& rig) {
  std::vector<Ref<SpriteRenderer>> renderers = FindAllBelow<SpriteRenderer>(rig, Among::All);
  // Equal sortings keep the order in which they were found, so part numbers agree between copies
  // of a rig.
  std::ranges::stable_sort(renderers, {}, [](const auto& renderer) { return renderer->sorting().Over({}); });
  return renderers;
}

std::size_t BakedRig::PoseAt(const Clip* clip, float time) {
  const auto known = std::ranges::find(_stretches, clip, &Stretch::clip);
  const auto [baked, first, count] = known == _stretches.end() ? Bake(clip) : *known;
  // Rounds to the nearest pose: second 0.1 gives 6.5, hence pose 6. Later times stay at the last
  // pose.
  return first +
         (time > 0 ? static_cast<std::size_t>(std::min(time * PosesPerSecond + 0.5f, count - 1.0f)) : 0);
}

BakedRig::Stretch BakedRig::Bake(const Clip* clip) {
  SceneObject stand("Stand");
  // A new copy for each clip keeps one clip's changes out of the next.
  SceneObject& model = Instantiate(*_rig, stand);
  const std::vector<Ref<SpriteRenderer>> renderers = RenderersOf(model);
  _partCount = renderers.size();
  std::vector<const Sprite*> own;
  for (const Ref<SpriteRenderer>& renderer : renderers) own.push_back(renderer->sprite());

  // A clip of 0.25 seconds gets 15 + 1 poses, the last at its end; no clip gets one.
  const auto count = static_cast<std::size_t>(std::ceil((clip ? clip->Length : 0) * PosesPerSecond)) + 1;
  _stretches.push_back({clip, _pivots.size(), count});
  Pose pose;
  pose.Select(clip, Pose::Others::Stay);
  for (std::size_t index = 0; index < count; index++) {
    pose.Show(stand, static_cast<float>(index) / PosesPerSecond, 1);
    Rect& pivots = _pivots.emplace_back();
    for (std::size_t part = 0; part < _partCount; part++) {
      const SpriteRenderer& renderer = *renderers[part];
      const Vector2 pivot = renderer.transform().WorldPosition();
      pivots = pivots.Union({pivot, pivot});
      _parts.push_back({renderer.transform().World(),
                        IsShown(renderer.Object(), model) ? renderer.color().Bytes() : ColorBytes{},
                        renderer.sprite() == own[part] ? nullptr : renderer.sprite()});
    }
  }
  return _stretches.back();
}

}  // namespace Engine
