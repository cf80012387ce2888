#pragma once

#include <optional>
#include <string>

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class Animator;
class SpriteRenderer;
}  // namespace Engine

namespace Tovra {

// The golden chicken's corner of the shop: a shut coop while she is on sale, and then her nest. A tap leads
// to her eggs. Whoever knocks at the coop hears her first, and sees the offer when he taps after that.
class GoldenChickenDispensaryController final : public BaseComponent {
 public:
  void Refresh();
  bool IsMovingIn() const { return _act.IsRunning(); }

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void OnUnlocked(const Engine::Ptr<IGoldenChickenController>& chicken);
  void OnRewardAvailable(const Engine::Ptr<IGoldenChickenController>& chicken);
  void Tapped();
  // Takes the player there and lets her out of the coop.
  Engine::Routine<> MoveIn();
  // Where her corner cannot be shown.
  Engine::Routine<> Introduce(std::string countryId);
  Engine::Routine<> Lay();
  bool IsHere(const IGoldenChickenController& chicken) const;

  Engine::Ref<Engine::ClipPlayer> _coop;
  Engine::Ref<Engine::SceneObject> _nest, _egg, _button;
  Engine::Ref<Engine::Animator> _hen;
  Engine::Ref<Engine::SpriteRenderer> _hat;
  Engine::Ref<Engine::SceneObject> _arrivalEffect;

  Engine::RoutineHandle _act;
  std::optional<double> _knockedAt;
};

}  // namespace Tovra
