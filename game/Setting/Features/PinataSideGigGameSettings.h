/*
 * Holds the numbers a team pinata is played by: the team, its bats, the timing bar, and the damage
 * and candy of a hit. It is plain data, filled through Fields.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// The balance of a team pinata.
struct PinataSideGigGameSettings {
  void Fields(Engine::FieldList& f);

  std::string Key;
  int TeamSize = 0;
  std::string GoalKey;
  std::vector<std::string> PinataOrder;
  int MaxBatCapacity = 0;
  int MaxGoldenBatCapacity = 1;
  int StarterBats = 0;
  float BatGrantChanceBase = 0;
  float BatGrantChanceIncrement = 0;
  float GoldenBatAdCooldown = 0;
  int MinPinatasBusted = 0;
  int LogRetention = 0;
  float MinigameDuration = 0;
  // The windows of the timing bar, as shares of its duration.
  float FirstGoodStart = 0;
  float FirstGoodEnd = 0;
  // Perfect has a single window, while Good has two, each with its own start and end.
  float PerfectStart = 0;
  float PerfectEnd = 0;
  float SecondGoodStart = 0;
  float SecondGoodEnd = 0;
  float HitCircleRingThickness = 0;
  float HitCircleRingSize = 250;
  // Damage and candy are set separately for standard and golden, so another grade beside Ok, Good
  // and Perfect would need four more fields.
  int StandardDamageOk = 0;
  int StandardDamageGood = 0;
  int StandardDamagePerfect = 0;
  int StandardCandyOk = 0;
  int StandardCandyGood = 0;
  int StandardCandyPerfect = 0;
  int GoldenDamageOk = 0;
  int GoldenDamageGood = 0;
  int GoldenDamagePerfect = 0;
  int GoldenCandyOk = 0;
  int GoldenCandyGood = 0;
  int GoldenCandyPerfect = 0;
  float SwingDelay = 1.5f;
};

}  // namespace Tovra
