#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// The side of an A/B test that the player is on.
struct TestGroupData {
  void Fields(Engine::FieldList& f);

  std::string TestId;
  int Version = 0;
  bool IsAssigned = false;
};

}  // namespace Tovra
