#pragma once

namespace Tovra {

// Counts the rounds of something that repeats, whatever the frame rate: the time left over from one round
// counts towards the next. Rounds that come too fast to be shown one by one are handed out in batches.
class Cadence {
 public:
  // The whole rounds that are due, or 0 while the last batch is younger than the gap.
  double Advance(double seconds, double roundsPerSecond, double leastGap);
  // While there is nothing to work on, one round gets ready and no more are saved up.
  void Wait(double seconds, double roundsPerSecond);

 private:
  double _rounds = 0;
  double _sinceBatch = 0;
};

}  // namespace Tovra
