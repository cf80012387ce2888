#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"

namespace Tools::Playtest {

// How an automated player plays. Times are short texts, such as "10m", "12h", or "90" for seconds.
struct BotConfig {
  // Null, with a warning, for a text that is refused.
  static Engine::Ptr<BotConfig> FromJson(std::string_view text);

  float minSessionLengthSeconds() const;
  float maxSessionLengthSeconds() const;
  // Without those that are no time.
  std::vector<float> returnInternvalSeconds() const;

  void Fields(Engine::FieldList& f);

  std::string version;
  std::string RecordingId;
  // Between two sessions.
  std::vector<std::string> returnIntervals{"10m", "1h", "12h", "2h", "6h"};
  float timeScale = 3;
  std::string saveStateName;
  std::string limitToCountry;
  std::string minSessionLength = "1m";
  std::string maxSessionLength = "5m";
  int stopAfterSessionCount = 100;
  int extraSessionTimePerLocation = 120;
  bool uploadWhenFinished = false;
  int maxVideosPerSession = 0;
  float tapRate = 10;
  float timePerTapAction = 5;
  bool useManagers = true;
};

}  // namespace Tools::Playtest
