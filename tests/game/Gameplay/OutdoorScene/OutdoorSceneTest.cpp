/*
 * Builds emitters and weather from small pieces of markup and checks the timing of emissions, the
 * spread after prewarming and the share of rain. No floor is needed; the behaviour follows from
 * the attributes in the markup and the time that is run.
 */
#include "engine/Core/Random.h"
#include "game/Gameplay/OutdoorScene/OutdoorSceneElement.h"
#include "game/Gameplay/OutdoorScene/OutdoorSceneEmitter.h"
#include "game/Gameplay/OutdoorScene/RandomWeather.h"
#include "tests/support/StageTest.h"

namespace Tovra {
namespace {

struct OutdoorSceneTest : StageTest {
  OutdoorSceneEmitter& Emitter(const std::string& settings) {
    return *Engine::FindOn<OutdoorSceneEmitter>(
        Build("<OutdoorSceneEmitter " + settings +
              R"(><MovingOutdoorElement bind="ElementPool" Speed="600"/></OutdoorSceneEmitter>)"));
  }
};

TEST_F(OutdoorSceneTest, APrewarmedEmitterHasItsElementsSpreadOut) {
  OutdoorSceneEmitter& emitter = Emitter(R"(LoopType="Loop" Frequency="5")");
  emitter.Prewarm();
  std::vector<float> ages;
  for (const auto& element : Engine::FindAllBelow<MovingOutdoorElement>(emitter.Object())) {
    // At a speed of 600, position divided by 600 is the time travelled: 2400 means 4 seconds. The
    // pool's first element is the template from the markup and is left out.
    if (element != emitter.ElementPool[0]) ages.push_back(element->transform().Position().X / 600);
  }
  EXPECT_THAT(ages, testing::ElementsAre(0, 4, 9, 14, 19, 24, 29));
}

TEST_F(OutdoorSceneTest, AnEmitterKeepsItsRhythmAndOneWithoutAFrequencyDoesNotFlood) {
  // In 9.9 seconds a frequency of 3 emits at 0, 3, 6 and 9, or three times without the one at the
  // start. With no frequency given, 20 emissions amount to about two a second.
  const std::pair<const char*, int> cases[] = {{R"(LoopType="Once")", 1},
                                               {R"(LoopType="Loop" Frequency="3")", 4},
                                               {R"(LoopType="Loop" Frequency="3" EmitOnStart="false")", 3},
                                               {R"(LoopType="Loop")", 20}};
  for (const auto& [settings, count] : cases) {
    const OutdoorSceneEmitter& emitter = Emitter(settings);
    RunFor(9.9);
    EXPECT_EQ(emitter.EmitCount, count) << settings;
  }
}

TEST_F(OutdoorSceneTest, WeatherComesByItsWeightsAndShowsItsEffects) {
  Engine::Random::Seed(1);
  RandomWeather& weather =
      *Engine::FindOn<RandomWeather>(Build(R"(<RandomWeather RainWeight="1" NoneWeight="3">
      <Object bind="RainPrefab" active="false"/><Object bind="SnowPrefab" active="false"/></RandomWeather>)"));
  int rains = 0;
  for (int count = 0; count < 2000; count++) {
    weather.Refresh();
    rains += weather.CurrentRain && weather.CurrentRain->IsActive();
  }
  // Weights of 1 and 3 make a quarter of 2000, so 500 rains are expected. The deviation is about
  // 19, so 60 leaves room for roughly three of them, and the fixed seed makes the result
  // repeatable.
  EXPECT_NEAR(rains, 500, 60);
  // The markup supplies two children, so 2000 refreshes have added just one and must be reusing
  // it.
  EXPECT_EQ(weather.Object().ChildCount(), 3);
}

}  // namespace
}  // namespace Tovra
