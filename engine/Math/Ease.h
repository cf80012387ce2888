#pragma once

namespace Engine {

// How a movement gathers and loses speed.
enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InBack,
  OutBack,
  OutBounce
};
constexpr auto EnumNames(Ease) {
  return "Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, "
         "InBack, "
         "OutBack, OutBounce";
}

// The share of the way that is covered after a share of the time: exactly 0 up to the start and exactly 1
// from the end on. In between, InBack dips below 0 and OutBack rises above 1.
float Eased(Ease ease, float share);

}  // namespace Engine
