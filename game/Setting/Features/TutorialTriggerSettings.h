#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// How far a player must have come before a tutorial may start.
struct TutorialTriggerSettings {
  void Fields(Engine::FieldList& f);

  std::string TutorialId;
  std::string LocationId;
  int TableNumber = 0;
  int MilestoneNumber = 0;
};

}  // namespace Tovra
