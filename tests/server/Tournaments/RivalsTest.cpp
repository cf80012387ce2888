#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <vector>

#include "server/Tournaments/Rivals.h"

namespace Server {
namespace {

constexpr double Minute = 60;
constexpr double Hour = 60 * Minute;
constexpr double EventTime = 3 * SecondsADay;

std::vector<Rival> Field() {
  std::vector<Rival> rivals;
  for (int rival = 0; rival < 99; rival++) rivals.push_back({.Talent = (rival + 0.5) / 99});
  return rivals;
}

template <class Pace>
int RankOf(double score, const Pace& pace, double seconds) {
  int rank = 1;
  for (const Rival& rival : Field()) rank += pace.ScoreOf(rival, seconds) > score;
  return rank;
}

// What a player earns at the fair who comes five times a day, by the hour.
double CashOf(double seconds) {
  constexpr std::pair<double, double> Earned[] = {{0.01, 100},  {0.07, 1e8},  {7, 7.2e12},
                                                  {14, 1.1e16}, {27.5, 3e18}, {34.5, 6e19},
                                                  {48, 5e20},   {55, 4e21},   {72, 1.9e22}};
  const double hours = std::clamp(seconds / Hour, 0.01, 71.9);
  const auto* next = std::ranges::upper_bound(Earned, hours, {}, &std::pair<double, double>::first);
  const auto [from, least] = next[-1];
  return least * std::pow(next->second / least, std::log(hours / from) / std::log(next->first / from));
}

struct EventPlayer {
  // He comes every three hours for five minutes, and posts each minute.
  void PlayUntil(double end, const std::function<double(double)>& cash) {
    for (; Seconds <= end; Seconds += Minute) {
      if (std::fmod(Seconds, 3 * Hour) > 5 * Minute) continue;
      Pace.Best = Cash = std::max(Cash, cash(Seconds));
      const double before = Pace.Pace;
      Pace.Measure(Seconds);
      if (before > 0) {
        EXPECT_LE(Pace.Pace, before) << "he is being chased";
      }
    }
  }
  int Rank() const { return RankOf(Cash, Pace, EventTime); }

  CashPace Pace;
  double Cash = 0;
  double Seconds = 0;
};

TEST(RivalsTest, WhoeverComesEachDayIsAheadAndWhoeverStopsIsOvertaken) {
  EventPlayer steady, bored;
  steady.PlayUntil(EventTime, CashOf);
  bored.PlayUntil(20 * Hour, CashOf);
  EXPECT_LE(steady.Rank(), 10);
  EXPECT_GE(bored.Rank(), 40);
  EXPECT_LE(bored.Rank(), 90);
}

TEST(RivalsTest, NobodyIsOvertakenByAJumpInTheLastMinute) {
  EventPlayer honest;
  honest.PlayUntil(EventTime, CashOf);
  const PointsPace points{.Tier = 3};
  for (const Rival& rival : Field()) {
    const auto cash = [&](double seconds) { return honest.Pace.ScoreOf(rival, seconds); };
    EXPECT_GE(cash(EventTime), cash(EventTime - Minute));
    EXPECT_LT(cash(EventTime), cash(EventTime - Minute) * 1.002);
    double last = 0;
    for (double seconds = 0; seconds <= EventTime; seconds += Minute) {
      const double score = points.ScoreOf(rival, seconds);
      EXPECT_GE(score, last) << "points were lost";
      EXPECT_LE(score, last + 10);
      last = score;
    }
  }
}

TEST(RivalsTest, HigherTiersScoreMoreAndALittleEachDayBeatsMost) {
  const PointsPace first{.Tier = 1};
  const PointsPace third{.Tier = 3};
  const Rival rival{.Talent = 0.9};
  EXPECT_GT(third.ScoreOf(rival, SecondsADay), first.ScoreOf(rival, SecondsADay) * 1.4);
  EXPECT_LE(RankOf(3 * 200, first, 3 * SecondsADay), 50);
  EXPECT_EQ(RankOf(3 * 1200, first, 3 * SecondsADay), 1);
}

}  // namespace
}  // namespace Server
