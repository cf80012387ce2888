#pragma once

#include <vector>

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"
#include "game/Gameplay/GrowRoom/GoodsPool.h"

namespace Tovra {

class ConveyorAnimator;
class LocationSkin;
class PlotGroupComponent;
class TopConveyorBud;
struct ConveyorSkinSO;

// The long belt that carries the rows' loads to the processing room's bin. Its rectangle is the belt's.
class GrowRoomTopConveyor final : public BaseComponent {
 public:
  // What lands closer than this to a passing crate goes into that one, so that crates never pile up and the
  // longest amounts above them stay apart. Larger crates need as much more.
  static constexpr float CrateSpacing = 110;

  std::span<const Engine::Ref<TopConveyorBud>> Loads() const { return _loads.InUse(); }

  // The load lands on the belt above that point of the world. It belongs to the row's location.
  void SpawnBud(const Engine::Sprite* sprite, double value, Engine::Vector2 position,
                const PlotGroupComponent& row, float delay = 0);
  // Credits every load at once, also those that have not landed yet.
  void RemoveBuds();
  // From the grow room's left end.
  void Resize(float width);
  void ApplySkin(const LocationSkin& skin);

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<ConveyorAnimator> conveyorAnimator;
  Engine::Ref<Engine::SceneObject> BudRoot;

 private:
  struct Toss {
    Engine::Ptr<GrowLocationState> Location;
    const Engine::Sprite* Bud = nullptr;
    double Value = 0;
    float X = 0;
    float Delay = 0;
    bool IsSuper = false;
  };

  void Land(const Toss& toss);

  Engine::Ref<TopConveyorBud> _loadPreset;
  Engine::Ref<Engine::SpriteRenderer> _base;
  Engine::Ref<Engine::SpriteRenderer> _end;

  Engine::Ptr<ConveyorSkinSO> _plainSkin;
  std::vector<Toss> _tosses;
  GoodsPool<TopConveyorBud> _loads;
};

}  // namespace Tovra
