#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// How far the price of using a manager again at a location has risen.
struct ManagerReuseState {
  void Fields(Engine::FieldList& f);

  int CurrentReuseStep = 0;
  std::string IdCombination;
};

}  // namespace Tovra
