/*
 * Runs queries and changes on one SQLite file and renews it after damage. Read and Together go
 * through Mending, which opens and migrates the file if need be, holds _whole shared during the
 * work, and after damage has the file renewed and does the work once more. Changes share the
 * connection _changing and queue at _turn, while readers borrow connections from a pool that _idle
 * guards. Whoever opens or renews holds _whole alone, so no other thread is using a connection
 * meanwhile.
 */
#include "server/Data/Database.h"

#include <utility>

#include "engine/Core/Log.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Storage/Files.h"
#include "server/Data/Salvage.h"

namespace Server {

using Purpose = SqliteConnection::Purpose;
namespace fs = std::filesystem;

namespace {

// A file and its journals.
constexpr const char* Parts[] = {"", "-wal", "-shm"};

void MoveParts(const fs::path& from, const fs::path& to) {
  for (const char* part : Parts) {
    if (fs::exists(from.string() + part)) fs::rename(from.string() + part, to.string() + part);
  }
}

}  // namespace

double NumberIn(const std::string& column) { return Engine::ParseNumber<double>(column).value_or(0); }

Database::Rows Database::Read(const char* query, std::initializer_list<Value> values) {
  // Within a change the thread reads through the changing connection, and so sees what it has not
  // committed yet.
  if (IsChanging()) return _changing->Run(query, values);
  Rows rows;
  Mending([&] {
    std::unique_ptr<SqliteConnection> connection;
    {
      const std::lock_guard lock(_idle);
      if (!_reading.empty()) {
        connection = std::move(_reading.back());
        _reading.pop_back();
      }
    }
    if (!connection) connection = std::make_unique<SqliteConnection>(_file, Purpose::Reading);
    rows = connection->Run(query, values);
    const std::lock_guard lock(_idle);
    _reading.push_back(std::move(connection));
  });
  return rows;
}

Database::Rows Database::Run(const char* statement, std::initializer_list<Value> values) {
  Rows rows;
  Together([&] { rows = _changing->Run(statement, values); });
  return rows;
}

void Database::Together(const std::function<void()>& work) {
  // An inner call joins the change under way; one thread cannot lock _turn twice.
  if (IsChanging()) return work();
  Mending([&] {
    const std::lock_guard lock(_turn);
    ChangeTogether(work);
  });
}

void Database::Afterwards(std::function<void()> work) {
  if (!IsChanging()) return work();
  _afterwards.push_back(std::move(work));
}

void Database::ChangeTogether(const std::function<void()>& work) {
  // What a failed attempt had left for afterwards must not run after this one.
  _afterwards.clear();
  _changing->Run("BEGIN IMMEDIATE");
  _changer = std::this_thread::get_id();
  try {
    work();
    _changing->Run("COMMIT");
    _changer = std::thread::id();
  } catch (...) {
    _changer = std::thread::id();
    // Some failures have ended it already.
    try {
      _changing->Run("ROLLBACK");
    } catch (const std::runtime_error&) {
    }
    throw;
  }
  // These run after the commit, but Together still holds _turn, so they must not change this
  // database.
  for (const auto& next : std::exchange(_afterwards, {})) next();
}

void Database::Mending(const std::function<void()>& work) {
  int renewals = 0;
  try {
    const auto lock = Opened();
    // Two threads may meet the same damage at count 0: the first renews and makes it 1, the second
    // sees the difference and just repeats its work.
    renewals = _renewals;
    return work();
  } catch (const SqliteConnection::Damage&) {
    const std::unique_lock alone(_whole);
    // Somebody else may have met the same damage.
    if (renewals == _renewals) Renew();
  }
  const auto lock = Opened();
  work();
}

std::shared_lock<std::shared_mutex> Database::Opened() {
  std::shared_lock lock(_whole);
  while (!_changing) {
    // A shared lock cannot become an exclusive one, so it is let go first. A renewal may fail
    // before it is taken again, hence the loop.
    lock.unlock();
    OpenAlone();
    lock.lock();
  }
  return lock;
}

void Database::OpenAlone() {
  const std::unique_lock alone(_whole);
  if (_changing) return;
  try {
    Connect(_file);
  } catch (const SqliteConnection::Damage&) {
    Renew();
  }
}

void Database::Connect(const fs::path& file) {
  _changing = std::make_unique<SqliteConnection>(file, Purpose::Changing);
  try {
    _changing->Run("PRAGMA journal_mode = WAL");
    if (_changes == Outlives::Kills) _changing->Run("PRAGMA synchronous = NORMAL");
    Migrate();
  } catch (...) {
    // To Opened, a _changing that is set means a file that is open and migrated, so a half-made
    // one must go.
    _changing.reset();
    throw;
  }
}

std::size_t Database::Version() {
  return Engine::ParseNumber<std::size_t>(_changing->Run("PRAGMA user_version").at(0).at(0)).value_or(0);
}

void Database::Migrate() {
  std::size_t version = Version();
  // A file at version 2 with 4 migrations gets _migrations[2] and then [3]. Each commits together
  // with its version number, so a sudden end leaves a whole version.
  for (; version < _migrations.size(); version = Version()) {
    ChangeTogether([&] {
      // Another process may have come to this version while this one waited for its turn.
      if (Version() != version) return;
      _migrations[version](*_changing);
      _changing->Run("PRAGMA user_version = " + std::to_string(version + 1));
    });
  }
  if (version > _migrations.size())
    throw std::runtime_error("the server's database comes from a newer server, version " +
                             std::to_string(version));
}

void Database::Renew() {
  _reading.clear();
  _changing.reset();
  // The damaged file keeps its place until all that can be read is in the new one: the disk may be full, or
  // the program may end meanwhile.
  const fs::path mended = _file.string() + ".mended";
  for (const char* part : Parts) fs::remove(mended.string() + part);
  if (Salvage::CopyWithFirstPage(_file, mended, _migrations.front())) {
    Engine::Log::Write(Engine::Log::Level::Error, "the first page of the server's database was made anew");
  }
  int rows = 0;
  std::exception_ptr damage;
  try {
    Connect(mended);
    ChangeTogether([&] { rows = Salvage::CopyRows(_file, *_changing); });
  } catch (const SqliteConnection::Damage&) {
    // It has all but the first page from the old one, and is mended in turn.
    damage = std::current_exception();
  } catch (...) {
    _changing.reset();
    throw;
  }
  _changing.reset();
  const fs::path aside = Engine::Files::SetAside(_file);
  // The journals go with their file, or SQLite could take the old ones for those of the new file.
  MoveParts(_file, aside);
  MoveParts(mended, _file);
  // _changing is empty by now, so the next use opens the file that has just taken the place, and
  // renews that if it is damaged.
  if (damage) std::rethrow_exception(damage);
  Connect(_file);
  _renewals++;
  Engine::Log::Write(Engine::Log::Level::Error, "the server's database is damaged and was set aside as " +
                                                    aside.filename().string() + "; " + std::to_string(rows) +
                                                    " rows were saved from it");
}

}  // namespace Server
