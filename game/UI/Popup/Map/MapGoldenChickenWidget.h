#pragma once

#include <string>

#include "game/UI/Components/Freshness.h"

namespace Tovra {

class MapGoldenChickenVisuals;
class TransformToggle;

enum class EMapGoldenChickenWidgetViews {
  UNAVAILABLE,
  NOT_PURCHASED,
  UNLOCKED_COOLDOWN,
  UNLOCKED_READY_TO_CLAIM
};
constexpr auto EnumNames(EMapGoldenChickenWidgetViews) {
  return "UNAVAILABLE, NOT_PURCHASED, UNLOCKED_COOLDOWN, UNLOCKED_READY_TO_CLAIM";
}

// The sign below the golden chicken's nest on a country's map: her price, the time until her next egg, or
// what the egg holds.
class MapGoldenChickenWidget final : public FreshComponent {
 public:
  static EMapGoldenChickenWidgetViews ViewFor(std::string_view countryId);

  // Hides on a map without a nest.
  void ShowFor(const std::string& countryId, Engine::Ref<MapGoldenChickenVisuals> visuals);
  void Refresh();

  void Started() override;
  void Resized() override;
  void Fields(Engine::FieldList& f);

 private:
  void Clicked();

  std::string _countryId;
  Engine::Ref<MapGoldenChickenVisuals> _visuals;
  Engine::Ref<Engine::SceneObject> _root;
  Engine::Ref<TransformToggle> _views;
  Engine::Ref<Engine::Label> _price, _timeLeft, _reward;
};

}  // namespace Tovra
