/*
 * Lays out the folder in which the server keeps its data, and lets one process claim it by locking
 * the directory itself, without a lock file.
 */
#include "server/Data/DataFolder.h"

#include <fcntl.h>

#include "server/Data/Tables.h"
#include "server/Tournaments/Tables.h"

namespace Server {

// Players is declared before Main, whose tables are made from it, and must stay so.
DataFolder::DataFolder(const std::filesystem::path& folder)
    : Players(folder / "Players"),
      Main(folder / "Server.sqlite", Tables(Players)),
      Leaderboards(folder / "Leaderboards.sqlite", LeaderboardTables(), Database::Outlives::Kills) {}

bool DataFolder::IsThere(const std::filesystem::path& folder) {
  return std::filesystem::exists(folder / "Players") || std::filesystem::exists(folder / "Server.sqlite");
}

FolderLock::FolderLock(const std::filesystem::path& folder) : _folder(folder, O_RDONLY | O_DIRECTORY) {
  if (!_folder.TryLock()) throw Taken("another server uses the folder " + folder.string());
}

}  // namespace Server
