#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// An A/B test, and who may be drawn into its group B.
struct TestGroupSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string TestId;
  float Odds = 0;
  int Version = 0;
  int NewPlayerOnly = 0;
  std::int64_t StartTimestamp = 0;
  std::int64_t EndTimestamp = 0;
  std::string MinimumReleaseVersion;
};

}  // namespace Tovra
