#pragma once

#include <vector>

#include "game/Core/BaseComponent.h"

namespace Tovra {

class OutdoorSceneElement;

enum class EmitFrequencyType { Once, Loop, LoopVariance };

constexpr auto EnumNames(EmitFrequencyType) { return "Once, Loop, LoopVariance"; }

// Sends things on their way past the building, one of its templates at a time.
class OutdoorSceneEmitter final : public BaseComponent {
 public:
  // None without templates.
  Engine::Ref<OutdoorSceneElement> Emit();
  void SetNextEmitTime();
  // Fills the scene as if it had been running already.
  void Prewarm();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  EmitFrequencyType LoopType = EmitFrequencyType::Once;
  // In seconds from one to the next.
  float Frequency = 0;
  float FrequencyVariance = 0;
  bool PreWarmOnStart = false;
  float PreWarmSeconds = 30;
  bool EmitOnStart = true;
  // At the right end of the scene.
  bool IsInMaxPosition = false;
  std::vector<Engine::Ref<OutdoorSceneElement>> ElementPool;
  float TimeSinceEmit = 0;
  float NextEmitTime = 0;
  int EmitCount = 0;

 private:
  // One that has left the scene, or else a new copy.
  OutdoorSceneElement& Obtain(OutdoorSceneElement& original);

  struct Made {
    Engine::Ref<OutdoorSceneElement> Original;
    Engine::Ref<OutdoorSceneElement> Element;
  };

  std::vector<Made> _made;
};

}  // namespace Tovra
