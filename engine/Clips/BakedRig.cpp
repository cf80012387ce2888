#include "engine/Clips/BakedRig.h"

#include <map>

#include "engine/Clips/Animator.h"
#include "engine/Clips/Clip.h"
#include "engine/Clips/Clips.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Search.h"

namespace Engine {
namespace {

constexpr float PosesPerSecond = 60;

bool IsShown(const SceneObject& object, const SceneObject& rig) {
  return &object == &rig || (object.IsActive() && IsShown(*object.Parent(), rig));
}

}  // namespace

std::shared_ptr<const BakedRig> BakedRig::Of(const std::string& kind, const Animator& animator,
                                             const SceneObject& rig) {
  static std::map<std::string, std::weak_ptr<const BakedRig>> kinds;
  if (const auto known = kinds[kind].lock()) return known;
  const auto baked = std::make_shared<BakedRig>();
  baked->Bake(nullptr, rig);
  for (const AnimatorState& state : animator.States()) baked->Bake(Clips::Current().Find(state.clip), rig);
  kinds[kind] = baked;
  return baked;
}

std::vector<Ref<SpriteRenderer>> BakedRig::RenderersOf(SceneObject& rig) {
  std::vector<Ref<SpriteRenderer>> renderers = FindAllBelow<SpriteRenderer>(rig, Among::All);
  std::ranges::stable_sort(renderers, {}, [](const auto& renderer) { return renderer->sorting().Over({}); });
  return renderers;
}

Rect BakedRig::ReachOf(std::size_t part, const Rect& area) const {
  constexpr float MostStretch = 1.5f;
  const float radius = MostStretch * _parts[part].Placement.Right.Length() *
                       Vector2{std::max(-area.Min.X, area.Max.X), std::max(-area.Min.Y, area.Max.Y)}.Length();
  return _ways[part].Inset({-radius, -radius, -radius, -radius});
}

std::size_t BakedRig::PoseAt(const Clip* clip, float time) const {
  const auto stretch = std::ranges::find(_stretches, clip, &Stretch::clip);
  if (stretch == _stretches.end() || !(time >= 0)) return 0;
  return stretch->First + static_cast<std::size_t>(std::min(time * PosesPerSecond + 0.5f, stretch->Count - 1.0f));
}

void BakedRig::Bake(const Clip* clip, const SceneObject& rig) {
  if (std::ranges::count(_stretches, clip, &Stretch::clip) > 0) return;
  SceneObject stand("Stand");
  SceneObject& model = Instantiate(rig, stand);
  const std::vector<Ref<SpriteRenderer>> renderers = RenderersOf(model);
  _partCount = renderers.size();
  _ways.resize(_partCount);
  std::vector<const Sprite*> own;
  for (const Ref<SpriteRenderer>& renderer : renderers) own.push_back(renderer->sprite());

  const std::size_t first = _stretches.empty() ? 0 : _stretches.back().First + _stretches.back().Count;
  const auto count = static_cast<std::size_t>(std::ceil((clip ? clip->Length : 0) * PosesPerSecond)) + 1;
  _stretches.push_back({clip, first, count});
  Pose pose;
  pose.Select(clip, Pose::Others::Stay);
  for (std::size_t index = 0; index < count; index++) {
    pose.Show(stand, static_cast<float>(index) / PosesPerSecond, 1);
    for (std::size_t part = 0; part < _partCount; part++) {
      const SpriteRenderer& renderer = *renderers[part];
      const Vector2 pivot = renderer.transform().WorldPosition();
      _ways[part] = _ways[part].Union({pivot, pivot});
      _parts.push_back({renderer.transform().World(),
                        IsShown(renderer.Object(), model) ? renderer.color().Bytes() : ColorBytes{},
                        renderer.sprite() == own[part] ? nullptr : renderer.sprite()});
    }
  }
}

}  // namespace Engine
