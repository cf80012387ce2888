/*
 * Brings what can still be read of a damaged database into a new one. CopyWithFirstPage is for a
 * file whose first page is all zeros, and gives a copy of it the first page of a freshly made
 * sample. CopyRows needs a target that has its tables already, and fills them row by row through
 * Visit.
 */
#include "server/Data/Salvage.h"

#include <algorithm>
#include <fstream>

namespace Server::Salvage {
namespace {

using Row = SqliteConnection::Row;

constexpr std::size_t PageBytes = 4096;

std::string ReadStart(const std::filesystem::path& file, std::size_t pages) {
  std::string bytes(pages * PageBytes, '\0');
  std::ifstream(file, std::ios::binary).read(bytes.data(), std::ssize(bytes));
  return bytes;
}

enum class PageKind { Other, Table, Index };

PageKind KindOf(char firstByte) {
  // A table's root is a leaf (13) while it is small and an inner page (5) once it has grown, so
  // both count as one kind.
  if (firstByte == 5 || firstByte == 13) return PageKind::Table;
  return firstByte == 2 || firstByte == 10 ? PageKind::Index : PageKind::Other;
}

// A page says of itself whether it belongs to a table or an index, the first one apart.
bool HaveSameRoots(const std::string& one, const std::string& other) {
  // The schema in the sample's first page names each root by its page number, so the damaged file
  // must have pages of the same kinds at the same places.
  for (std::size_t page = PageBytes; page < one.size(); page += PageBytes) {
    if (KindOf(one[page]) != KindOf(other[page])) return false;
  }
  return true;
}

int CopyTable(SqliteConnection& damaged, SqliteConnection& target, const std::string& table) {
  std::string columns, places;
  const std::string names = "SELECT name FROM pragma_table_info('" + table + "')";
  // It may be of an older version.
  const std::vector<Row> known = damaged.Run(names);
  for (const Row& column : target.Run(names)) {
    // With id and name in the old file, and id, name and score in the new one, only "id, name" and
    // "?, ?" are used, and score takes its default.
    if (std::ranges::count(known, column) == 0) continue;
    columns += (columns.empty() ? "" : ", ") + column.at(0);
    places += places.empty() ? "?" : ", ?";
  }
  // Visit may bring a row twice. OR IGNORE passes over one whose key is there already, and
  // RETURNING gives a row only for what went in, so just that is counted.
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
  // If rows 4 to 6 of 10 cannot be read, the first pass gives 1 to 3 and the second 10 down to 7.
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

bool CopyWithFirstPage(const std::filesystem::path& damaged, const std::filesystem::path& copy,
                       const std::function<void(SqliteConnection&)>& makeFirstVersion) {
  if (ReadStart(damaged, 1) != std::string(PageBytes, '\0')) return false;
  {
    SqliteConnection sample(copy, SqliteConnection::Purpose::Changing);
    makeFirstVersion(sample);
    // Migrate then goes on with the second migration.
    sample.Run("PRAGMA user_version = 1");
  }
  std::string whole = ReadStart(copy, std::filesystem::file_size(copy) / PageBytes);
  std::filesystem::remove(copy);
  if (!HaveSameRoots(whole, ReadStart(damaged, whole.size() / PageBytes))) return false;

  // Where this number differs from an earlier one, SQLite counts the pages itself.
  constexpr std::size_t PlaceOfCountedVersion = 95;
  // The sample's first page also holds the sample's own count of pages, which need not fit the
  // damaged file.
  whole[PlaceOfCountedVersion]++;
  std::filesystem::copy_file(damaged, copy);
  // Opened for reading too, since opening for writing alone would empty the file.
  std::fstream(copy, std::ios::binary | std::ios::in | std::ios::out).write(whole.data(), PageBytes);
  return true;
}

}  // namespace Server::Salvage
