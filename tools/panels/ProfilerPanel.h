#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "tools/panels/BotFPSLogger.h"
#include "tools/panels/FPSLabel.h"
#include "tools/panels/Panel.h"
#include "tools/panels/ProfilerRecorders.h"

namespace Tools::Panels {

// All recorders at work. Their text is made anew in each frame.
class ProfilerUtil {
 public:
  ProfilerUtil();

  const std::string& Text() const { return _text; }
  void Step();

 private:
  std::vector<std::unique_ptr<IProfilerRecorder>> _recorders;
  std::string _text;
};

// Frame rate, load and memory, over the picture on request. What is not shown is not measured.
class ProfilerPanel final : public Panel {
 public:
  void SetOverPicture(bool isShown) { _showsProfiler = _showsFrameRate = isShown; }

  const char* Title() const override { return "Profiler"; }
  void Draw() override;
  void Step() override;

 private:
  void DrawOverPicture() const;

  std::optional<ProfilerUtil> _profiler;
  bool _isOpen = false;
  bool _showsProfiler = false;
  bool _showsFrameRate = false;
  std::optional<BotFPSLogger> _logger;
  std::string _lastLine;
  FPSLabel _frameRate;
};

}  // namespace Tools::Panels
