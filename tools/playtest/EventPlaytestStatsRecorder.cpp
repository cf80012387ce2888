/*
 * Keeps one recording of a live event in the preferences and mirrors it to the game server.
 * StartRecording stores a new id and clears what the last recording left, then asks for a
 * worksheet, whose name arrives later in a reply. After that, Snapshot reads the event and
 * RecordSnapshot appends the row. Since the state sits in the preferences under fixed keys, all
 * instances share one recording, and it goes on after a restart.
 */
#include "tools/playtest/EventPlaytestStatsRecorder.h"

#include <limits>

#include "engine/Core/NumberText.h"
#include "engine/Core/Random.h"
#include "engine/Storage/Preferences.h"
#include "game/Online/ApiRequest.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/Util/CryptoHelper.h"

namespace Tools::Playtest {
namespace {

using namespace Tovra;

constexpr std::string_view EventKey = "epsr_ev_id";
constexpr std::string_view RecordingKey = "epsr_recording_id";
constexpr std::string_view RowKey = "epsr_row";
constexpr std::string_view DataKey = "epsr_snapshotData";
constexpr std::string_view SheetKey = "epsr_runSheetName";

Engine::Preferences& Stored() { return Engine::Preferences::Current(); }

}  // namespace

using Recorder = EventPlaytestStatsRecorder;

std::string Recorder::RecordingEventId() { return Stored().GetString(EventKey); }
std::string Recorder::CurrentRecordingId() { return Stored().GetString(RecordingKey); }
int Recorder::RecordingNextRowId() { return Stored().GetInt(RowKey); }
std::string Recorder::CurrentSnapshotData() { return Stored().GetString(DataKey); }
std::string Recorder::CurrentRunSheetName() { return Stored().GetString(SheetKey); }

std::string Recorder::NewRecordingId() {
  // The factor spreads the number over the whole range of float, with both signs, and the hash of
  // its text is the id.
  const float number = Engine::Random::Range(-1.0f, 1.0f) * std::numeric_limits<float>::max();
  return CryptoHelper::Sha1(Engine::FloatText(number));
}

std::string Recorder::StartRecording(std::string_view eventId) {
  std::string id = NewRecordingId();
  Stored().SetString(EventKey, std::string(eventId));
  Stored().SetInt(RowKey, 0);
  Stored().SetString(RecordingKey, id);
  Stored().SetString(DataKey, "");
  // That of the last recording is another's.
  Stored().SetString(SheetKey, "");
  Stored().Flush();
  // Comes last, as it reads the event and the recording id back from the preferences.
  InitAutomatedRecording();
  return id;
}

void Recorder::StopRecording() {
  // An empty id is what IsRecording takes for stopped. The event, the row number and the sheet
  // name stay until the next start.
  Stored().SetString(RecordingKey, "");
  Stored().SetString(DataKey, "");
  Stored().Flush();
}

std::optional<EventStatsSnapshot> Recorder::Snapshot() {
  const auto& active = EventQueries::ActivePlayerEvent();
  // When neither is found the result is none, which RecordSnapshot accepts without recording
  // anything.
  const auto& event = active ? active : EventQueries::FindEventState(RecordingEventId());
  if (!event) return {};
  return EventStatsSnapshot::FromEventState(*event);
}

void Recorder::RecordSnapshot(const std::optional<EventStatsSnapshot>& snapshot) {
  if (!snapshot) return;
  const std::string row = snapshot->ToTabSeparated();
  // The row is stored before it is sent, so a request that fails costs only the server's copy.
  Stored().SetInt(RowKey, RecordingNextRowId() + 1);
  Stored().SetString(DataKey, CurrentSnapshotData() + row + "\n");
  Stored().Flush();
  RecordToSheet(row);
}

void Recorder::InitAutomatedRecording() {
  auto request = MakeRequest();
  if (!request) return;
  request->AddField("isInit", "true");
  // The id is captured by value, as it was when the request was made. Stopping empties the stored
  // one, so a reply that comes after that is dropped too.
  request->SetCallback([recording = CurrentRecordingId()](const ApiResponse& reply) {
    TellOfFailure(reply,
                  "EventPlaytestStatsRecorder::InitAutomatedRecording There was a problem creating the run "
                  "worksheet");
    // Another recording may have begun meanwhile.
    if (!reply.ContainsKey("sheetName") || recording != CurrentRecordingId()) return;
    Stored().SetString(SheetKey, reply.Get("sheetName").Text);
    Stored().Flush();
  });
  request->Send(_lifetime);
}

void Recorder::RecordToSheet(const std::string& row) {
  auto request = MakeRequest();
  if (!request) return;
  request->AddField("snapshotTabSeparated", row);
  // Until the worksheet's name has arrived, rows go out without one.
  if (std::string sheet = CurrentRunSheetName(); !sheet.empty())
    request->AddField("sheetName", std::move(sheet));
  request->SetCallback([](const ApiResponse& reply) {
    TellOfFailure(reply,
                  "EventPlaytestStatsRecorder::RecordToSheet There was a problem recording the snapshot");
  });
  request->Send(_lifetime);
}

std::optional<ApiRequest> Recorder::MakeRequest() {
  const auto& event = EventQueries::FindEventSetting(RecordingEventId());
  if (!event) return {};
  std::optional<ApiRequest> request(std::in_place, "/admin/playtest-recorder");
  request->AddField("balanceId", event->BalanceKey());
  request->AddField("durationDays", Engine::FloatText(event->DurationDays));
  return request;
}

void Recorder::TellOfFailure(const ApiResponse& reply, std::string_view message) {
  // An error is told even beside "success", and a reply with neither counts as a failure too, told
  // without a reason.
  const bool hasReason = reply.ContainsKey("error");
  if (!hasReason && reply.ContainsKey("success")) return;
  std::string text(message);
  if (hasReason) text += ": " + reply.Get("error").Text;
  if (const auto messages = OverlayMessageManager::InstanceTryFind()) messages->Show(text);
}

}  // namespace Tools::Playtest
