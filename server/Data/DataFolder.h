#pragma once

#include "engine/Storage/FileHandle.h"
#include "server/Data/Database.h"
#include "server/Data/PlayerFiles.h"
#include "server/People/Inbox.h"

namespace Server {

// All that a server keeps. Nothing is touched before it is needed.
struct DataFolder {
  explicit DataFolder(const std::filesystem::path& folder);

  // Whether a server has ever kept anything there.
  static bool IsThere(const std::filesystem::path& folder);

  PlayerFiles Players;
  Database Main;
  Inbox Letters{Main};
  // Apart from the rest, which is kept with more care.
  Database Leaderboards;
};

// Held by the one process that uses the folder, or two would set aside and mend the same files. The system
// lets it go however that process ends.
class FolderLock {
 public:
  struct Taken : std::runtime_error {
    using runtime_error::runtime_error;
  };

  // Throws this while another process has it.
  explicit FolderLock(const std::filesystem::path& folder);

 private:
  Engine::FileHandle _folder;
};

}  // namespace Server
