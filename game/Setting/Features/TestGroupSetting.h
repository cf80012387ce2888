#pragma once

#include <cstdint>
#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Core/Version.h"

namespace Tovra {

// An A/B test, and who may be drawn into its group B.
struct TestGroupSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsNewPlayerOnly() const { return NewPlayerOnly > 0; }
  bool IsLive(std::int64_t now) const { return StartTimestamp <= now && now <= EndTimestamp; }
  // By the trusted clock.
  bool IsLive() const;
  Tovra::Version MinReleaseVersion() const;

  std::string TestId;
  // The chance of group B, in percent.
  float Odds = 0;
  int Version = 0;
  int NewPlayerOnly = 0;
  std::int64_t StartTimestamp = 0;
  std::int64_t EndTimestamp = 0;
  std::string MinimumReleaseVersion;
};

}  // namespace Tovra
