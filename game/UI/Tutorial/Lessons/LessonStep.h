#pragma once

#include <string>

#include "game/UI/Tutorial/TutorialStepController.h"

namespace Tovra {

class TransformFollowTarget;
struct Lesson;

// A step of a feature's lesson: a sentence, a hand and what ends it. It shows while the player is where it
// takes place, and waits while something lies over that. What it asks for is done with the game's own
// controls, so it never matters who has done it.
class LessonStep : public TutorialStepController {
 public:
  LessonStep() { SetCameraPosition = false; }

  // What it is about has come. Until then it neither shows nor holds up anything.
  virtual bool IsDue() const { return _isNeeded; }
  // There is something for the hand, or it needs nothing.
  bool HasTarget() { return Hand.empty() || FindTarget(); }

  // A second tap of a quick finger was meant for the step before.
  void Tapped(const Engine::Touch& touch) override;
  void OnStepStart() override;
  void OnStepExit() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  // What shows: the sentence and all else.
  Engine::Ref<Engine::SceneObject> Content;
  Engine::Ref<TransformFollowTarget> HandFollow;
  // The path of what the hand taps, as FindByPath takes it.
  std::string Hand;
  // The screen on which it takes place; none for the floor and the HUD.
  std::string Place;
  // Ends it by opening, or by closing.
  std::string Opens, Closes;
  // Ends it as soon as the player knows what the whole lesson is about.
  bool EndsWhenKnown = false;
  // It hides whenever the whole lesson would not begin now, so that it never asks for what brings nothing,
  // and returns once no other lesson shows.
  bool FollowsNeed = false;
  // Ends it by itself.
  float Seconds = 0;
  // The seconds for which it waits for what the hand taps.
  float Patience = 2;
  // Whoever closes its screen has had the lesson.
  bool MayClose = false;
  // Of the interface, only what the hand taps answers, and what closes the screen.
  bool IsStrict = false;
  // For the analytics, as it ends.
  std::string EventId;

 protected:
  // Whatever else may end it.
  virtual bool HasEnded() const;

 private:
  enum class Stand { Here, Covered, Gone };

  const Lesson& OwnLesson() const;
  void End();
  bool HasLostItsPlace() const;
  Stand FindStand() const;
  Engine::Ref<Engine::SceneObject> FindTarget();
  void Point(const Engine::Ref<Engine::SceneObject>& target);
  // The player goes on with something else, while all other lessons wait for this one.
  bool IsIgnored(bool isShown);
  // Brings the camera there, and again whenever the player has strolled away.
  void LeadBackTo(const Engine::SceneObject& target);
  void Narrow(const Engine::SceneObject* target);

  Engine::Ref<Engine::SceneObject> _target;
  double _nextSearch = 0;
  double _secondsGone = 0;
  double _secondsIgnored = 0;
  double _secondsIdle = 0;
  double _secondsAstray = 0;
  bool _hasScrolled = false;
  bool _isNarrow = false;
  bool _isNeeded = true;
};

}  // namespace Tovra
