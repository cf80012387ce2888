#pragma once

#include <string>
#include <vector>

#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "tools/lab/Timeline/Journal.h"
#include "tools/lab/Timeline/Player.h"

namespace Tools::Lab {

// A new game and its scripted player, by the options of all verbs that play for days: --days, --style, --seed
// and --config.
class ScriptedGame {
 public:
  explicit ScriptedGame(Engine::Arguments& arguments);

  int Days() const { return _plan.Days; }
  const std::vector<Visit>& Visits() const { return _plan.Visits; }
  const std::string& Style() const { return _plan.Style; }
  // Another world may be meant to go at another pace.
  bool IsBuiltInWorld() const { return _plan.IsBuiltInWorld; }
  Player& player() { return _player; }
  const Journal& journal() const { return _journal; }
  // Throws the first error that the game has reported.
  void ExpectNoErrors() const;

 private:
  struct Plan {
    int Days = 0;
    std::string Style;
    std::vector<Visit> Visits;
    bool IsBuiltInWorld = true;
  };

  // Keeps the game's chatter out of the way, and the first of its errors.
  struct QuietLog {
    QuietLog();
    ~QuietLog();

    std::string FirstError;
  };

  static Plan TakePlan(Engine::Arguments& arguments);

  Plan _plan;
  QuietLog _log;
  Engine::HeadlessPlatform _platform;
  Bench::Sandbox _rules{_platform};
  Journal _journal;
  Player _player{_rules, _journal};
};

}  // namespace Tools::Lab
