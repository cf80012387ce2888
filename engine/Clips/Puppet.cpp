/*
 * Draws a figure with at most one quad per part, placed by baked poses that are only looked up
 * here. Created ties the parts to the rig's renderers and the baked kind, index by index. Each
 * Draw takes the sprites anew if the library's edition has changed, asks the driver which clip and
 * time to show, and then walks the parts. A change of clip blends the old pose into the new one
 * over _crossFade seconds.
 */
#include "engine/Clips/Puppet.h"

#include "engine/Clips/BakedRig.h"
#include "engine/Clips/ClipDriver.h"
#include "engine/Core/Clock.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Math/Movement.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Engine {
namespace {

const ComponentRegistration<Puppet> RegisteredPuppet;

// By which a clip is trusted to enlarge a part.
constexpr float MostStretch = 1.5f;

Quad QuadOf(const Sprite& sprite, ColorBytes tint) {
  return MakeQuad(sprite.AreaAroundPivot().PartAt(sprite.Visible), sprite.Coordinates, {tint});
}

Matrix Mixed(const Matrix& from, const Matrix& to, float share) {
  return {Between(from.Right, to.Right, share), Between(from.Up, to.Up, share),
          Between(from.Origin, to.Origin, share)};
}

}  // namespace

void Puppet::Created() {
  _driver = FindOn<ClipDriver>(Object());
  _baked = BakedRig::Of(_kind, *_rig);
  _renderers = BakedRig::RenderersOf(*_rig);
  // Draw pairs parts and poses by index, so the counts must agree. After this throw _parts stays
  // empty and Draw does nothing.
  if (_renderers.size() != _baked->PartsOf(0).size()) throw std::runtime_error("its rig is of another kind");
  _parts.resize(_renderers.size());
}

void Puppet::Draw(DrawList& list) {
  if (_parts.empty()) return;
  if (_edition != SpriteLibrary::Edition()) Dress();
  FollowDriver();

  // A copy, because SetPlacement below replaces the list's own for each part.
  const Matrix placement = list.Placement();
  const std::span<const BakedRig::Part> pose = _baked->PartsOf(_pose);
  const std::span<const BakedRig::Part> before = _baked->PartsOf(_fadePose);
  const Rect reach = _baked->PivotsOf(_pose).Inset({-_radius, -_radius, -_radius, -_radius});
  // In a fade the parts lie between two poses while the reach covers the new one alone, so the
  // figure is not judged as a whole.
  const Visibility visibility = _fadeLeft > 0 ? Visibility::Partial : list.VisibilityOf(reach);
  if (visibility == Visibility::None) return;
  const bool isWhole = visibility == Visibility::Whole;
  Quad borrowed;
  for (std::size_t index = 0; index < _parts.size(); index++) {
    const auto& [place, tint, sprite] = pose[index];
    Part& part = _parts[index];
    // A part without a page stays away even if the pose lends it a sprite.
    if (tint.A == 0 || !part.Page) continue;
    if (sprite) borrowed = QuadOf(*sprite, tint);
    if (part.quad[0].paint.Tint != tint) {
      for (Vertex& vertex : part.quad) vertex.paint.Tint = tint;
    }
    const Material material{sprite ? sprite->Page : part.Page};
    const std::span<const Quad> quad(sprite ? &borrowed : &part.quad, 1);
    // The share is that of the old pose: with a _crossFade of 0.2 and 0.05 left it is a quarter.
    const Matrix placed =
        placement * (_fadeLeft > 0 ? Mixed(place, before[index].Placement, _fadeLeft / _crossFade) : place);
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
  _radius = 0;
  for (std::size_t index = 0; index < _parts.size(); index++) {
    const Sprite* sprite = _renderers[index]->IsEnabled() ? _renderers[index]->sprite() : nullptr;
    _parts[index] = sprite ? Part{QuadOf(*sprite, {}), sprite->Page} : Part{};
    // A corner 2 away from its pivot, on a part with scale 0.5 in pose 0, counts as 1.5 * 0.5 * 2
    // = 1.5.
    const float scale = MostStretch * _baked->PartsOf(0)[index].Placement.Right.Length();
    for (const Vertex& corner : _parts[index].quad)
      _radius = std::max(_radius, scale * corner.Position.Length());
  }
}

void Puppet::FollowDriver() {
  const Clock& clock = Clock::Current();
  if (_lastFrame == clock.Frame() && _clip == _driver->CurrentClip() && _time == _driver->Time()) return;
  // No fade starts from a pose that was not just seen.
  const bool wasSeen = std::exchange(_lastFrame, clock.Frame()) == clock.Frame() - 1;
  _fadeLeft = wasSeen ? _fadeLeft - clock.FrameSeconds() : 0;
  if (_clip != _driver->CurrentClip() && wasSeen) {
    // Here _pose still holds what was shown last, so it must be saved before PoseAt replaces it.
    _fadePose = _pose;
    _fadeLeft = _crossFade;
  }
  _clip = _driver->CurrentClip();
  _time = _driver->Time();
  _pose = _baked->PoseAt(_clip, _time);
}

}  // namespace Engine
