#pragma once

#include <string>

#include "tools/panels/Panel.h"

namespace Tools::Panels {

// The power stations' generators, each of which sells its next level as it does to players.
class PowerStationShortcuts final : public Panel {
 public:
  static void TryPayGenerator(const std::string& stationId, const std::string& generatorId);

  const char* Title() const override { return "Power stations"; }
  void Draw() override;
};

}  // namespace Tools::Panels
