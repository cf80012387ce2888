#pragma once

#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

class RoomController;

// Shows the level of the room above it and whether that room wants more, and opens its details.
class RoomUpgradeButton final : public BaseComponent {
 public:
  void Tapped();

  void Started() override;
  void Enabled() override { _isStale = true; }
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  void RefreshButton();

  std::string _detailsScreen;
  Engine::Ref<UILabel> _levelLabel;
  Engine::Ref<Engine::SceneObject> _affordMilestoneRoot;
  Engine::Ref<Engine::SceneObject> _isBottleneckRoot;

  Engine::Ref<RoomController> _room;
  int _levelLastRefresh = -1;
  bool _isStale = true;
};

}  // namespace Tovra
