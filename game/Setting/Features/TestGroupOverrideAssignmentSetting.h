#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// Puts one player into a group of an A/B test without a draw.
struct TestGroupOverrideAssignmentSetting {
  void Fields(Engine::FieldList& f);

  // Whether that group is B.
  bool Assigned() const { return assignedYorN == "y"; }

  std::string TestId;
  std::string HashedPlayerId;
  std::string assignedYorN;
};

}  // namespace Tovra
