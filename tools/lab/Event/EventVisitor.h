#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "game/Core/TutorialGates.h"
#include "game/State/Event/EventState.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {

// Somebody who goes through a live event at the real game, from the invitation until he is home again. Each
// step begins where the last one, or a restart, has left him, and throws when it does not come about.
class EventVisitor {
 public:
  // Without a folder no pictures are drawn.
  EventVisitor(std::string eventId, const std::string& pictures);

  void AwaitInvitation();
  void Join();
  void Listen();
  void Plant();
  // So many of the goals, or all.
  void ReachGoals(std::size_t count);
  void SeeTheEnd();
  // He may be killed so many frames after he has pressed the button, and asks for his rewards again then.
  void Claim(int killedAfter);
  void CheckIsHome();

  void Kill();
  void Print(const std::string& step);
  void Shoot(const std::string& name);

 private:
  struct Wealth {
    int Gems = 0;
    int Tokins = 0;
    int SkillPoints = 0;

    friend bool operator==(const Wealth&, const Wealth&) = default;
  };

  static Wealth AtHome();
  Wealth WhatIsWon();
  Tovra::EventState& Record() const;
  void Begin(std::int64_t start);
  void Tap(const std::string& path);
  void CloseWelcome();

  const std::string _eventId;
  // The event begins then, whatever its date in the configuration that is current.
  std::int64_t _start = 0;
  Tovra::TutorialGates::FirstLesson _lesson;
  Session _session;
  Engine::Lifetime _lifetime;
  Wealth _before;
};

}  // namespace Tools::Lab
