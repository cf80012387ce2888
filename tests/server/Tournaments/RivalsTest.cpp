/*
 * Compares the scores of simulated rivals with results expected of players, so that a place in a
 * contest reflects how much somebody plays. Field spreads 99 rivals evenly over the range of
 * talent, and RankOf counts those ahead of a given score at a given second. Two tests rank sample
 * players this way, one by cash against a list of goals, the other by points that depend on a
 * tier. The remaining test follows the rivals minute by minute and limits how fast they may rise.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <tuple>
#include <vector>

#include "server/Tournaments/Contest.h"
#include "server/Tournaments/Rivals.h"

namespace Server {
namespace {

constexpr double Minute = 60;

std::vector<Rival> Field() {
  std::vector<Rival> rivals;
  // Talents are the middles of 99 equal slices, from 0.5 / 99 to 98.5 / 99, so neither 0 nor 1
  // occurs.
  for (int rival = 0; rival < 99; rival++) rivals.push_back({.Talent = (rival + 0.5) / 99});
  return rivals;
}

template <class Pace>
int RankOf(double score, const Pace& pace, double seconds) {
  int rank = 1;
  // A tie goes to the player, and the rank lies between 1 and 100.
  for (const Rival& rival : Field()) rank += pace.ScoreOf(rival, seconds) > score;
  return rank;
}

// The reward track of the fair.
constexpr double Goals[] = {1e4,    1.2e5,  6e7,    9e10, 1.5e13, 1.5e15, 6e16, 9e17,
                            8e18,   5e19,   2e20,   8e20, 2.5e21, 7e21,   1e22, 3e22,
                            8.5e22, 1.4e23, 4.5e23, 3e24, 1e25,   3e25,   8e25, 1.4e26};
constexpr CashPace Cash{.Goals = Goals, .Duration = 4 * SecondsADay};

TEST(RivalsTest, WhoeverEarnsMoreAtAnEventIsRankedHigherHoweverLittleHePlays) {
  // What `lab timeline --event eventFair` finds, and somebody who played for ten minutes and never came back.
  const std::tuple<const char*, double, int, int> players[] = {
      {"ten minutes", 3.9e10, 55, 70},       {"once a day", 1.2e18, 30, 45},
      {"three times a day", 2.1e22, 10, 25}, {"an hour each evening", 1.7e23, 5, 20},
      {"five times a day", 8.7e23, 5, 15},   {"each hour", 2.8e26, 1, 1}};
  for (const auto& [name, cash, best, worst] : players) {
    const int rank = RankOf(cash, Cash, Cash.Duration);
    EXPECT_GE(rank, best) << name;
    EXPECT_LE(rank, worst) << name;
  }
  EXPECT_EQ(RankOf(1e9, Cash, 10 * Minute), 1) << "so he begins with a contest that he can win";
}

TEST(RivalsTest, NobodyIsOvertakenByAJumpInTheLastMinute) {
  const PointsPace points{.Tier = 3};
  for (const Rival& rival : Field()) {
    double lastCash = 0, lastPoints = 0;
    for (double seconds = 0; seconds <= Cash.Duration; seconds += Minute) {
      const double cash = Cash.ScoreOf(rival, seconds);
      EXPECT_GE(cash, lastCash);
      // In the second half a rival may gain at most 2 percent a minute; the + 1 leaves room for
      // very small sums.
      if (seconds > Cash.Duration / 2) {
        EXPECT_LE(cash, lastCash * 1.02 + 1);
      }
      lastCash = cash;
      const double score = points.ScoreOf(rival, seconds);
      EXPECT_GE(score, lastPoints) << "points were lost";
      EXPECT_LE(score, lastPoints + 15);
      lastPoints = score;
    }
    // The loop includes the duration itself, so lastCash is the final score, which must not change
    // afterwards.
    EXPECT_EQ(Cash.ScoreOf(rival, 2 * Cash.Duration), lastCash);
  }
}

TEST(RivalsTest, APlaceInATournamentSaysHowMuchOnePlays) {
  constexpr double Week = 7 * SecondsADay;
  // What `lab timeline` finds in a player's third week.
  const std::tuple<const char*, double, int, int> players[] = {
      {"three minutes, three times a day", 23e3, 16, 20},
      {"four minutes, five times a day", 3e4, 9, 16},
      {"each hour", 54e3, 1, 9}};
  for (const auto& [name, points, best, worst] : players) {
    const int rank = RankOf(points, PointsPace{.Tier = 3}, Week);
    EXPECT_GE(rank, best) << name;
    EXPECT_LE(rank, worst) << name;
    // Less than rank + 1 permits an equal rank: the same points may not place worse in tier 1 than
    // in tier 3.
    EXPECT_LT(RankOf(points, PointsPace{.Tier = 1}, Week), rank + 1) << "higher tiers score more";
  }
  EXPECT_GT(RankOf(200, PointsPace{.Tier = 1}, Week), 50) << "a little is not enough";
}

}  // namespace
}  // namespace Server
