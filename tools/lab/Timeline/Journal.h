#pragma once

#include <array>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <vector>

#include "tools/lab/Timeline/Schedule.h"

namespace Tools::Lab {

// What a scripted player reached and when, and where the game left him waiting.
class Journal {
 public:
  enum class Kind { Lesson, Row, Renovation, Power, Location, Country, Feature, Card, Lull };
  // Among the countries that are news.
  static constexpr int NumberOfMars = 6;

  // What has been reached before, like a row that is built again after a renovation, is no news.
  void Reach(const Moment& moment, Kind kind, const std::string& what);
  // A stretch of a visit without a purchase, which ends at that moment. A short one is not kept.
  void NoteLull(const Moment& end, double seconds);

  // Counted from 1 among the news of that kind.
  std::optional<Moment> When(Kind kind, int number) const;
  std::vector<int> DaysWithoutNews(int days) const;
  // For each quarter of a visit, in which share of these it brings something new.
  std::array<double, 4> NewsByQuarter(std::span<const Visit> visits) const;
  void Print(int days) const;

 private:
  struct Entry {
    Moment When;
    Kind Type;
    std::string Text;
  };

  std::vector<Entry> _entries;
  std::set<std::string> _reached;
};

}  // namespace Tools::Lab
