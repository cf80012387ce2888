#pragma once

#include <filesystem>
#include <functional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/Core/Owned.h"

struct sqlite3;
extern "C" int sqlite3_close(sqlite3*);

namespace Server {

// One connection to an SQLite file. One thread at a time may use it.
class SqliteConnection {
 public:
  using Value = std::variant<std::string_view, double>;
  // Its columns as text; one without a value is empty.
  using Row = std::vector<std::string>;
  enum class Purpose { Changing, Reading };

  // The file, or a page that a statement needed, makes no sense.
  struct Damage : std::runtime_error {
    using runtime_error::runtime_error;
  };

  // For changing, a missing file is made, which only its owner may read.
  SqliteConnection(const std::filesystem::path& file, Purpose purpose);

  // Runs one statement with the values in the places of its "?". What was visited before a failure counts.
  void Visit(const std::string& statement, std::span<const Value> values,
             const std::function<void(Row)>& visit);
  std::vector<Row> Run(const std::string& statement, std::span<const Value> values = {});

 private:
  void Check(int status) const;

  Engine::Owned<sqlite3, sqlite3_close> _connection;
};

}  // namespace Server
