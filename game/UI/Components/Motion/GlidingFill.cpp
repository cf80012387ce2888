/*
 * Glides the fill of an image to a target share: Show sets the target, and Step closes part of the
 * gap, starting from whatever fill the image has.
 */
#include "game/UI/Components/Motion/GlidingFill.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GlidingFill> RegisteredGlidingFill;

// In shares of the way that is left, a second.
constexpr float Pace = 7;
constexpr float Close = 0.002f;

}  // namespace

void GlidingFill::Show(float share) { _share = std::clamp(share, 0.0f, 1.0f); }

void GlidingFill::ShowAtOnce(float share) {
  Show(share);
  Engine::FindOn<Engine::Image>(Object())->SetFillAmount(_share);
}

void GlidingFill::Step() {
  Engine::Image& image = *Engine::FindOn<Engine::Image>(Object());
  const float left = _share - image.FillAmount();
  if (left == 0) return;
  // However the time is split into frames, the way is the same: 0.1 s covers 1 - e^-0.7, about
  // half of what is left.
  const float step = 1 - std::exp(-Pace * Engine::Clock::Current().FrameSeconds());
  // A share of the rest never quite arrives, so the last bit is jumped.
  image.SetFillAmount(std::abs(left) < Close ? _share : image.FillAmount() + left * step);
}

}  // namespace Tovra
