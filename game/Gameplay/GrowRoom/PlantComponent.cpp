/*
 * Dresses a plant from its strain and runs its shake, drop and sway. Each request sets a timer and
 * enables the component; Step counts the timers down, starts the clips and disables the component
 * once no timer is left. The shake is computed here as a scale, while drop and sway are clips.
 */
#include "game/Gameplay/GrowRoom/PlantComponent.h"

#include <cmath>
#include <numbers>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Clips/Puppet.h"
#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PlantComponent> RegisteredPlantComponent;

namespace {

constexpr std::string_view SwayClip = "PlantSway";
constexpr std::string_view DropInClip = "Plant DropIn";
constexpr float ShakeSeconds = 0.15f;
constexpr float ShakeStrength = 0.25f;
constexpr float LongestSwayWait = 0.5f;

// True once, when the wait is over.
bool HasWaited(std::optional<float>& wait, float seconds) {
  if (!wait || (*wait -= seconds) > 0) return false;
  wait.reset();
  return true;
}

// A missing sprite leaves the part as it was.
void Show(SpriteRenderer& part, const Sprite* sprite) {
  if (sprite) part.SetSprite(sprite);
}

}  // namespace

void PlantComponent::Refresh() {
  if (!strainSetting) return;
  Show(*_plant, AssetManager::FindSprite("Leaves-" + std::string(EnumName(strainSetting->PlantType))));
  Show(*_pot, strainSetting->PotSprite());
  Show(*_bud, AssetManager::FindSprite(strainSetting->PrefabName));
  if (_puppet) _puppet->Refresh();
}

void PlantComponent::Shake(bool ignoreIfTweening) {
  if (!ignoreIfTweening || _shakeLeft <= 0) _shakeLeft = ShakeSeconds;
  SetEnabled(true);
}

void PlantComponent::Sway() {
  // A sway that is playing goes on undisturbed, so callers may ask again at any time.
  if (!_clips->IsPlaying(SwayClip)) _swayWait = Random::Range(0.0f, LongestSwayWait);
  SetEnabled(true);
}

void PlantComponent::StopSway() {
  _swayWait.reset();
  // Goes back to the first pose, but only from a sway, so that a drop under way is not disturbed.
  if (_clips->IsPlaying(SwayClip)) _clips->Sample(0, SwayClip);
}

void PlantComponent::DropIn(float delay) {
  // Shows the drop's first pose at once, before the delay starts.
  _clips->Sample(0, DropInClip);
  _dropWait = delay;
  SetEnabled(true);
}

void PlantComponent::Step() {
  // Most plants stand still most of the time.
  if (_shakeLeft <= 0 && !_dropWait && !_swayWait) return SetEnabled(false);
  const float seconds = Clock::Current().FrameSeconds();
  if (_shakeLeft > 0) StepShake(seconds);
  if (HasWaited(_dropWait, seconds)) _clips->Play(DropInClip);
  // One player serves both clips, so the sway lets the plant land first.
  if (!_dropWait && !_clips->IsPlaying() && HasWaited(_swayWait, seconds)) _clips->Play(SwayClip);
}

void PlantComponent::Fields(FieldList& f) {
  f("plant", _plant);
  f("pot", _pot);
  f("bud", _bud);
  f("puppet", _puppet, FieldOption::MayBeAbsent);
  f("animation", _clips);
  f("defaultScale", DefaultScale);
}

// Not a tween, which would allocate for every trim.
void PlantComponent::StepShake(float seconds) {
  _shakeLeft = std::max(_shakeLeft - seconds, 0.0f);
  // Falls from 1 to 0 and damps one and a half swings. Halfway, 0.25 * 0.5 * sin(1.5 pi) = -0.125,
  // so the scale is 0.875 by 1.125. At the end the squash is 0 and DefaultScale is back exactly.
  const float left = _shakeLeft / ShakeSeconds;
  const float squash = ShakeStrength * left * std::sin(left * 3 * std::numbers::pi_v<float>);
  transform().SetScale(DefaultScale * Vector2{1 + squash, 1 - squash});
}

}  // namespace Tovra
