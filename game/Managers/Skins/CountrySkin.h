#pragma once

#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// The root of a country's art.
class CountrySkin final : public BaseComponent {
 public:
  void Fields(Engine::FieldList& f);

  std::string CountryId;
  Engine::Ref<Engine::SceneObject> Map;
};

}  // namespace Tovra
