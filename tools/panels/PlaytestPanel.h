#pragma once

#include <string>

#include "tools/panels/Panel.h"
#include "tools/playtest/EventPlaytestStatsRecorder.h"

namespace Tools::Panels {

// Begins and ends the recording of a live event, and notes how the player stands.
class PlaytestPanel final : public Panel {
 public:
  const char* Title() const override { return "Playtest"; }
  void Draw() override;

 private:
  void DrawRecording();

  Playtest::EventPlaytestStatsRecorder _recorder;
};

}  // namespace Tools::Panels
