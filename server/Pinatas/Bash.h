#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/FieldList.h"

namespace Server {

// What it takes to burst a pinata, and what falls out.
struct Pinata {
  void Fields(Engine::FieldList& f);

  std::string Key;
  double HitPoints = 0;
  double Candy = 0;
  // Of a burst, team mates grab some, too.
  double GrabSlots = 0;
  double GrabCap = 0;
  double GrabCandy = 0;
};

// What a hit does, by its grade.
struct BatPower {
  std::array<double, 3> Damage{};
  std::array<std::optional<double>, 3> Candy;
};

struct BashRules {
  void Fields(Engine::FieldList& f);

  std::string Key;
  int TeamSize = 10;
  std::vector<std::string> Order;
  int MostBats = 0;
  int StarterBats = 0;
  double GoldenPause = 0;
  int LogRows = 0;
  BatPower Standard;
  BatPower Golden;
};

// Teams burst pinatas and gather candy, as the configuration describes it that the server hands out.
struct Bash {
  // For a team that began then.
  double StartOf(double began) const { return IsOfEachPlayer ? began : Start; }
  double EndOf(double began) const { return StartOf(began) + Duration; }
  bool IsOn(double now) const { return IsOfEachPlayer || (now >= Start && now <= Start + Duration); }
  const BatPower& PowerOf(bool isGolden) const { return isGolden ? Rules.Golden : Rules.Standard; }
  // Null for one that nobody hangs up here.
  const Pinata* Find(std::string_view pinata) const;

  // With its round, as in "backyard-bash-3".
  std::string Id;
  // Each begins at a time of his own.
  bool IsOfEachPlayer = false;
  double Start = 0;
  double Duration = 0;
  BashRules Rules;
  // In the order in which they are hung up. They come round again.
  std::vector<Pinata> Pinatas;
};

}  // namespace Server
