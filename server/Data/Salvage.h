#pragma once

#include "server/Data/SqliteConnection.h"

// Reading what is left of a damaged SQLite file.
namespace Server::Salvage {

// Visits every row that can be reached from either end of the order. False when there may be others.
bool Visit(SqliteConnection& damaged, const std::string& query, const std::string& order,
           const std::function<void(SqliteConnection::Row)>& visit);

// Into the tables that are there, which keep their own row where both have one. Gives the number of new rows.
int CopyRows(const std::filesystem::path& damaged, SqliteConnection& target);

// The first page tells where all tables are, and is the same in all files of the first version. If that is
// what the damaged file lacks, this makes a copy that has it. False when it is another file, or damaged
// otherwise.
bool CopyWithFirstPage(const std::filesystem::path& damaged, const std::filesystem::path& copy,
                       const std::function<void(SqliteConnection&)>& makeFirstVersion);

}  // namespace Server::Salvage
