/*
 * Sends copies of its templates into the scene at intervals, and reuses those that have gone
 * inactive. Started hides the templates and draws the first interval, then prewarms or emits one,
 * and Step counts the time up to the next. Emit itself restarts that count and draws the next
 * interval, so a call from elsewhere also shifts the schedule.
 */
#include "game/Gameplay/OutdoorScene/OutdoorSceneEmitter.h"

#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/OutdoorScene/OutdoorSceneController.h"
#include "game/Gameplay/OutdoorScene/OutdoorSceneElement.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<OutdoorSceneEmitter> RegisteredOutdoorSceneEmitter;

// A loop without a frequency would make one in every frame.
constexpr float ShortestIntervalSeconds = 0.5f;
constexpr float DistanceFromRightEnd = 500;
// Bounds the loop in Prewarm, which takes one pass for each second.
constexpr float LongestPrewarmSeconds = 3600;

}  // namespace

// The schedule and the count move on even if the drawn entry is null or the scene is missing, so a
// Once emitter has then used up its turn. An empty pool changes nothing.
Engine::Ref<OutdoorSceneElement> OutdoorSceneEmitter::Emit() {
  if (ElementPool.empty()) return nullptr;
  const auto original = ElementPool[Engine::Random::Range(0, static_cast<int>(ElementPool.size()))];
  SetNextEmitTime();
  TimeSinceEmit = 0;
  EmitCount++;
  const bool hasScene = GameScene::Instance() && GameScene::Instance()->Outdoors;
  if (!original || (IsInMaxPosition && !hasScene)) return nullptr;

  OutdoorSceneElement& element = Obtain(*original);
  Engine::Vector2 position = original->transform().Position();
  // Adds the scene's right end to the template's own offset. With that end at 4000 and an unscaled
  // emitter at 1000, 3500 in the world becomes 2500 here, and a template at 40 puts the element at
  // 2540.
  if (IsInMaxPosition)
    position.X += transform().ToLocal({GameScene::Instance()->Outdoors->MaX() - DistanceFromRightEnd, 0}).X;
  element.transform().SetPosition(position);
  element.Object().SetActive(true);
  element.OnEmitted();
  return element;
}

// A frequency of 10 with a variance of 3 gives 7 to 13 seconds under LoopVariance, and exactly 10
// otherwise.
void OutdoorSceneEmitter::SetNextEmitTime() {
  const float spread = LoopType == EmitFrequencyType::LoopVariance ? FrequencyVariance : 0;
  NextEmitTime = std::max(Frequency + Engine::Random::Range(-spread, spread), ShortestIntervalSeconds);
}

// The age serves as travel time, so the elements end up spread along the way. With a steady
// interval of 10 and 30 seconds to fill, they have travelled 0, 9, 19 and 29 seconds.
void OutdoorSceneEmitter::Prewarm() {
  Emit();
  float clock = 0;
  for (float age = 0; age <= std::min(PreWarmSeconds, LongestPrewarmSeconds); age++) {
    if (++clock < NextEmitTime) continue;
    clock = 0;
    if (const auto element = Emit()) element->MoveByTime(age);
  }
}

void OutdoorSceneEmitter::Started() {
  for (const Engine::Ref<OutdoorSceneElement>& original : ElementPool) {
    if (original) original->Object().SetActive(false);
  }
  SetNextEmitTime();
  if (PreWarmOnStart) {
    Prewarm();
  } else if (EmitOnStart) {
    Emit();
  }
}

void OutdoorSceneEmitter::Step() {
  // If Started has emitted, that was the one. Otherwise it comes here after the first interval.
  if (LoopType == EmitFrequencyType::Once && EmitCount > 0) return;
  TimeSinceEmit += Engine::Clock::Current().SmoothFrameSeconds();
  if (TimeSinceEmit >= NextEmitTime) Emit();
}

void OutdoorSceneEmitter::Fields(Engine::FieldList& f) {
  f("LoopType", LoopType);
  f("Frequency", Frequency);
  f("FrequencyVariance", FrequencyVariance);
  f("PreWarmOnStart", PreWarmOnStart);
  f("PreWarmSeconds", PreWarmSeconds);
  f("EmitOnStart", EmitOnStart);
  f("IsInMaxPosition", IsInMaxPosition);
  f("ElementPool", ElementPool);
}

// A copy is matched to its own template, so it never comes back as another. The list grows only
// while all copies of that template are still active.
OutdoorSceneElement& OutdoorSceneEmitter::Obtain(OutdoorSceneElement& original) {
  for (const auto& [source, element] : _made) {
    if (source.Get() == &original && element && !element->Object().IsActive()) return *element;
  }
  return *_made.emplace_back(Made{original, Engine::Instantiate(original, Object())}).Element;
}

}  // namespace Tovra
