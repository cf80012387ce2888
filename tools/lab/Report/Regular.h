#pragma once

#include <string>
#include <vector>

#include "engine/Core/RandomGenerator.h"
#include "game/Core/TutorialGates.h"
#include "tools/lab/Report/ReportLine.h"
#include "tools/lab/Timeline/Schedule.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Tutorial/Newcomer.h"

namespace Tools::Lab {

// Plays the real game from its installation on as most people do: he follows the hand and the arrow, looks at
// what opens, buys some of it, and comes back some hours later.
class Regular {
 public:
  explicit Regular(int seed);

  void Play(const Visit& visit);

  // What his game has told outside services so far.
  const std::vector<ReportLine>& Reports() const { return _reports; }
  // By the names of their classes.
  static std::vector<std::string> AllScreens();

 private:
  void Act();
  // False while it leads nowhere.
  bool FollowArrow();
  void AwaitGame();
  void TapIn(Engine::SceneObject& place);
  void TakeReports();

  Engine::RandomGenerator _random;
  Tovra::TutorialGates::FirstLesson _lesson;
  Session _session{Engine::HeadlessPlatform::DefaultSize, ""};
  Newcomer _newcomer{_session.played};
  double _leftAt = 0;
  std::vector<ReportLine> _reports;
};

}  // namespace Tools::Lab
