/*
 * Runs single statements on a database file that is opened by the first of them, and begins anew
 * when the file is damaged. Run hands over to OpenAndRun, which calls Open while there is no
 * connection. Check throws Damage for a corrupt file; Run then closes it, sets it aside and tries
 * the statement once more. A second failure goes to the caller.
 */
#include "server/Database.h"

#include <sqlite3.h>

#include <stdexcept>

#include "engine/Core/Log.h"
#include "engine/Core/Owned.h"
#include "engine/Storage/Files.h"

namespace Server {
namespace {

constexpr int BusyMilliseconds = 1000;

// Run at each opening, hence IF NOT EXISTS. SQLite reads the file only when a statement needs it,
// so a file that is no database shows here at the latest.
constexpr const char* Tables = R"(
  CREATE TABLE IF NOT EXISTS accounts (
    player TEXT PRIMARY KEY, platform TEXT, app_version TEXT, created REAL, seen REAL);
  CREATE TABLE IF NOT EXISTS saves (player TEXT PRIMARY KEY, state TEXT NOT NULL, saved REAL);
  CREATE TABLE IF NOT EXISTS exceptions (
    number INTEGER PRIMARY KEY, player TEXT, id TEXT, message TEXT, source TEXT, data TEXT, reported REAL);
)";

struct Damage : std::runtime_error {
  using runtime_error::runtime_error;
};

int Bind(sqlite3_stmt* statement, int place, const Database::Value& value) {
  if (const auto* number = std::get_if<double>(&value)) return sqlite3_bind_double(statement, place, *number);
  const auto text = std::get<std::string_view>(value);
  // A null pointer would be bound as NULL, so an empty text gets a real one. The text is not
  // copied and must outlive the statement.
  return sqlite3_bind_text64(statement, place, text.empty() ? "" : text.data(), text.size(), SQLITE_STATIC,
                             SQLITE_UTF8);
}

}  // namespace

std::optional<std::string> Database::Run(const char* statement, std::initializer_list<Value> values) {
  try {
    return OpenAndRun(statement, values);
  } catch (const Damage&) {
    // The failed statement has been finalized by the time this runs; sqlite3_close would refuse
    // while one was still open.
    SetAside();
    return OpenAndRun(statement, values);
  }
}

std::optional<std::string> Database::OpenAndRun(const char* statement, std::initializer_list<Value> values) {
  if (!_connection) Open();
  sqlite3_stmt* prepared = nullptr;
  Check(sqlite3_prepare_v2(_connection, statement, -1, &prepared, nullptr));
  const Engine::Owned<sqlite3_stmt, sqlite3_finalize> end(prepared);
  int place = 0;
  for (const Value& value : values) Check(Bind(prepared, ++place, value));

  // One step carries out a statement without rows, or reaches the first row of a query. Further
  // rows are dropped.
  const int status = sqlite3_step(prepared);
  Check(status);
  const void* bytes = status == SQLITE_ROW ? sqlite3_column_text(prepared, 0) : nullptr;
  // No row and a NULL in the first column look the same to the caller.
  if (!bytes) return std::nullopt;
  return std::string(static_cast<const char*>(bytes), sqlite3_column_bytes(prepared, 0));
}

void Database::Open() {
  try {
    Check(sqlite3_open(_file.c_str(), &_connection));
    sqlite3_busy_timeout(_connection, BusyMilliseconds);
    Check(sqlite3_exec(_connection, Tables, nullptr, nullptr, nullptr));
  } catch (...) {
    // Leaves no half-opened connection behind, so that the next Run opens the file again.
    Close();
    throw;
  }
}

void Database::Close() {
  sqlite3_close(_connection);
  _connection = nullptr;
}

void Database::SetAside() {
  Close();
  const std::filesystem::path aside = Engine::Files::SetAside(_file);
  Engine::Log::Write(Engine::Log::Level::Error,
                     "the server's database is damaged and was set aside as " + aside.filename().string());
}

// Reads the message from the connection, so it has to come before Close.
void Database::Check(int status) const {
  if (status == SQLITE_OK || status == SQLITE_ROW || status == SQLITE_DONE) return;
  const std::string message = std::string("the server's database: ") + sqlite3_errmsg(_connection);
  if (status == SQLITE_CORRUPT || status == SQLITE_NOTADB) throw Damage(message);
  throw std::runtime_error(message);
}

}  // namespace Server
