#pragma once

#include "server/Call.h"
#include "server/People/People.h"

namespace Server {

// The caller as others see him from now on, by the saved game that he sends along, if any.
struct Introduction {
  explicit Introduction(const Call& call);

  Person Self;
  // Whoever began to play so recently may have been brought by a friend.
  bool IsNewToTheGame = false;
};

}  // namespace Server
