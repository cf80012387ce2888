#pragma once

#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"

namespace Tovra {

// How far a player must have come before a tutorial may start.
struct TutorialTriggerSettings {
  void Fields(Engine::FieldList& f);

  static Engine::Ptr<TutorialTriggerSettings> ById(std::string_view id);
  // Also for a player who has gone past the location, or has renovated it more than once.
  bool AreConditionsMet() const;

  std::string TutorialId;
  std::string LocationId;
  int TableNumber = 0;
  int MilestoneNumber = 0;
};

}  // namespace Tovra
