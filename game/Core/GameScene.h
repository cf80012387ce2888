#pragma once

#include <cstdint>

#include "engine/Math/Vector2.h"
#include "game/Core/Singleton.h"

namespace Tovra {

// The root of the game scene.
class GameScene final : public Singleton<GameScene> {
 public:
  float WorldUnitsPerPixel() const;
  // In the world.
  Engine::Vector2 ScreenCenter() const;

  void Shake();

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Camera> camera;
  // The middle of the play area.
  Engine::Vector2 WorldCenter;
  // In trusted seconds.
  std::int64_t StartTimestamp = 0;
};

}  // namespace Tovra
