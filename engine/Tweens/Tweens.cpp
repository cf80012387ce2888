#include "engine/Tweens/Tweens.h"

#include "engine/Tweens/RunningTween.h"

namespace Engine {
namespace {

bool PicksSequenceAround(const Tweens::Choice& choice, const RunningTween& step) {
  const RunningTween* parent = step.Parent();
  return parent && (choice.Picks(*parent) || PicksSequenceAround(choice, *parent));
}

}  // namespace

bool Tweens::Choice::Picks(const RunningTween& tween) const {
  if (!tween.IsAlive()) return false;
  return _target ? tween.BelongsTo(*_target) : !_id.empty() && tween.Id() == _id;
}

Tweens::Tweens() = default;

Tweens::~Tweens() {
  for (const auto& tween : _tweens) tween->Kill();
}

Tween Tweens::Start(const Mortal& owner, std::unique_ptr<RunningTween> tween) {
  RunningTween& started = *Current()._tweens.emplace_back(std::move(tween));
  started._owner.Bind(owner);
  return Tween(started);
}

bool Tweens::IsTweening(Choice choice) {
  return std::ranges::any_of(Current()._tweens, [&](const auto& tween) { return choice.Picks(*tween); });
}

void Tweens::Kill(Choice choice) {
  for (const auto& tween : Current()._tweens) {
    if (choice.Picks(*tween)) tween->Kill();
  }
}

void Tweens::Complete(Choice choice, Callbacks callbacks) {
  // Picked first, since callbacks may make tweens and change the text behind the id. A picked sequence
  // completes its steps itself, in their order.
  std::vector<Tween> picked;
  for (const auto& tween : Current()._tweens) {
    if (choice.Picks(*tween) && !PicksSequenceAround(choice, *tween)) picked.emplace_back(*tween);
  }
  for (const Tween tween : picked) tween.Complete(callbacks);
}

void Tweens::Step(float seconds) {
  const Ticks time = ToTicks(seconds);
  // Those that are made meanwhile start with the next step.
  for (std::size_t i = 0, count = _tweens.size(); i < count; ++i) {
    if (!_tweens[i]->Parent()) _tweens[i]->Advance(time);
  }
  std::erase_if(_tweens, [](const auto& tween) { return !tween->IsAlive(); });
}

}  // namespace Engine
