#pragma once

#include <map>
#include <string>

namespace Tovra {

struct ComingNotification {
  int Seconds = 0;
  std::string Message;
};

// What is worth calling the player back for, by its id, as the saved game stands now. What comes within the
// least seconds is left out.
std::map<int, ComingNotification> ComingNotifications(int leastSeconds);

}  // namespace Tovra
