/*
 * Brings chance into decorations and characters: rests between clips, variants of an idle state,
 * and sprites that are drawn, shifted and flipped at random; bones are shown or hidden by the
 * current clip. The timers count down by frame time and are set again when they fire.
 * FixedSpaceRandomSprites drives the RandomizeSprite components below it, giving each a new start
 * position before it randomizes.
 */
#include "game/UI/Components/Pictures/Variety.h"

#include "engine/Clips/Animator.h"
#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/UI/Components/Arrangement/TransformFixedSpacing.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<RandomTimeAnimationStart, RandomTriggerBehaviour, BoneVisToggleOnAnim,
                             RandomizeSprite, FixedSpaceRandomSprites>
    RegisteredRandomTimeAnimationStart;

void RandomTimeAnimationStart::Enabled() {
  if (!Anim) Anim = FindOn<ClipPlayer>(Object());
  _wait = Random::Range(MinDelay, MaxDelay);
}

void RandomTimeAnimationStart::Step() {
  _wait -= Clock::Current().FrameSeconds();
  if (_wait > 0 || !Anim) return;
  Anim->Play(ClipName);
  // The clip's length is part of the wait, so the rest begins when the clip ends: a clip of 1.2
  // seconds and a draw of 0.8 put the next start 2 seconds later.
  _wait = Anim->Length(ClipName) + Random::Range(MinDelay, MaxDelay);
}

void RandomTimeAnimationStart::Fields(FieldList& f) {
  f("anim", Anim, FieldOption::MayBeAbsent);
  f("clipName", ClipName);
  f("minDelay", MinDelay);
  f("maxDelay", MaxDelay);
}

void RandomTriggerBehaviour::WeightedValue::Fields(FieldList& f) {
  f("value", Value);
  f("weight", Weight);
}

void RandomTriggerBehaviour::Created() {
  const Ref<Animator> animator = FindOn<Animator>(Object());
  _timer = _interval;
  // Entering any state starts the interval over, and only time spent in _state counts down.
  // ForceBreak empties the timer, so the next update of _state fires.
  animator->OnStateEntered.Subscribe(*this, [this](std::string_view) { _timer = _interval; });
  animator->OnStateUpdated.Subscribe(*this, [this, animator](std::string_view state) {
    if (state != _state) return;
    _timer -= Clock::Current().FrameSeconds();
    if (_timer > 0) return;
    _timer = _interval;
    // The variant is set before the trigger, so that it is in place when the animator acts on the
    // trigger.
    animator->SetFloat(_blendValueName, DrawValue());
    animator->SetTrigger(_triggerName);
  });
}

void RandomTriggerBehaviour::Fields(FieldList& f) {
  f("state", _state);
  f("triggerName", _triggerName);
  f("blendValueName", _blendValueName);
  f("interval", _interval);
  f("blendValues", _blendValues);
}

float RandomTriggerBehaviour::DrawValue() const {
  return Quelmar::QuelmarListExtensions::WeightedRandom(_blendValues, &WeightedValue::Weight).Value;
}

void BoneVisToggleOnAnim::Started() { _animator = FindOn<Animator>(Object()); }

void BoneVisToggleOnAnim::Step() {
  const std::string_view clip = _animator ? _animator->CurrentClipName() : std::string_view();
  // Without an animator or a current clip the bones stay as they were.
  if (clip.empty()) return;
  const bool shows = std::ranges::find(ClipsToShowBone, clip) != ClipsToShowBone.end();
  for (const Ref<SceneObject>& bone : Bones) {
    if (bone) bone->SetActive(shows);
  }
}

void BoneVisToggleOnAnim::Fields(FieldList& f) {
  f("clipsToShowBone", ClipsToShowBone);
  f("bones", Bones);
}

void RandomizeSprite::SetStartPosition() {
  _startPosition = transform().Position();
  _knowsStart = true;
}

void RandomizeSprite::Randomize() {
  if (!_knowsStart) SetStartPosition();
  if (const auto renderer = FindOn<SpriteRenderer>(Object())) {
    const int count = static_cast<int>(SpritePool.size());
    renderer->SetSprite(count > 0 ? SpritePool[Random::Range(0, count)] : nullptr);
  }
  const auto [x, y] = RandomizePosition;
  // The shift is measured from the stored start and not from the present position, so repeated
  // calls do not wander off: a start at X 10 with a range of 3 stays between 7 and 13.
  transform().SetPosition(_startPosition + Vector2{Random::Range(-x, x), Random::Range(-y, y)});
  if (RandomizeFlipX) transform().SetMirrored(Random::Value() >= 0.5);
  if (RandomizeFlipY && Random::Value() >= 0.5) transform().SetScale(transform().Scale() * Vector2{1, -1});
}

void RandomizeSprite::Fields(FieldList& f) {
  f("spritePool", SpritePool);
  f("randomizePosition", RandomizePosition);
  f("randomizeFlipX", RandomizeFlipX);
  f("randomizeFlipY", RandomizeFlipY);
}

void FixedSpaceRandomSprites::Refresh() {
  // Spacing comes first, since the X found after it becomes the new start of each sprite. Y
  // returns to 0, or the shifts of earlier refreshes would add up.
  if (const auto spacing = FindOn<TransformFixedSpacing>(Object())) spacing->Refresh();
  for (const Ref<RandomizeSprite>& sprite : FindAllBelow<RandomizeSprite>(Object())) {
    sprite->transform().SetPosition({sprite->transform().Position().X, 0});
    sprite->SetStartPosition();
    sprite->Randomize();
  }
}

void FixedSpaceRandomSprites::Enabled() {
  if (RefreshOnEnable) Refresh();
}

void FixedSpaceRandomSprites::Step() {
  // The flag is cleared as it is read, so one request gives one refresh.
  if (std::exchange(RefreshNow, false)) Refresh();
}

void FixedSpaceRandomSprites::Fields(FieldList& f) {
  f("refreshOnEnable", RefreshOnEnable);
  f("refreshNow", RefreshNow);
}

}  // namespace Tovra
