#pragma once

#include "game/Core/BaseComponent.h"
#include "game/Setting/Language.h"
#include "game/UI/Components/ChangeWatch.h"

namespace Tovra {

// In the first location, once the scripted steps have shown the loop: whoever does nothing for a while is
// shown what to do next.
class TutorialBottleneckPointController final : public BaseComponent {
 public:
  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  float DelayUntilPoint = 5;

 private:
  struct Action {
    Engine::Ref<Engine::SceneObject> Target;
    Language::Text Text{};
  };

  static Action NextAction();
  static Action NextAim();
  static Action NextUpgrade();

  void LeaveWithPlayer();
  void Point(const Action& action);
  bool LeadToTarget();

  ChangeWatch _taps;
  ChangeWatch _sales;
  float _timeSinceAction = 0;
  float _timeAway = 0;
  Engine::Ref<Engine::SceneObject> _target;
};

}  // namespace Tovra
