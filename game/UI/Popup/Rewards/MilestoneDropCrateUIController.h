#pragma once

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// Opens the cards that tables have earned with their milestones, all at once. Its screen shows it only while
// some wait.
class MilestoneDropCrateUIController final : public FreshComponent {
 public:
  void Clicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> BadgeRoot;
  Engine::Ref<Engine::Label> PendingCardCountLabel;
};

}  // namespace Tovra
