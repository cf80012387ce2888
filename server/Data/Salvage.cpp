#include "server/Data/Salvage.h"

namespace Server::Salvage {
namespace {

using Row = SqliteConnection::Row;

int CopyTable(SqliteConnection& damaged, SqliteConnection& target, const std::string& table) {
  std::string columns, places;
  for (const Row& column : target.Run("SELECT name FROM pragma_table_info('" + table + "')")) {
    columns += (columns.empty() ? "" : ", ") + column.at(0);
    places += places.empty() ? "?" : ", ?";
  }
  const std::string insertion =
      "INSERT OR IGNORE INTO " + table + " (" + columns + ") VALUES (" + places + ") RETURNING 1";
  int count = 0;
  Visit(damaged, "SELECT " + columns + " FROM " + table, "rowid", [&](const Row& row) {
    const std::vector<SqliteConnection::Value> values(row.begin(), row.end());
    count += static_cast<int>(target.Run(insertion, values).size());
  });
  return count;
}

}  // namespace

bool Visit(SqliteConnection& damaged, const std::string& query, const std::string& order,
           const std::function<void(Row)>& visit) {
  for (const char* direction : {" ASC", " DESC"}) {
    try {
      damaged.Visit(query + " ORDER BY " + order + direction, {}, visit);
      return true;
    } catch (const SqliteConnection::Damage&) {
      // What lies behind it is reached from the other end.
    }
  }
  return false;
}

int CopyRows(const std::filesystem::path& damaged, SqliteConnection& target) {
  int count = 0;
  try {
    SqliteConnection source(damaged, SqliteConnection::Purpose::Reading);
    for (const Row& table : target.Run("SELECT name FROM sqlite_master WHERE type = 'table'")) {
      if (!source.Run("SELECT 1 FROM sqlite_master WHERE name = '" + table.at(0) + "'").empty())
        count += CopyTable(source, target, table.at(0));
    }
  } catch (const SqliteConnection::Damage&) {
    // Without its first page nothing of it can be read.
  }
  return count;
}

}  // namespace Server::Salvage
