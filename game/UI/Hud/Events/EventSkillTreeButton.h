#pragma once

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// The way to the event's own skill tree, where it has one. Its badge calls when a skill can be learned.
class EventSkillTreeButton final : public FreshComponent {
 public:
  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _skillButtonRoot, _badgeRoot;
};

}  // namespace Tovra
