#pragma once

#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// The root of a country's art.
class CountrySkin final : public BaseComponent {
 public:
  void Fields(Engine::FieldList& f);

  std::string CountryId;
  // None for a country that has not been drawn yet, or whose map could not be had.
  Engine::Ref<Engine::SceneObject> Map;
};

}  // namespace Tovra
