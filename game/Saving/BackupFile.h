#pragma once

#include <filesystem>
#include <mutex>
#include <optional>
#include <string>

#include "engine/Core/Sole.h"
#include "engine/Storage/DiskWorker.h"

namespace Tovra {

// The second local copy of the saved game: a plain file in the data folder, written on a thread of its own.
class BackupFile : public Engine::Sole<BackupFile> {
 public:
  static constexpr const char* Name = "GameStateBackup.json";

  struct Failure {
    std::string Message;
    bool IsDiskFull = false;
  };

  BackupFile();

  // Both wait for a write that is under way. Reading gives none without a file, and throws when it fails.
  bool Exists() const;
  std::optional<std::string> Read() const;

  void Write(std::string text);
  void Delete();
  void WaitUntilIdle() const { _worker.WaitUntilIdle(); }
  // The last change of the file is on the disk.
  bool IsWritten() const { return _worker.HasWritten(); }
  bool IsBeingWritten() const { return !_worker.IsIdle(); }
  // The last one that nobody has taken yet.
  std::optional<Failure> TakeFailure();

 private:
  void HandOver(std::function<void()> work);

  std::filesystem::path _path;
  std::mutex _mutex;
  std::optional<Failure> _failure;
  Engine::DiskWorker _worker;
};

}  // namespace Tovra
