#pragma once

#include "engine/Math/Vector2.h"
#include "game/Core/Service.h"
#include "game/UI/Tutorial/Aids/TutorialAid.h"

namespace Tovra {

class TransformFollowTarget;

// From which side the hand reaches for its target.
enum class TutorialPointOrientation { TopRight, TopLeft, BottomLeft, BottomRight };

// A hand that points at something and goes with it.
class TutorialPointController final : public TutorialAid {
 public:
  struct Pointing {
    Engine::Vector2 Offset{};
    bool DisablesScrolling = false;
    float HideAfter = -1;
    TutorialPointOrientation Orientation = TutorialPointOrientation::TopRight;
    bool HidesForPopups = true;
  };

  static Service<TutorialPointController> Instance() { return {}; }

  void Show(Engine::SceneObject& target, const Pointing& pointing);

  void Created() override { Service<TutorialPointController>::Register(*this); }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TransformFollowTarget> _followTarget;
  Engine::Ref<Engine::SceneObject> _hand;
};

}  // namespace Tovra
