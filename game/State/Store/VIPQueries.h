#pragma once

namespace Tovra {

// Whether the player is a VIP.
struct VIPQueries {
  // At the moment that is being paid for: one who was a VIP for part of an absence earned as one until then.
  static bool IsVipUser() { return StatusSecondsLeft() > 0; }
  static double StatusSecondsLeft();
};

}  // namespace Tovra
