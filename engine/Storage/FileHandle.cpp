/*
 * Wraps one descriptor, which closes with the handle. Most calls are repeated when a signal
 * interrupts them, and Fail turns errno into an exception. Whoever waits in Lock must ask
 * IsStillAtItsPath afterwards, because the file may have been renamed or removed during the wait.
 */
#include "engine/Storage/FileHandle.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "engine/Core/Expenses.h"

namespace Engine {
namespace {

template <class Call>
auto Uninterrupted(Call call) {
  auto result = call();
  while (result < 0 && errno == EINTR) result = call();
  return result;
}

}  // namespace

// O_CLOEXEC keeps the descriptor, and the lock with it, from programs that this one starts.
FileHandle::FileHandle(std::filesystem::path path, int flags, unsigned mode)
    : _path(std::move(path)),
      _descriptor(Uninterrupted([&] { return open(_path.c_str(), flags | O_CLOEXEC, mode); })) {
  if (_descriptor < 0) Fail();
  Expenses::FilesOpened++;
}

FileHandle::~FileHandle() {
  close(_descriptor);
  Expenses::FilesClosed++;
}

bool FileHandle::IsStillAtItsPath() const {
  struct stat held {};
  struct stat named {};
  if (fstat(_descriptor, &held) != 0) Fail();
  // Device and inode together identify a file, so a name that now leads to another file also gives
  // false.
  if (stat(_path.c_str(), &named) == 0) return held.st_dev == named.st_dev && held.st_ino == named.st_ino;
  if (errno != ENOENT) Fail();
  return false;
}

// A file system that knows no locks must not keep the game from saving, so only "taken" counts.
void FileHandle::Lock() {
  Uninterrupted([&] { return flock(_descriptor, LOCK_EX); });
}

bool FileHandle::TryLock() { return flock(_descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; }

void FileHandle::Clear() {
  if (Uninterrupted([&] { return ftruncate(_descriptor, 0); }) != 0) Fail();
}

void FileHandle::Write(std::string_view bytes) {
  const Expenses::Timing timing(Expenses::Writing);
  while (!bytes.empty()) {
    // One call may take only a part: if 4 of 10 bytes are written, the next round offers the other
    // 6.
    const ssize_t count = Uninterrupted([&] { return write(_descriptor, bytes.data(), bytes.size()); });
    if (count < 0) Fail();
    bytes.remove_prefix(static_cast<std::size_t>(count));
  }
}

void FileHandle::FlushToDisk() {
  const Expenses::Timing timing(Expenses::Writing);
  // Some file systems cannot flush a folder, and say so with EINVAL.
  if (Uninterrupted([&] { return fsync(_descriptor); }) != 0 && errno != EINVAL) Fail();
}

void FileHandle::Fail() const {
  // Kept first, since building the message could change errno.
  const int reason = errno;
  throw std::system_error(reason, std::generic_category(), "cannot write " + _path.string());
}

}  // namespace Engine
