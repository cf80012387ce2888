#include "server/Playtests.h"

#include "server/Call.h"

namespace Server {
namespace {

// What a sheet or a row takes beside its text.
constexpr std::size_t BytesAround = 200;

// Begins a sheet for a recording, or adds a row to one.
Data RecordPlaytest(const Call& call) {
  const std::string balance = call.Key("balanceId");
  Playtests playtests(call.database);
  if (call.Field("isInit") == "true") {
    call.Keep(BytesAround + balance.size());
    return {{"success", Text("1")}, {"sheetName", Text(playtests.Begin(call.Sender, balance, call.Now))}};
  }
  const std::string_view row = call.Required("snapshotTabSeparated");
  call.Keep(BytesAround + row.size());
  if (playtests.AddRow(call.Sender, balance, call.Field("sheetName"), row)) return {{"success", Text("1")}};
  return {{"error", Text("There is no such worksheet, or this is not one row")}};
}

const PathRegistration PlaytestPath("admin/playtest-recorder", RecordPlaytest);

}  // namespace
}  // namespace Server
