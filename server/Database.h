#pragma once

#include <filesystem>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;

namespace Server {

// The server's tables, in one file that is opened on first use. One thread at a time may use it.
class Database {
 public:
  using Value = std::variant<std::string_view, double>;

  explicit Database(std::filesystem::path file) : _file(std::move(file)) {}
  Database(const Database&) = delete;
  Database& operator=(const Database&) = delete;
  ~Database() { Close(); }

  // Runs one statement with the values in the places of its "?", and gives the first column of its first row.
  // A damaged file is set aside and a new one begun; any other failure throws.
  std::optional<std::string> Run(const char* statement, std::initializer_list<Value> values = {});

 private:
  std::optional<std::string> OpenAndRun(const char* statement, std::initializer_list<Value> values);
  void Open();
  void Close();
  void SetAside();
  void Check(int status) const;

  std::filesystem::path _file;
  sqlite3* _connection = nullptr;
};

}  // namespace Server
