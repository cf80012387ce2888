/*
 * Takes one visitor through an event from the invitation until he is home, each step printed and
 * pictured once it has come about. The steps build on each other and must stay in this order. One
 * that throws is pictured as failure and rethrown with its name in front, which ends the run.
 */
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "tools/lab/Event/EventVisitor.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {

void Event(Engine::Arguments& arguments) {
  arguments.TakeFlag("--play");
  const bool isKilled = arguments.TakeFlag("--kill");
  const auto goals = static_cast<std::size_t>(arguments.TakeNumber("--goals").value_or(4));
  const std::string pictures = arguments.TakeText("--pictures").value_or("");
  const std::string eventId = arguments.IsEmpty() ? "eventFair" : arguments.TakeWord("event");
  arguments.ExpectEnd();

  EventVisitor visitor(eventId, pictures);
  visitor.Print("begins");
  const auto play = [&](const char* name, const auto& step) {
    try {
      step();
    } catch (const std::exception& failure) {
      visitor.Shoot("failure");
      throw std::runtime_error(std::string("\"") + name + "\": " + failure.what());
    }
    visitor.Print(name);
    visitor.Shoot(name);
    if (isKilled) visitor.Kill();
  };
  play("is invited", [&] { visitor.AwaitInvitation(); });
  play("has joined", [&] { visitor.Join(); });
  play("has had the lesson", [&] { visitor.Listen(); });
  play("has planted", [&] { visitor.Plant(); });
  play("has reached his goals", [&] { visitor.ReachGoals(goals); });
  play("has seen the end", [&] { visitor.SeeTheEnd(); });
  // 0 kills him right after the claim and then one frame later each time, until the event is gone;
  // -1 lets him claim once undisturbed.
  play("has claimed", [&] { visitor.Claim(isKilled ? 0 : -1); });
  visitor.CheckIsHome();
  visitor.Print("is home");
}

}  // namespace Tools::Lab
