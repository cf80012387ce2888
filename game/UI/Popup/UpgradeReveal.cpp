/*
 * Plays a timed reveal whose poses all follow from one clock, _time. Begin collects the parts
 * below, sorts the sounds and rewinds; each Step then moves the clock, poses the parts and plays
 * the sounds that fell due. A tap moves the clock to the end of a step, and the next Step shows
 * the result. CurrentStep reads its answer from the same clock.
 */
#include "game/UI/Popup/UpgradeReveal.h"

#include <algorithm>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/Language.h"
#include "game/UI/Components/Records/AnimatedStrainCardCountdown.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/Util/DelayStart.h"
#include "game/Util/Strings.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistration<UpgradeReveal> RegisteredUpgradeReveal;

// A sound that a jump has passed by more than this no longer fits the picture.
constexpr float LatestSoundSeconds = 0.1f;

}  // namespace

void UpgradeReveal::SoundTrigger::Fields(FieldList& f) {
  f("soundName", SoundName);
  f("time", Time);
}

// An end still belongs to its step: with ends at 1, 3 and 5 seconds, 3 is CardsDrain and 3.1 is
// StatsAppear.
AnimationSteps UpgradeReveal::CurrentStep() const {
  if (_time <= AppearEndTime) return AnimationSteps::Appear;
  if (_time <= CardsDrainEndTime) return AnimationSteps::CardsDrain;
  return _time <= StatsAppearEndTime ? AnimationSteps::StatsAppear : AnimationSteps::Finished;
}

void UpgradeReveal::Begin(std::string_view name, int newLevel, int cardsSpent) {
  // Before the other Begin, whose Pose sets the countdown's time.
  _countdown->SetCardCount(cardsSpent);
  Begin(name, Strings::Format(Language::Lookup("reveal-level", "Level {0}!"), {std::to_string(newLevel)}));
}

void UpgradeReveal::Begin(std::string_view name, std::string_view headline) {
  // Built anew, so PosedAt is -1 again and a clip's first pose is sampled even at time 0.
  _parts.clear();
  for (const Ref<DelayStart>& start : FindAllBelow<DelayStart>(Object(), Among::All)) {
    _parts.push_back({start, FindOn<ClipPlayer>(start->Object())});
  }
  // PlayDueSounds stops at the first trigger that is not due, so the order matters.
  std::ranges::stable_sort(SoundTriggers, {}, &SoundTrigger::Time);
  _nextSound = 0;
  _time = 0;
  _name->SetText(name);
  SetHeadline(headline);
  Pose();
}

void UpgradeReveal::SetHeadline(std::string_view headline) { _headline->SetText(headline); }

void UpgradeReveal::Tapped() {
  for (const float end : {AppearEndTime, CardsDrainEndTime, StatsAppearEndTime}) {
    if (_time > end) continue;
    _time = end;
    return;
  }
  FindAbove<Popup>(Object())->Hide();
}

void UpgradeReveal::Step() {
  _time += Clock::Current().SmoothFrameSeconds();
  Pose();
  PlayDueSounds();
}

void UpgradeReveal::Fields(FieldList& f) {
  f("fadeInTime", FadeInTime);
  f("appearEndTime", AppearEndTime);
  f("cardsDrainEndTime", CardsDrainEndTime);
  f("statsAppearEndTime", StatsAppearEndTime);
  f("soundTriggers", SoundTriggers);
  f("rootCanvasGroup", _fade);
  f("revealedName", _name);
  f("revealedLevel", _headline);
  f("cardCountdown", _countdown);
  f("Tapped", &UpgradeReveal::Tapped);
}

void UpgradeReveal::Pose() {
  // A FadeInTime of 0 gives full alpha at once, without a division.
  _fade->SetAlpha(_time < FadeInTime ? _time / FadeInTime : 1);
  // Negative until the cards begin to drain.
  _countdown->SetTime(_time - AppearEndTime);
  for (Part& part : _parts) {
    if (!part.Start) continue;
    part.Start->SetTime(_time);
    if (!part.Motion || _time < part.Start->Delay()) continue;
    // Held at the clip's end: a delay of 1 and a length of 0.5 give 0.5 at time 3. The exchange
    // then skips sampling while the time stays the same.
    const float time = std::min(_time - part.Start->Delay(), part.Motion->Length());
    if (std::exchange(part.PosedAt, time) != time) part.Motion->Sample(time);
  }
}

void UpgradeReveal::PlayDueSounds() {
  // After a jump from 1 to 3, a sound at 1.5 is passed over in silence, while one at 2.95 still
  // plays if the next Step reaches 3.02.
  for (; _nextSound < SoundTriggers.size() && SoundTriggers[_nextSound].Time < _time; _nextSound++) {
    const SoundTrigger& trigger = SoundTriggers[_nextSound];
    if (_time - trigger.Time <= LatestSoundSeconds) SoundManager::Play(trigger.SoundName);
  }
}

}  // namespace Tovra
