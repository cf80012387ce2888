#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Core/Mortal.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "tools/playtest/EventStatsSnapshot.h"

namespace Tovra {
class ApiRequest;
class ApiResponse;
}  // namespace Tovra

namespace Tools::Playtest {

// Records how somebody plays a live event, a row at a time. The rows outlast the program, and the game server
// keeps a copy in a sheet of the recording's own.
class EventPlaytestStatsRecorder {
 public:
  static std::string RecordingEventId();
  static std::string CurrentRecordingId();
  static int RecordingNextRowId();
  // The rows so far.
  static std::string CurrentSnapshotData();
  static std::string CurrentRunSheetName();
  static bool IsRecording() { return !CurrentRecordingId().empty(); }
  static std::string NewRecordingId();

  // Gives the recording's id.
  std::string StartRecording(std::string_view eventId);
  void StopRecording();
  // Of the event that the player is in, else of the recorded one.
  static std::optional<EventStatsSnapshot> Snapshot();
  void RecordSnapshot(const std::optional<EventStatsSnapshot>& snapshot);

 private:
  void InitAutomatedRecording();
  void RecordToSheet(const std::string& row);
  // None for an event that is no longer configured.
  static std::optional<Tovra::ApiRequest> MakeRequest();
  // What the request was for stands in the message.
  static void TellOfFailure(const Tovra::ApiResponse& reply, std::string_view message);

  Engine::Lifetime _lifetime;
};

}  // namespace Tools::Playtest
