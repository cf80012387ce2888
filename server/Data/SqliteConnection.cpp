/*
 * Opens one SQLite file and runs prepared statements on it, handing on each row as text. Visit
 * prepares a statement, binds the values, steps through the rows and calls back for each; Run is a
 * Visit that collects them. The statuses of opening, preparing, binding and stepping go through
 * Check, which turns failures into exceptions and tells damage from the rest.
 */
#include "server/Data/SqliteConnection.h"

#include <fcntl.h>
#include <sqlite3.h>

#include "engine/Storage/FileHandle.h"

namespace Server {
namespace {

// How long SQLite waits for another connection's lock before it gives up with SQLITE_BUSY, which
// Check throws as a plain runtime_error.
constexpr int BusyMilliseconds = 1000;

int Bind(sqlite3_stmt* statement, int place, const SqliteConnection::Value& value) {
  if (const auto* number = std::get_if<double>(&value)) return sqlite3_bind_double(statement, place, *number);
  const auto text = std::get<std::string_view>(value);
  // An empty view may have a null pointer, which SQLite would bind as NULL instead of an empty
  // text. SQLITE_STATIC means that the text is not copied, so it must stay in place until the
  // statement ends.
  return sqlite3_bind_text64(statement, place, text.empty() ? "" : text.data(), text.size(), SQLITE_STATIC,
                             SQLITE_UTF8);
}

SqliteConnection::Row RowOf(sqlite3_stmt* statement) {
  SqliteConnection::Row row(static_cast<std::size_t>(sqlite3_column_count(statement)));
  for (int column = 0; column < std::ssize(row); column++) {
    // A NULL column gives no pointer and leaves its string empty. The length is asked for after
    // the text, so that it counts the bytes of that text.
    if (const void* bytes = sqlite3_column_text(statement, column))
      row[column].assign(static_cast<const char*>(bytes), sqlite3_column_bytes(statement, column));
  }
  return row;
}

}  // namespace

SqliteConnection::SqliteConnection(const std::filesystem::path& file, Purpose purpose) {
  const bool isForChanging = purpose == Purpose::Changing;
  if (isForChanging) {
    const Engine::FileHandle made(file, O_RDWR | O_CREAT);
    // Its journals take over these rights.
    std::filesystem::permissions(file,
                                 std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  }
  sqlite3* connection = nullptr;
  const int status = sqlite3_open_v2(file.c_str(), &connection,
                                     isForChanging ? SQLITE_OPEN_READWRITE : SQLITE_OPEN_READONLY, nullptr);
  // Owned before the check, because SQLite mostly gives a connection even when opening fails:
  // Check reads its message, and it still has to be closed.
  _connection.reset(connection);
  Check(status);
  sqlite3_busy_timeout(connection, BusyMilliseconds);
}

void SqliteConnection::Visit(const std::string& statement, std::span<const Value> values,
                             const std::function<void(Row)>& visit) {
  sqlite3_stmt* prepared = nullptr;
  Check(sqlite3_prepare_v2(_connection.get(), statement.c_str(), -1, &prepared, nullptr));
  // Ends the statement also when a check or the visitor throws.
  const Engine::Owned<sqlite3_stmt, sqlite3_finalize> end(prepared);
  int place = 0;
  for (const Value& value : values) Check(Bind(prepared, ++place, value));
  for (int status = 0; (status = sqlite3_step(prepared)) != SQLITE_DONE;) {
    Check(status);
    visit(RowOf(prepared));
  }
}

std::vector<SqliteConnection::Row> SqliteConnection::Run(const std::string& statement,
                                                         std::span<const Value> values) {
  std::vector<Row> rows;
  Visit(statement, values, [&](Row row) { rows.push_back(std::move(row)); });
  return rows;
}

void SqliteConnection::Check(int status) const {
  if (status == SQLITE_OK || status == SQLITE_ROW || status == SQLITE_DONE) return;
  const std::string message = std::string("the server's database: ") + sqlite3_errmsg(_connection.get());
  // The lowest byte is the kind of failure, whatever its details.
  const int kind = status & 0xff;
  // An extended code such as 267 has become 11 here, which is SQLITE_CORRUPT.
  if (kind == SQLITE_CORRUPT || kind == SQLITE_NOTADB) throw Damage(message);
  throw std::runtime_error(message);
}

}  // namespace Server
