#pragma once

#include <string>
#include <vector>

#include "tools/lab/Timeline/Schedule.h"

namespace Tools::Lab {

// The scripted game as it stood at some moments of a newcomer's first days, and how it then looks.
class Keyframes {
 public:
  // Whenever the game has moved on.
  void Watch(const Moment& now);
  // Boots the real game with each, so the scripted one must be over.
  void Draw(const std::string& folder) const;

 private:
  struct Frame {
    std::string Name;
    std::string Save;
  };

  std::vector<Frame> _frames;
};

}  // namespace Tools::Lab
