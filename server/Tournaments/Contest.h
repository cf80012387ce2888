#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Server {

constexpr double SecondsADay = 86'400;

// A live event or a goal tournament, as the configuration describes it that the server hands out.
struct Contest {
  double End() const { return Start + Duration; }
  // Whoever began within a day of the contest may meet, and the time of their bracket counts from there.
  // Where each begins at a time of his own, it is a quarter of a day, since newcomers play for two or so.
  double Span() const { return IsOfEachPlayer ? SecondsADay / 4 : SecondsADay; }
  double BracketStart(double began) const;
  // When the last of them is done.
  double BracketEnd(double start) const { return IsOfEachPlayer ? start + Span() + Duration : End(); }
  // One that the configuration lacks counts as the usual one, so that nobody can invent any.
  std::string TierNamed(std::string_view name) const;
  // More than anybody can have, whatever he pays.
  double MostScore() const;

  // By the cash that was earned, and not by points that add up.
  bool IsOfCash = false;
  // Each begins at a time of his own.
  bool IsOfEachPlayer = false;
  double Start = 0;
  double Duration = 0;
  std::vector<std::string> Tiers;
  // The cash that each goal of an event's reward track asks for, the least first.
  std::vector<double> Goals;
};

}  // namespace Server
