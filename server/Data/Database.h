#pragma once

#include <atomic>
#include <initializer_list>
#include <memory>
#include <mutex>
#include <shared_mutex>
#include <thread>

#include "server/Data/SqliteConnection.h"

namespace Server {

// The server's tables, in one file that is opened on first use. Any thread may use it: changes take turns,
// and reading goes on beside them. From a damaged file all that can be read moves to a new one, and the old
// one is set aside.
class Database {
 public:
  using Value = SqliteConnection::Value;
  using Rows = std::vector<SqliteConnection::Row>;
  // Brings the tables from one version to the next. All of them together are the tables of a new file, so one
  // that has been released stays as it is.
  using Migration = std::function<void(SqliteConnection&)>;

  // What a change outlives once it is done: a sudden end of the program, or a power cut, too. That takes many
  // times as long.
  enum class Outlives { Kills, PowerCuts };

  Database(std::filesystem::path file, std::vector<Migration> migrations,
           Outlives changes = Outlives::PowerCuts)
      : _file(std::move(file)), _migrations(std::move(migrations)), _changes(changes) {}

  // Throws when it cannot be opened.
  void Open() { Opened(); }

  // What has been changed so far.
  Rows Read(const char* query, std::initializer_list<Value> values = {});
  Rows Run(const char* statement, std::initializer_list<Value> values = {});
  // What the work changes holds as a whole, or not at all when it throws. It may be run a second time, after
  // damage, and others of its kind may be run within it.
  void Together(const std::function<void()>& work);
  // Once what this thread is changing can be read by others; at once where it changes nothing.
  void Afterwards(std::function<void()> work);

 private:
  std::shared_lock<std::shared_mutex> Opened();
  void OpenAlone();
  void Connect(const std::filesystem::path& file);
  std::size_t Version();
  void Migrate();
  void Renew();
  void Mending(const std::function<void()>& work);
  void ChangeTogether(const std::function<void()>& work);
  bool IsChanging() const { return _changer == std::this_thread::get_id(); }

  const std::filesystem::path _file;
  const std::vector<Migration> _migrations;
  const Outlives _changes;

  // Held alone by whoever opens or renews the file.
  std::shared_mutex _whole;
  std::atomic<int> _renewals = 0;
  std::mutex _turn;
  std::atomic<std::thread::id> _changer;
  std::unique_ptr<SqliteConnection> _changing;
  std::vector<std::function<void()>> _afterwards;
  std::mutex _idle;
  std::vector<std::unique_ptr<SqliteConnection>> _reading;
};

// What a row's text stands for; 0 where it is no number.
double NumberIn(const std::string& column);

}  // namespace Server
