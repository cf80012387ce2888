/*
 * Shows one of two views, chosen by whether the recorder is recording: a start button for the live
 * or active event, or the running recording with its sheet, rows and buttons. Starting and
 * stopping go through the panel's own recorder, while the state is read back through the
 * recorder's static functions, so the view changes as soon as Draw next asks them.
 */
#include "tools/panels/PlaytestPanel.h"

#include <imgui.h>

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventQueries.h"
#include "tools/panels/MarkedText.h"

namespace Tools::Panels {

using Recorder = Playtest::EventPlaytestStatsRecorder;

void PlaytestPanel::Draw() {
  if (Recorder::IsRecording()) return DrawRecording();
  const auto& event = Tovra::EventQueries::LiveOrActiveEventSetting();
  if (!event) return DrawMarkedText("There is no live event to record.");
  DrawMarkedText("Event: " + event->Key);
  if (ImGui::Button("Start recording")) _recorder.StartRecording(event->Key);
}

void PlaytestPanel::DrawRecording() {
  DrawMarkedText("Event: " + Recorder::RecordingEventId());
  const std::string sheet = Recorder::CurrentRunSheetName();
  DrawMarkedText(sheet.empty() ? "<color=red>The server has given no sheet." : "Sheet: " + sheet);
  DrawMarkedText(Format("Rows: {0}", Recorder::RecordingNextRowId()));
  const auto snapshot = Recorder::Snapshot();
  // Without a snapshot the button is greyed out and cannot be pressed, so RecordSnapshot is called
  // only with one. Copying and stopping remain possible.
  ImGui::BeginDisabled(!snapshot);
  if (ImGui::Button("Record a row")) _recorder.RecordSnapshot(snapshot);
  ImGui::EndDisabled();
  ImGui::SameLine();
  if (ImGui::Button("Copy all rows"))
    Engine::Platform::Current().device().SetClipboardText(Recorder::CurrentSnapshotData());
  ImGui::SameLine();
  if (ImGui::Button("Stop and forget them")) _recorder.StopRecording();
  if (!snapshot) DrawMarkedText("The player has not joined the event.");
  if (snapshot && !Tovra::EventQueries::IsCurrentLocationEvent())
    DrawMarkedText("<color=red>The player is away, so the seeds in a row are those of home.");
}

}  // namespace Tools::Panels
