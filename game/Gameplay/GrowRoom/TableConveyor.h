#pragma once

#include <span>

#include "engine/Core/Event.h"
#include "engine/Math/Vector2.h"
#include "engine/Scene/Component.h"
#include "game/Gameplay/GrowRoom/GoodsPool.h"
#include "game/Gameplay/UnwatchedPace.h"

namespace Engine {
class ViewCulling;
}

namespace Tovra {

class ConveyorAnimator;
class ConveyorBud;
struct TableConveyorSkinSO;

// The short belt of a table or a machine, which runs up to this object's origin. Its buds stand below it.
class TableConveyor final : public Engine::Component {
 public:
  // Further goods join the newest bud.
  static constexpr int MostBuds = 24;

  std::span<const Engine::Ref<ConveyorBud>> Buds() const { return _buds.InUse(); }

  // Without the belt, buds leap straight to its end.
  void ShowBelt(bool isShown);
  void SetSpeed(float speed);
  void ApplySkin(const TableConveyorSkinSO& skin);
  // Makes the buds now that so many workers with such a cycle keep under way.
  void Prepare(int workers, double cycleSeconds);
  // It leaps from that point of the world.
  void Add(const Engine::Sprite* sprite, double value, Engine::Vector2 from, float scale = 1,
           bool isFromTap = false);
  // All arrive at once.
  void Settle();

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Event<ConveyorBud&> OnLanded;
  // Exactly once for each bud; whoever listens takes its value.
  Engine::Event<ConveyorBud&> OnArrived;

 private:
  void Arrive(ConveyorBud& bud);

  Engine::Ref<ConveyorBud> _budPreset;
  Engine::Ref<Engine::SceneObject> _budRoot;
  Engine::Ref<Engine::SpriteRenderer> _belt;
  Engine::Ref<ConveyorAnimator> _animator;
  Engine::Ref<Engine::ViewCulling> _culling;
  float _length = 0;
  float _speed = 0;

  UnwatchedPace _pace;
  GoodsPool<ConveyorBud> _buds;
  Engine::Ref<ConveyorBud> _newest;
};

}  // namespace Tovra
