#pragma once

#include <string>

#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"

namespace Tovra {

class RoomController;

// Shows the level of the room above it and whether that room wants more, and opens its details.
class RoomUpgradeButton final : public FloorControl {
 public:
  void Refresh() override;
  void Tapped();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void ForgetTexts() override { _levelLastRefresh = -1; }

  std::string _detailsScreen;
  Engine::Ref<UILabel> _levelLabel;
  Engine::Ref<Engine::SceneObject> _affordMilestoneRoot;
  Engine::Ref<Engine::SceneObject> _isBottleneckRoot;

  Engine::Ref<RoomController> _room;
  int _levelLastRefresh = -1;
};

}  // namespace Tovra
