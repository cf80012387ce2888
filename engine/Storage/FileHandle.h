#pragma once

#include <filesystem>
#include <string_view>

namespace Engine {

// A file or folder held open in order to change it. A failure throws and names the file and the reason.
class FileHandle {
 public:
  // The flags are those of the system's open(), and so is the mode that a new file gets.
  FileHandle(std::filesystem::path path, int flags, unsigned mode = 0666);
  FileHandle(const FileHandle&) = delete;
  FileHandle& operator=(const FileHandle&) = delete;
  ~FileHandle();

  // False once the file was renamed or removed.
  bool IsStillAtItsPath() const;

  // Both shut out other handles, of any process, until this one ends. The first waits for its turn.
  void Lock();
  bool TryLock();

  void Clear();
  void Write(std::string_view bytes);
  void FlushToDisk();

 private:
  [[noreturn]] void Fail() const;

  std::filesystem::path _path;
  int _descriptor;
};

}  // namespace Engine
