/*
 * Keeps one plain file through jobs handed to a disk worker. Whoever asks about the file waits for
 * the worker first; a job that fails leaves its error under the mutex until TakeFailure collects
 * it.
 */
#include "game/Saving/BackupFile.h"

#include <cerrno>

#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"

namespace Tovra {

BackupFile::BackupFile() : _path(Engine::DataFolder::Current().PathOf(Name)) {}

bool BackupFile::Exists() const {
  WaitUntilIdle();
  return std::filesystem::exists(_path);
}

std::optional<std::string> BackupFile::Read() const {
  return Exists() ? std::optional(Engine::Files::Read(_path)) : std::nullopt;
}

void BackupFile::Write(std::string text) {
  HandOver([this, text = std::move(text)] { Engine::Files::Write(_path, text); });
}

void BackupFile::Delete() {
  // Removing a file that is not there is no error.
  HandOver([this] { std::filesystem::remove(_path); });
}

std::optional<BackupFile::Failure> BackupFile::TakeFailure() {
  const std::lock_guard lock(_mutex);
  return std::exchange(_failure, std::nullopt);
}

void BackupFile::HandOver(std::function<void()> work) {
  // The job uses the path, the mutex and the failure. _worker is declared after them, so it is
  // destroyed first.
  _worker.HandOver([this, work = std::move(work)] {
    try {
      work();
      return true;
    } catch (const std::system_error& error) {
      const std::lock_guard lock(_mutex);
      _failure = {error.what(), error.code().value() == ENOSPC || error.code().value() == EDQUOT};
      return false;
    }
  });
}

}  // namespace Tovra
