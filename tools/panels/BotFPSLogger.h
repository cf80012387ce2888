#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Tools::Panels {

// Notes every few seconds how fast frames came, and where the player was.
class BotFPSLogger {
 public:
  static constexpr float UpdateInterval = 5;

  // Once a frame, which has taken so long in game time. Gives the line that is due.
  std::optional<std::string> Step(float seconds, const std::string& locationId, int tables);

 private:
  float _timeSinceLastUpdate = 0;
  std::vector<float> _fpsBuffer;
  int _logCount = 0;
};

}  // namespace Tools::Panels
