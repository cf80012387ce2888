/*
 * Reads, lists and changes whole files. Replacing goes through a locked draft that is renamed over
 * the target, while appending writes to the file itself. Changes go through FileHandle, and
 * reading through a C stream.
 */
#include "engine/Storage/Files.h"

#include <fcntl.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <system_error>

#include "engine/Core/Expenses.h"
#include "engine/Core/Owned.h"
#include "engine/Storage/FileHandle.h"

namespace Engine::Files {
namespace {

namespace fs = std::filesystem;

void Close(std::FILE* file) {
  std::fclose(file);
  Expenses::FilesClosed++;
}

[[noreturn]] void FailToRead(const fs::path& path) {
  const int reason = errno;
  throw std::system_error(reason, std::generic_category(), "cannot read " + path.string());
}

// The draft always has the same name, so that killed writers leave no growing heap of them. Writers of one
// file take turns at it; false when the one before has just moved it into place.
bool TryReplace(const fs::path& path, std::string_view bytes) {
  const fs::path draftPath = path.string() + ".partial";
  // Opened without O_TRUNC, because another writer may be busy with the draft: it is emptied only
  // under the lock. O_NOFOLLOW makes the open fail if a link stands in its place.
  FileHandle draft(draftPath, O_WRONLY | O_CREAT | O_NOFOLLOW);
  draft.Lock();
  // The writer before may have renamed this very file during the wait. Clearing it now would empty
  // the finished file, so Write starts again with a new draft.
  if (!draft.IsStillAtItsPath()) return false;
  try {
    draft.Clear();
    draft.Write(bytes);
    // Flushed before the rename, or a power cut could leave the final name on a file without its
    // bytes.
    draft.FlushToDisk();
    fs::rename(draftPath, path);
  } catch (...) {
    std::error_code ignored;
    fs::remove(draftPath, ignored);
    throw;
  }
  // The rename is a change to the folder, which needs a flush of its own.
  FileHandle(path.parent_path(), O_RDONLY | O_DIRECTORY).FlushToDisk();
  return true;
}

}  // namespace

fs::path Inside(const fs::path& folder, std::string_view name) {
  const fs::path path(name);
  // The system would end the name at a zero byte, and so could see a ".." where this test sees none.
  if (path.has_root_path() || std::find(path.begin(), path.end(), "..") != path.end() ||
      name.find('\0') != std::string_view::npos) {
    throw std::invalid_argument(path.string() + ": a name must stay inside its folder");
  }
  return folder / path;
}

std::vector<fs::path> List(const fs::path& folder) {
  std::vector<fs::path> files;
  if (!fs::is_directory(folder)) return files;
  for (const fs::directory_entry& entry :
       fs::recursive_directory_iterator(folder, fs::directory_options::follow_directory_symlink)) {
    if (entry.is_regular_file()) files.push_back(entry.path());
  }
  std::ranges::sort(files, {}, &fs::path::native);
  return files;
}

std::string Read(const fs::path& path) {
  const Expenses::Timing timing(Expenses::Reading);
  const Owned<std::FILE, Close> file(std::fopen(path.c_str(), "rb"));
  if (!file) FailToRead(path);
  Expenses::FilesOpened++;
  std::string bytes;
  // The size only saves the string from growing step by step. Where there is none, as for a pipe,
  // the loop still reads to the end.
  std::error_code hasNoSize;
  if (const std::uintmax_t size = fs::file_size(path, hasNoSize); !hasNoSize) bytes.reserve(size);
  char block[1 << 16];
  while (const std::size_t count = std::fread(block, 1, sizeof block, file.get())) bytes.append(block, count);
  if (std::ferror(file.get())) FailToRead(path);
  return bytes;
}

std::string ReadIfThere(const fs::path& path) { return exists(path) ? Read(path) : ""; }

void Write(const fs::path& path, std::string_view bytes) {
  // A rename would put a plain file where the device or pipe was.
  if (fs::exists(path) && !fs::is_regular_file(path)) return FileHandle(path, O_WRONLY).Write(bytes);
  // With links resolved, the rename replaces the file that a link leads to, not the link. The path
  // is absolute because a bare "a.txt" has no parent folder to flush.
  const fs::path behindLinks = fs::weakly_canonical(fs::absolute(path));
  while (!TryReplace(behindLinks, bytes)) continue;
}

void Append(const fs::path& path, std::string_view bytes) {
  FileHandle(path, O_WRONLY | O_CREAT | O_APPEND).Write(bytes);
}

void AppendWithin(std::uintmax_t largestSize, const fs::path& path, std::string_view bytes) {
  constexpr unsigned OwnerAlone = 0600;
  // With a limit of 100, a file of 90 bytes takes 10 more, but 11 more rename it first.
  if (fs::exists(path) && fs::file_size(path) + bytes.size() > largestSize) {
    fs::rename(path, path.string() + ".old");
  }
  FileHandle(path, O_WRONLY | O_CREAT | O_APPEND, OwnerAlone).Write(bytes);
}

fs::path SetAside(const fs::path& file) {
  fs::path aside;
  int number = 0;
  do {
    aside = file.string() + ".damaged-" + std::to_string(++number);
  } while (fs::exists(aside));
  fs::rename(file, aside);
  return aside;
}

}  // namespace Engine::Files
