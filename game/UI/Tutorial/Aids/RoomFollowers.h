#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class TransformFollowTarget;

// Keeps the follower on its object with a room of the floor, also when that is built anew.
class RoomFollower : public BaseComponent {
 public:
  void Created() override;
  void Step() override;

 private:
  virtual Engine::Ref<Engine::SceneObject> Room() const = 0;

  Engine::Ref<TransformFollowTarget> _followTarget;
};

class FollowGrowRoom final : public RoomFollower {
  Engine::Ref<Engine::SceneObject> Room() const override;
};

class FollowProcessingRoom final : public RoomFollower {
  Engine::Ref<Engine::SceneObject> Room() const override;
};

class FollowDispensary final : public RoomFollower {
  Engine::Ref<Engine::SceneObject> Room() const override;
};

}  // namespace Tovra
