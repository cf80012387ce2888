#include <gtest/gtest.h>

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

// At an event that gets harder with time.
double CashOf(double seconds) {
  const double octaves = std::log(std::max(1.0, seconds / Minute));
  return 100 * std::exp(6 * octaves - 0.13 * octaves * octaves);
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

TEST(RivalsTest, AnHonestEffortAtAnEventWinsSomethingAndAKeenOneComesFirst) {
  EventPlayer honest, keen, bored;
  honest.PlayUntil(EventTime, CashOf);
  keen.PlayUntil(EventTime,
                 [](double seconds) { return CashOf(seconds) * std::pow(1 + seconds / Hour, 0.8); });
  bored.PlayUntil(6 * Hour, CashOf);
  EXPECT_GT(honest.Rank(), 3);
  EXPECT_LE(honest.Rank(), 40);
  EXPECT_LE(keen.Rank(), 3);
  EXPECT_GE(bored.Rank(), 60);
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
