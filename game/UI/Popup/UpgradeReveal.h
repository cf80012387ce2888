#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "engine/Scene/Component.h"

namespace Engine {
class ClipPlayer;
class FadeGroup;
}  // namespace Engine

namespace Tovra {

class AnimatedStrainCardCountdown;
class DelayStart;

enum class AnimationSteps { Appear, CardsDrain, StatsAppear, Finished };

// The timeline on which a screen celebrates a card's new level, or a location's renovation. It is the root of
// "Screens/Parts/Reveal" and runs while that is shown. Each DelayStart below it appears at its time, and a
// clip on the same object is posed from then on, so that a tap can jump ahead.
class UpgradeReveal final : public Engine::Component {
 public:
  struct SoundTrigger {
    void Fields(Engine::FieldList& f);

    std::string SoundName;
    float Time = 0;
  };

  float AnimationTime() const { return _time; }
  AnimationSteps CurrentStep() const;

  // Back to the first pose; the screen calls it before it shows.
  void Begin(std::string_view name, int newLevel, int cardsSpent);
  void Begin(std::string_view name, std::string_view headline);
  void SetHeadline(std::string_view headline);
  // Jumps to the end of the running step. After the last, it hides the screen.
  void Tapped();

  void Step() override;
  void Fields(Engine::FieldList& f);

  float FadeInTime = 0;
  float AppearEndTime = 0;
  float CardsDrainEndTime = 0;
  float StatsAppearEndTime = 0;
  std::vector<SoundTrigger> SoundTriggers;

 private:
  struct Part {
    Engine::Ref<DelayStart> Start;
    Engine::Ref<Engine::ClipPlayer> Motion;
    float PosedAt = -1;
  };

  void Pose();
  void PlayDueSounds();

  Engine::Ref<Engine::FadeGroup> _fade;
  Engine::Ref<Engine::Label> _name, _headline;
  Engine::Ref<AnimatedStrainCardCountdown> _countdown;
  std::vector<Part> _parts;
  // The triggers stand in the order of their times.
  std::size_t _nextSound = 0;
  float _time = 0;
};

}  // namespace Tovra
