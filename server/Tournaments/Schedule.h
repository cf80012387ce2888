#pragma once

#include <chrono>
#include <map>
#include <mutex>
#include <optional>

#include "engine/Storage/Resources.h"
#include "server/Pinatas/Bash.h"
#include "server/Tournaments/Contest.h"

namespace Server {

// Finds contests and bashes by their ids, in the configuration that the server hands out. Any thread may use
// it. It follows the files when they change, and keeps what it knows while they cannot be read.
class Schedule {
 public:
  // Where developers move events about, their games know the dates and the server does not.
  enum class Dates { AsConfigured, OfEachPlayer };

  Schedule(const Engine::Resources& content, Dates dates,
           std::chrono::seconds timeBetweenChecks = std::chrono::seconds(10))
      : _content(content), _dates(dates), _timeBetweenChecks(timeBetweenChecks) {}

  // Nothing for one that has no leaderboard, or is unknown.
  std::optional<Contest> Find(std::string_view id);
  std::optional<Bash> FindBash(std::string_view id);

 private:
  // A row of the configuration, which may come round again.
  struct Series {
    Contest First;
    double Period = 0;
    // The players of a test group have another track, and boards of their own.
    std::string OtherTrack;
    std::vector<double> OtherGoals;
  };
  struct BashSeries {
    Bash First;
    double Period = 0;
  };
  struct AllSeries {
    std::map<std::string, Series, std::less<>> Contests;
    std::map<std::string, BashSeries, std::less<>> Bashes;
  };

  void Refresh();
  std::string StampOfFiles() const;
  void Load(const std::string& document, AllSeries& series) const;
  std::vector<double> GoalsOf(const std::string& track) const;

  const Engine::Resources& _content;
  const Dates _dates;
  const std::chrono::seconds _timeBetweenChecks;
  std::mutex _mutex;
  AllSeries _series;
  std::string _stamp;
  std::optional<std::chrono::steady_clock::time_point> _checked;
};

}  // namespace Server
