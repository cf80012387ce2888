#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

enum class WeatherTypes { Rain = 0, Snow = 1, Both = 2, None = 3 };

// Changes between rain, snow, both and a clear sky now and then.
class RandomWeather final : public Engine::Component {
 public:
  void Refresh();

  void Started() override { Refresh(); }
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> RainPrefab;
  Engine::Ref<Engine::SceneObject> SnowPrefab;
  WeatherTypes CurrentWeatherType = WeatherTypes::None;
  float ChangeIntervalMin = 30;
  float ChangeIntervalMax = 300;
  // With all of them 0 it rains.
  int RainWeight = 0;
  int SnowWeight = 0;
  int BothWeight = 0;
  int NoneWeight = 0;
  // Made when first needed, and hidden in other weather.
  Engine::Ref<Engine::SceneObject> CurrentRain;
  Engine::Ref<Engine::SceneObject> CurrentSnow;

 private:
  WeatherTypes Draw() const;
  void Show(Engine::Ref<Engine::SceneObject>& effect, Engine::Ref<Engine::SceneObject> prefab, bool shows);

  float _secondsLeft = 0;
};

}  // namespace Tovra
