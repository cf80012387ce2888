#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseComponent.h"

namespace Tovra {

class TransformToggle;

enum class EMapTravelAnimationType { PLANE, ROCKET };
constexpr auto EnumNames(EMapTravelAnimationType) { return "PLANE, ROCKET"; }

// Covers the map while that of another country is on its way.
class MapTravelAnimation final : public BaseComponent {
 public:
  // In seconds; a shorter flight would only flicker.
  static constexpr double MIN_LOADING_TIME = 1;

  // A rocket wherever one of the two countries needs it.
  static EMapTravelAnimationType TypeBetween(std::string_view countryId, std::string_view otherId);

  void Show(std::string_view from, const std::string& to);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TransformToggle> _types;
  Engine::Ref<Engine::Image> _countryFlag;
  Engine::Ref<Engine::Label> _countryNameLabel;
};

}  // namespace Tovra
