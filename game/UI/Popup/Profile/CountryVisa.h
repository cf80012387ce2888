#pragma once

#include <string>
#include <vector>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// A country's page in a passport: its stamp, with a dot for each town, or an empty place for one where the
// player has not been.
class CountryVisa final : public BaseComponent {
 public:
  // Whose furthest town is that one, by its place among all.
  void Show(int furthestTown);

  void Fields(Engine::FieldList& f);

  std::string CountryId;

 private:
  Engine::Ref<Engine::SceneObject> _stamp, _locked;
  // The first child of each covers the dot of a town that is still to come.
  std::vector<Engine::Ref<Engine::SceneObject>> _towns;
};

}  // namespace Tovra
