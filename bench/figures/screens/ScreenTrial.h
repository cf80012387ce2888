#pragma once

#include <string_view>

#include "game/UI/Popup/Screens.h"

namespace Bench {

// One screen over the late game's floor, with a sale in every frame and levels bought by Max.
struct ScreenTrial {
  // A frame with the screen over one without.
  double OpenOverClosed() const;
  // Both in frames at 60 a second.
  double FirstOpening() const;
  double SecondOpening() const;

  // Gives the game as much as the screen is to show.
  void (*FillUp)() = nullptr;
  std::string_view Screen;
  Tovra::ScreenRequest Request{};
};

}  // namespace Bench
