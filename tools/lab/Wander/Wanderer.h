#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>

#include "bench/samples/ScriptedAds.h"
#include "engine/Core/RandomGenerator.h"
#include "game/Core/TutorialGates.h"
#include "tools/lab/Report/ReportLine.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Tutorial/Newcomer.h"
#include "tools/lab/Wander/Keepsakes.h"

namespace Tools::Lab {

// A player without a plan at the real game, who touches whatever shows, leaves, is killed and comes back, and
// whose network, videos and payments fail him. After each thing that he does, what must always hold is
// checked.
class Wanderer {
 public:
  enum class Start { New, Late, Event, Bash };

  // Without a folder no pictures are drawn.
  Wanderer(int seed, Start start, const std::string& pictures);

  // Throws at the first thing that does not hold, and prints what he did before.
  void Wander(double minutes);
  // How often each screen was on top after something that he did.
  const std::map<std::string, int>& ScreensSeen() const { return _screens; }
  // What his game has told outside services.
  std::vector<ReportLine> Reports() const { return ReadReports(_session.played.Folder.Path()); }

 private:
  struct Deed {
    int Weight;
    void (Wanderer::*Do)();
  };

  static const Deed Deeds[];

  void BeginLate();
  // On a server for others.
  void MeetFriends();
  void JoinEvent();

  void DoSomething();
  void TapControl();
  void TapTwice();
  void TapAnywhere();
  void HoldControl();
  void Drag();
  void PressBack();
  void Wait();
  void StayAway();
  void Quit();
  void BeKilled();
  void ChangeNetwork();
  void ChangeProviders();
  // Each has a game of his, and none costs him anything in another.
  void ChangeServer();
  void Prosper();
  // Follows hints and closes screens until the floor lies open.
  void ComeHome();
  // Until all that was won is on the balances.
  void Rest();
  void TurnDevice();

  void Note(std::string deed);
  void Restart(bool isKilled);
  // The connection is back, and the boot has ended.
  void FindGameThatWasOnTrial();
  void AwaitGame();
  void RestoreNetwork();
  void Check();
  void CheckPurse();
  void ExpectToEarn();
  Engine::Vector2 Anywhere();
  double SecondsAway();

  Engine::RandomGenerator _random;
  Tovra::TutorialGates::FirstLesson _lesson;
  Session _session;
  Newcomer _newcomer;
  std::optional<Keepsakes> _keepsakes;
  // As he has left them, by their folders.
  std::map<std::filesystem::path, Keepsakes> _gamesElsewhere;
  // The game's own network serves while there is none.
  std::optional<Bench::ScriptedAds> _badAds;
  // What the purse was filled with, without what each day brings.
  std::optional<double> _dollarsGiven;
  std::deque<std::string> _lastDeeds;
  std::map<std::string, int> _screens;
};

}  // namespace Tools::Lab
