#pragma once

#include <filesystem>
#include <optional>

#include "engine/Storage/FileHandle.h"
#include "engine/Storage/PreferenceTable.h"

namespace Engine {

// The preferences as they lie on the disk: one file for all small values, and one for each large value.
class PreferenceFiles {
 public:
  // Makes the folder if it is missing. Throws while another running program uses it.
  explicit PreferenceFiles(const std::filesystem::path& folder);
  // By another running program.
  static bool AreInUse(const std::filesystem::path& folder);
  // One string of a folder that nobody changes meanwhile; empty without it. Throws where that is damaged.
  static std::string ReadText(const std::filesystem::path& folder, std::string_view key);

  bool FoundDamage() const { return _foundDamage; }

  // Reports each file that cannot be read and sets it aside under another name.
  PreferenceTable Load();
  // Writes only what differs from the disk. Reports each failure, and then answers false.
  bool Save(const PreferenceTable& table);

 private:
  void LoadFile(const std::filesystem::path& file);
  void SetAside(const std::filesystem::path& file, std::string_view reason);
  void SaveLarge(const PreferenceTable::value_type& entry);
  void SaveSmall(const PreferenceTable& small);
  void RemoveLargeExcept(const PreferenceTable& large);

  std::filesystem::path _folder;
  FileHandle _folderHandle;
  bool _foundDamage = false;

  // What the files hold. After a failed write that is unknown: no table, or a key without a value.
  std::optional<PreferenceTable> _small = PreferenceTable();
  PreferenceTable _large;
};

}  // namespace Engine
