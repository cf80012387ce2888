#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Event.h"
#include "game/Core/BaseComponent.h"
#include "game/UI/Popup/SideGigs/Whack.h"

namespace Engine {
class Animator;
class FadeGroup;
class ParticleSystem;
}  // namespace Engine

namespace Tovra {

class HitCircle;
class PinataPicture;
class SweetShower;

// The tree in the backyard: the pinata on its rope, the bat, the guests and all that happens when the two
// meet. It knows nothing of rules, and costs no memory while it plays.
class PinataStage final : public BaseComponent {
 public:
  struct Hit {
    WhackWeight Weight = WhackWeight::Ok;
    bool IsGolden = false;
    int Candy = 0;
    // Drawn broken from now on.
    bool IsBroken = false;
    // In the world.
    Engine::Vector2 Jar;
    // Of a burst: what its ribbon says, and what it brings beside the hit.
    std::string News{};
    int BurstCandy = 0;
  };

  // At rest, with the pictures of that skin. Without one the rope hangs alone.
  void Show(std::string_view skin, bool isBroken);
  // The next one falls into its place.
  void Drop(std::string_view skin);
  // At the moment of the tap.
  void Strike(const Hit& hit);
  // Ends the wait for a gift that has come to rest.
  void OpenGift();
  // The next to swing. It comes up once the last one has gone.
  void SetBat(bool isThere, bool isGolden);
  HitCircle& Circle() const { return *_circle; }
  // Also while the circle is that of the last hit, which fades by itself.
  void SetCircleShown(bool isShown);

  int SweetsInTheAir() const;
  bool IsBusy() const;
  // Neither a burst nor the next pinata is under way.
  bool IsPinataThere() const { return !_isBurst && !_isDropping; }
  // A second tap by mistake must not skip the burst.
  bool WaitsForGift() const {
    return _isBurst && _hasGift && _whack.SecondsAfter() >= PinataBurst::GiftRests;
  }

  // The bat lands.
  Engine::Event<> OnLanded;
  // The gift of a burst is to be opened: once for each.
  Engine::Event<> OnGiftOpened;
  Engine::Event<> OnDropped;
  // A sweet has reached the jar.
  Engine::Event<> OnCollected;

  void Created() override;
  void Step() override;
  void Disabled() override;
  void Fields(Engine::FieldList& f);

 private:
  void Land();
  void ThrowOut();
  void StepBurst(float before, float now);
  void StepDrop(float seconds);
  void HoldStill(bool isStill);
  void ShowBurst(bool isShown);
  void Pose();
  void PoseBurst(float seconds);

  Whack _whack;
  Hit _hit;
  // Of the current pinata.
  std::string _skin;
  bool _isBurst = false;
  bool _hasGift = false;
  bool _isDropping = false;
  float _dropSeconds = 0;
  bool _isHeldStill = false;
  bool _showsCircle = false;
  float _idleSeconds = 0;
  const Engine::Sprite* _nextBat = nullptr;
  // The last sound of a sweet, in real time.
  double _lastCollected = 0;

  Engine::Ref<Engine::SceneObject> _scene, _rope, _celebration, _gift, _ribbon;
  Engine::Ref<Engine::FadeGroup> _light, _word;
  Engine::Ref<PinataPicture> _pinata, _bat;
  Engine::Ref<HitCircle> _circle;
  Engine::Ref<SweetShower> _sweets;
  Engine::Ref<Engine::ParticleSystem> _scraps;
  Engine::Ref<Engine::Label> _wordLabel, _candyLabel, _newsLabel, _burstCandyLabel;
  std::vector<Engine::Ref<PinataPicture>> _pieces;
  // What stands still with time.
  std::vector<Engine::Ref<Engine::SceneObject>> _lively;
  std::vector<Engine::Ref<Engine::Animator>> _guests;
};

}  // namespace Tovra
