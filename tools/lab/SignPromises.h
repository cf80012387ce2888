#pragma once

#include <initializer_list>
#include <span>
#include <string_view>

namespace Tools::Lab {

// What a sign promises. A path is one as in recordings.
struct SignPromise {
  // Of the HUD's alerts, by their types.
  static const SignPromise* OfAlert(std::string_view type);
  // Of the HUD's badges and dots.
  static std::span<const SignPromise> OfBadges();

  // Of the taps, one on whatever raises the grow room and is nearest to where the camera has come.
  static constexpr std::string_view InTheMiddle = "*";

  // The type of the alert, or the path of the badge.
  std::string_view Sign;
  // What the player taps, one after the other. He is led to the last of them; the others may be passed over.
  std::initializer_list<std::string_view> Taps;
  // What he then has more of.
  double (*Good)();
};

}  // namespace Tools::Lab
