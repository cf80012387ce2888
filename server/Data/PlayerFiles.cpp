/*
 * Keeps each player's texts in files named by a digest of his id, with a checksum before the text.
 * By that checksum Read tells a damaged file from a whole one, and Write asks Read first, so that
 * damaged bytes are set aside and not overwritten.
 */
#include "server/Data/PlayerFiles.h"

#include <fcntl.h>

#include <system_error>

#include "engine/Core/Digests.h"
#include "engine/Core/Log.h"
#include "engine/Storage/FileHandle.h"
#include "engine/Storage/Files.h"

namespace Server {
namespace {

namespace fs = std::filesystem;

constexpr std::size_t ChecksumLetters = 8;

const char* EndingOf(PlayerFiles::Kind kind) {
  switch (kind) {
    case PlayerFiles::Kind::Account:
      return ".account";
    case PlayerFiles::Kind::Save:
      return ".save";
    case PlayerFiles::Kind::Returned:
      return ".returned";
    case PlayerFiles::Kind::Ban:
      return ".ban";
  }
  throw std::logic_error("unknown kind of file");
}

void FlushFolder(const fs::path& folder) { Engine::FileHandle(folder, O_RDONLY | O_DIRECTORY).FlushToDisk(); }

}  // namespace

bool PlayerFiles::Has(std::string_view player) const {
  return fs::exists(PathOf(player, Kind::Account)) || fs::exists(PathOf(player, Kind::Save));
}

PlayerFiles::File PlayerFiles::Read(std::string_view player, Kind kind) const {
  const fs::path path = PathOf(player, kind);
  if (!fs::exists(path)) return {};
  std::string bytes;
  try {
    bytes = Engine::Files::Read(path);
  } catch (const std::system_error& failure) {
    // Any other reason may pass.
    if (failure.code() != std::errc::io_error) throw;
    return {.condition = Condition::Damaged};
  }
  // A file too short to hold a whole checksum fails the comparison below, and so counts as
  // damaged.
  const std::string checksum = bytes.substr(0, ChecksumLetters);
  bytes.erase(0, ChecksumLetters);
  if (Engine::Digests::Crc32(bytes) != checksum) return {.condition = Condition::Damaged};
  return {.condition = Condition::Whole, .Text = std::move(bytes)};
}

void PlayerFiles::Write(std::string_view player, Kind kind, std::string_view text) const {
  const fs::path path = PathForWriting(player, kind);
  // Where Read throws, nothing is written, so a file that cannot be read for the moment keeps its
  // place.
  if (Read(player, kind).condition == Condition::Damaged) {
    Engine::Log::Write(Engine::Log::Level::Warning, "a player's damaged file was set aside as " +
                                                        Engine::Files::SetAside(path).filename().string());
  }
  Engine::Files::Write(path, Engine::Digests::Crc32(text).append(text));
}

// Does nothing where there is no such file.
void PlayerFiles::Remove(std::string_view player, Kind kind) const { fs::remove(PathOf(player, kind)); }

void PlayerFiles::WriteLost(std::string_view player, Kind kind) const {
  // This is shorter than a checksum, so Read finds the file damaged, not missing. A lost ban thus
  // still keeps the player out in Accounts::RefuseBanned.
  Engine::Files::Write(PathForWriting(player, kind), "lost");
}

fs::path PlayerFiles::PathOf(std::string_view player, Kind kind) const {
  // An id may hold any bytes, and some file systems tell no case apart.
  const std::string name = Engine::Digests::Sha256(player);
  // A save whose digest begins with 3f lies in the subfolder 3f, under the whole digest and
  // ".save".
  return _folder / name.substr(0, 2) / (name + EndingOf(kind));
}

fs::path PlayerFiles::PathForWriting(std::string_view player, Kind kind) const {
  // create_directory makes one level only, so the parent of _folder must exist. It returns true
  // just when it has made the folder, so permissions and flushing are a matter of the first time.
  const fs::path path = PathOf(player, kind);
  // A file is only as safe on the disk as the folder that it is in.
  if (fs::create_directory(_folder)) {
    fs::permissions(_folder, fs::perms::owner_all);
    FlushFolder(_folder.parent_path());
  }
  if (fs::create_directory(path.parent_path())) FlushFolder(_folder);
  return path;
}

}  // namespace Server
