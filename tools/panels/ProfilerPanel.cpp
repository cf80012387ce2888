/*
 * Measures and shows frame rate, load and memory, both in the panel and in a small window over the
 * picture. Step does the measuring and Draw the panel's controls; they share _isOpen, which Draw
 * sets and the next Step takes back, so the recorders exist only while the panel is drawn or the
 * overlay wants them. The frame rate label is stepped regardless, and the optional logger runs
 * only with a current location.
 */
#include "tools/panels/ProfilerPanel.h"

#include <imgui.h>

#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "game/Core/PlayedGame.h"
#include "game/Managers/Device/MemoryManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/Util/Strings.h"
#include "tools/panels/MarkedText.h"

namespace Tools::Panels {
namespace {

using namespace Tovra;

void DrawLines(const std::string& text) {
  for (const std::string_view line : Strings::Split(text, '\n')) DrawMarkedText(line);
}

}  // namespace

// The order here is the order of the lines in the text.
ProfilerUtil::ProfilerUtil() {
  _recorders.push_back(std::make_unique<FrameRateRecorderProfiler>());
  _recorders.push_back(std::make_unique<MemoryRecordProfiler>());
  _recorders.push_back(std::make_unique<MainThreadScriptsProfilerRecorder>());
  _recorders.push_back(std::make_unique<FileIORecorderProfiler>());
  _recorders.push_back(std::make_unique<NetworkRecordProfiler>());
}

// Recorders append to the text, so it must be emptied first or it would grow with each frame.
void ProfilerUtil::Step() {
  _text.clear();
  for (const auto& recorder : _recorders) recorder->ExecuteProfiling(_text);
}

void ProfilerPanel::Draw() {
  _isOpen = true;
  ImGui::Checkbox("Profiler over the picture", &_showsProfiler);
  ImGui::Checkbox("Frame rate over the picture", &_showsFrameRate);
  bool logs = _logger.has_value();
  if (ImGui::Checkbox("Log the frame rate every 5 seconds", &logs)) {
    // Ticking the box makes a new logger, so its counting starts afresh; unticking leaves none,
    // which is how Step knows not to log.
    _logger.reset();
    if (logs) _logger.emplace();
  }
  ImGui::PushTextWrapPos(0);
  ImGui::TextUnformatted(_lastLine.c_str());
  ImGui::PopTextWrapPos();

  ImGui::Separator();
  DrawMarkedText(_frameRate.Text());
  // Step makes the profiler, so there may be none yet when the panel is first drawn.
  if (_profiler) DrawLines(_profiler->Text());

  ImGui::Separator();
  const Engine::DeviceFacts& facts = Engine::Platform::Current().device().Facts();
  DrawMarkedText(Format("System Memory Size: {0}MB", facts.SystemMegabytes));
  DrawMarkedText(Format("Graphics Memory Size: {0}MB", facts.GraphicsMegabytes));
  if (ImGui::Button("Unload unused pictures")) {
    SoundManager::Play("Glass-Ping");
    if (const auto memory = MemoryManager::Instance()) memory->UnloadUnusedTextures();
  }
}

void ProfilerPanel::Step() {
  const Engine::Clock& clock = Engine::Clock::Current();
  _frameRate.Step(clock.FrameSeconds(), clock.RealFrameSeconds());
  const auto& location = PlayedGame::State()->CurrentLocationState();
  if (_logger && location) {
    const auto line =
        _logger->Step(clock.FrameSeconds(), location->LocationId, location->AssignedPlotCount());
    // The logger returns a line only now and then; it is kept so that Draw can show the last one
    // in between.
    if (line) Quelmar::Dev::Log(_lastLine = *line);
  }

  // The exchange stands first so that the mark is cleared in every Step, even while the overlay is
  // on. Were it left set, the recorders would go on working after the panel closed. Dropping the
  // profiler also drops its counts and averages.
  if (!std::exchange(_isOpen, false) && !_showsProfiler) {
    _profiler.reset();
  } else {
    if (!_profiler) _profiler.emplace();
    _profiler->Step();
  }
  if (_showsProfiler || _showsFrameRate) DrawOverPicture();
}

// Call it only after Step has seen to the profiler: with _showsProfiler set, _profiler is used
// without a check. The window takes no input, so clicks pass through to what lies beneath.
void ProfilerPanel::DrawOverPicture() const {
  ImGui::SetNextWindowPos({24, 24});
  ImGui::SetNextWindowBgAlpha(0.7f);
  ImGui::Begin("Figures", nullptr,
               ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoInputs |
                   ImGuiWindowFlags_NoFocusOnAppearing);
  if (_showsFrameRate) DrawMarkedText(_frameRate.Text());
  if (_showsProfiler) DrawLines(_profiler->Text());
  ImGui::End();
}

}  // namespace Tools::Panels
