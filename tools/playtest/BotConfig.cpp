/*
 * Turns a JSON text into the settings of an automated player and gives its times as seconds.
 * Fields ties the JSON keys to the members, and the three getters convert the short time texts
 * anew on each call, so a changed text takes effect at once.
 */
#include "tools/playtest/BotConfig.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Util/JsonHelper.h"

namespace Tools::Playtest {

using Tovra::TimeManager;

Engine::Ptr<BotConfig> BotConfig::FromJson(std::string_view text) {
  const auto config = Tovra::JsonHelper::Deserialize<BotConfig>(text);
  // Reading has added them to those that hold for whoever names none.
  const auto usual = std::ssize(BotConfig().returnIntervals);
  // With the five usual intervals, a text that names "3h" and "4h" is read as seven, and dropping
  // the first five leaves those two. A text that names none stays at five and keeps them.
  if (config && std::ssize(config->returnIntervals) > usual)
    config->returnIntervals.erase(config->returnIntervals.begin(), config->returnIntervals.begin() + usual);
  return config;
}

float BotConfig::minSessionLengthSeconds() const {
  return TimeManager::SecondsFromShortTimeString(minSessionLength);
}

float BotConfig::maxSessionLengthSeconds() const {
  return TimeManager::SecondsFromShortTimeString(maxSessionLength);
}

std::vector<float> BotConfig::returnInternvalSeconds() const {
  std::vector<float> intervals;
  for (const std::string& interval : returnIntervals) {
    // The result can be shorter than returnIntervals, or empty, so the two can't be matched by
    // index.
    if (const float seconds = TimeManager::SecondsFromShortTimeString(interval); seconds > 0)
      intervals.push_back(seconds);
  }
  return intervals;
}

void BotConfig::Fields(Engine::FieldList& f) {
  f("version", version);
  f("RecordingId", RecordingId);
  f("returnIntervals", returnIntervals);
  f("timeScale", timeScale);
  f("saveStateName", saveStateName);
  f("limitToCountry", limitToCountry);
  f("minSessionLength", minSessionLength);
  f("maxSessionLength", maxSessionLength);
  f("stopAfterSessionCount", stopAfterSessionCount);
  f("extraSessionTimePerLocation", extraSessionTimePerLocation);
  f("uploadWhenFinished", uploadWhenFinished);
  f("maxVideosPerSession", maxVideosPerSession);
  f("tapRate", tapRate);
  f("timePerTapAction", timePerTapAction);
  f("useManagers", useManagers);
}

}  // namespace Tools::Playtest
