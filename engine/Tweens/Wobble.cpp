#include "engine/Tweens/Wobble.h"

namespace Engine {

// One that starts in the middle of another must not take that one's swing for the place of rest.
Channels Wobble::FindStart() const {
  std::optional<Channels> rest;
  Owner().ForEachDependent<Tie>([&](const Tie& tie) {
    const auto* other = dynamic_cast<const Wobble*>(&tie.tween());
    if (!rest && other && other->_kind == _kind && other->IsAlive() && &other->Owner() == &Owner()) {
      rest = other->StartWhileUnderWay();
    }
  });
  return rest ? *rest : Motion::FindStart();
}

Channels Wobble::ValueAt(const Channels& start, float share) const {
  const float swings =
      static_cast<float>(_turns.size() + 1) * (_slowsDown ? std::pow(share, 2.0f / 3) : share);
  const std::size_t swing = std::min(static_cast<std::size_t>(swings), _turns.size());
  const Channels from = swing > 0 ? _turns[swing - 1] : Channels();
  const Channels to = swing < _turns.size() ? _turns[swing] : Channels();
  return start + from.Towards(to, Eased(ease(), swings - static_cast<float>(swing)));
}

}  // namespace Engine
