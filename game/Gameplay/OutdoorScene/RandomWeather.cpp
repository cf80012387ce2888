/*
 * Draws a kind of weather by weight, shows the effects that belong to it and waits a random time
 * before the next draw. Refresh makes the whole change, at the start as well as when Step has run
 * the countdown out.
 */
#include "game/Gameplay/OutdoorScene/RandomWeather.h"

#include "engine/Core/Clock.h"
#include "engine/Core/Random.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RandomWeather> RegisteredRandomWeather;

}  // namespace

void RandomWeather::Refresh() {
  CurrentWeatherType = Draw();
  const bool isBoth = CurrentWeatherType == WeatherTypes::Both;
  Show(CurrentRain, RainPrefab, isBoth || CurrentWeatherType == WeatherTypes::Rain);
  Show(CurrentSnow, SnowPrefab, isBoth || CurrentWeatherType == WeatherTypes::Snow);
  // Set here and not in Step, so that a Refresh from outside starts a full wait, too.
  _secondsLeft = Engine::Random::Range(ChangeIntervalMin, ChangeIntervalMax);
}

void RandomWeather::Step() {
  _secondsLeft -= Engine::Clock::Current().FrameSeconds();
  if (_secondsLeft <= 0) Refresh();
}

void RandomWeather::Fields(Engine::FieldList& f) {
  f("RainPrefab", RainPrefab);
  f("SnowPrefab", SnowPrefab);
  f("ChangeIntervalMin", ChangeIntervalMin);
  f("ChangeIntervalMax", ChangeIntervalMax);
  f("RainWeight", RainWeight);
  f("SnowWeight", SnowWeight);
  f("BothWeight", BothWeight);
  f("NoneWeight", NoneWeight);
}

// Each type takes over the choice with its share of the total so far. Weights of 1, 0, 1 and 2 let
// both replace rain in 1 of 2 cases, and none replace either in 2 of 4, which leaves 1/4, 0, 1/4
// and 1/2. The index is cast to the type, so the array must keep the order of the enum.
WeatherTypes RandomWeather::Draw() const {
  const std::array weights{RainWeight, SnowWeight, BothWeight, NoneWeight};
  WeatherTypes choice = WeatherTypes::Rain;
  double total = 0;
  for (std::size_t type = 0; type < weights.size(); type++) {
    if (weights[type] <= 0) continue;
    total += weights[type];
    if (Engine::Random::Value() * total < weights[type]) choice = static_cast<WeatherTypes>(type);
  }
  return choice;
}

void RandomWeather::Show(Engine::Ref<Engine::SceneObject>& effect, Engine::Ref<Engine::SceneObject> prefab,
                         bool shows) {
  if (shows && prefab && !effect) effect = Engine::Instantiate(*prefab, Object());
  if (effect) effect->SetActive(shows);
}

}  // namespace Tovra
