#include "engine/Clips/Puppet.h"

#include "engine/Clips/Animator.h"
#include "engine/Clips/BakedRig.h"
#include "engine/Core/Clock.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Engine {
namespace {

const ComponentRegistration<Puppet> Registered;

Quad QuadOf(const Sprite& sprite, ColorBytes tint) {
  return MakeQuad(sprite.AreaAroundPivot().PartAt(sprite.Visible), sprite.Coordinates, {tint});
}

Matrix Between(const Matrix& from, const Matrix& to, float share) {
  const auto mixed = [share](Vector2 a, Vector2 b) { return a + (b - a) * share; };
  return {mixed(from.Right, to.Right), mixed(from.Up, to.Up), mixed(from.Origin, to.Origin)};
}

}  // namespace

void Puppet::Created() {
  _animator = FindOn<Animator>(Object());
  _baked = BakedRig::Of(_kind, *_animator, *_rig);
  _renderers = BakedRig::RenderersOf(*_rig);
  if (_renderers.size() != _baked->PartsOf(0).size()) throw std::runtime_error("its rig is of another kind");
  _parts.resize(_renderers.size());
}

void Puppet::Draw(DrawList& list) {
  if (_parts.empty()) return;
  if (_edition != SpriteLibrary::Edition()) Dress();
  FollowAnimator();

  const Matrix placement = list.Placement();
  const std::span<const BakedRig::Part> pose = _baked->PartsOf(_pose);
  const std::span<const BakedRig::Part> before = _baked->PartsOf(_fadePose);
  const bool isWhole = list.ShowsWhole(_reach);
  Quad borrowed;
  for (std::size_t index = 0; index < _parts.size(); index++) {
    const auto& [place, tint, sprite] = pose[index];
    Part& part = _parts[index];
    if (tint.A == 0 || !part.Page) continue;
    if (sprite) borrowed = QuadOf(*sprite, tint);
    if (part.quad[0].paint.Tint != tint) {
      for (Vertex& vertex : part.quad) vertex.paint.Tint = tint;
    }
    const Material material{sprite ? sprite->Page : part.Page};
    const std::span<const Quad> quad(sprite ? &borrowed : &part.quad, 1);
    const Matrix placed =
        placement * (_fadeLeft > 0 ? Between(place, before[index].Placement, _fadeLeft / _crossFade) : place);
    if (isWhole) {
      list.AddShown(material, quad, placed);
    } else {
      list.SetPlacement(placed);
      list.Add(material, quad);
    }
  }
}

void Puppet::Fields(FieldList& f) {
  Drawable::Fields(f);
  f("kind", _kind);
  f("rig", _rig);
  f("crossFade", _crossFade);
}

void Puppet::Dress() {
  _edition = SpriteLibrary::Edition();
  _reach = {};
  for (std::size_t index = 0; index < _parts.size(); index++) {
    const Sprite* sprite = _renderers[index]->IsEnabled() ? _renderers[index]->sprite() : nullptr;
    _parts[index] = sprite ? Part{QuadOf(*sprite, {}), sprite->Page} : Part{};
    if (sprite) _reach = _reach.Union(_baked->ReachOf(index, sprite->AreaAroundPivot()));
  }
}

void Puppet::FollowAnimator() {
  const Clock& clock = Clock::Current();
  if (_lastFrame == clock.Frame() && _clip == _animator->CurrentClip() && _time == _animator->Time()) return;
  // No fade starts from a pose that was not just seen.
  const bool wasSeen = std::exchange(_lastFrame, clock.Frame()) == clock.Frame() - 1;
  _fadeLeft = wasSeen ? _fadeLeft - clock.FrameSeconds() : 0;
  if (_clip != _animator->CurrentClip() && wasSeen) {
    _fadePose = _pose;
    _fadeLeft = _crossFade;
  }
  _clip = _animator->CurrentClip();
  _time = _animator->Time();
  _pose = _baked->PoseAt(_clip, _time);
}

}  // namespace Engine
