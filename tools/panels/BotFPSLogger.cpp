/*
 * Collects the rate of each frame until an interval is full, then returns one numbered line with
 * the extremes and the mean as JSON, and starts over.
 */
#include "tools/panels/BotFPSLogger.h"

#include <algorithm>
#include <numeric>

#include "engine/Records/Json.h"

namespace Tools::Panels {
namespace {

struct FrameRates {
  void Fields(Engine::FieldList& f) {
    f("min", Least);
    f("max", Most);
    f("avg", Average);
    f("location", Location);
    f("tables", Tables);
  }

  float Least = 0;
  float Most = 0;
  float Average = 0;
  std::string Location;
  int Tables = 0;
};

}  // namespace

std::optional<std::string> BotFPSLogger::Step(float seconds, const std::string& locationId, int tables) {
  // Written this way round so that NaN is turned away as well as zero.
  if (!(seconds > 0)) return {};
  _fpsBuffer.push_back(1 / seconds);
  _timeSinceLastUpdate += seconds;
  if (_timeSinceLastUpdate < UpdateInterval) return {};

  const auto [least, most] = std::ranges::minmax(_fpsBuffer);
  // The mean of the rates, not frames per elapsed time: frames of 0.5 s and 0.1 s give (2 + 10) /
  // 2 = 6.
  const float sum = std::accumulate(_fpsBuffer.begin(), _fpsBuffer.end(), 0.0f);
  const FrameRates rates{least, most, sum / static_cast<float>(_fpsBuffer.size()), locationId, tables};
  _logCount++;
  // Time beyond the interval is dropped, so "@15" in the third line counts intervals, not exact
  // seconds.
  _timeSinceLastUpdate = 0;
  _fpsBuffer.clear();
  return "BotFPSLogger #" + std::to_string(_logCount) + "@" +
         std::to_string(static_cast<int>(UpdateInterval) * _logCount) + ": " + Engine::Json::Write(rates);
}

}  // namespace Tools::Panels
