/*
 * Spreads a table over the small file and the large ones, and joins them again. _small and _large
 * remember what the disk holds, and Save writes only where the new table differs from them. Load
 * must therefore come first, or Save takes the folder for empty. The lock on the folder is held as
 * long as the object lives.
 */
#include "engine/Storage/PreferenceFiles.h"

#include <fcntl.h>

#include <stdexcept>

#include "engine/Core/Digests.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/Log.h"
#include "engine/Storage/Files.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

// A value of 1024 bytes still goes into the small file, and one of 1025 gets its own.
constexpr std::size_t LargestSmallValue = 1024;
constexpr const char* Extension = ".prefs";
constexpr std::string_view Saving = "saving the preferences";

fs::path SmallFile(const fs::path& folder) { return (folder / "small").concat(Extension); }

// Hashing gives a key of any length and any characters a name that fits a file.
fs::path LargeFile(const fs::path& folder, std::string_view key) {
  return folder / (Digests::Sha1(key) + Extension);
}

fs::path MakeFolder(const fs::path& folder) {
  fs::create_directories(folder);
  return fs::absolute(folder);
}

}  // namespace

PreferenceFiles::PreferenceFiles(const fs::path& folder)
    : _folder(MakeFolder(folder)), _folderHandle(_folder, O_RDONLY | O_DIRECTORY) {
  if (!_folderHandle.TryLock()) {
    throw std::runtime_error(_folder.string() + " is in use by another running copy of this program");
  }
}

bool PreferenceFiles::AreInUse(const fs::path& folder) {
  return fs::exists(folder) && !FileHandle(folder, O_RDONLY | O_DIRECTORY).TryLock();
}

std::string PreferenceFiles::ReadText(const fs::path& folder, std::string_view key) {
  // The large file is asked first, since it counts when a key stands in both, as in Load.
  for (const fs::path& file : {LargeFile(folder, key), SmallFile(folder)}) {
    if (!fs::exists(file)) continue;
    const PreferenceTable table = DecodePreferences(Files::Read(file));
    if (const auto found = table.find(key); found != table.end()) return found->second->Bytes;
  }
  return "";
}

PreferenceTable PreferenceFiles::Load() {
  for (const fs::path& file : Files::List(_folder)) {
    // List also enters subfolders, whose files do not belong here. Drafts and files set aside end
    // in another extension and are passed over.
    if (file.extension() != Extension || !fs::equivalent(file.parent_path(), _folder)) continue;
    try {
      LoadFile(file);
    } catch (const std::runtime_error& failure) {
      SetAside(file, failure.what());
    }
  }
  // A key that was changing its size when the program ended stands in both places. Its own file counts.
  PreferenceTable table = _large;
  table.insert(_small->begin(), _small->end());
  return table;
}

// In this order every key has its old or its new value after each step. The small values also wait for the
// large ones because they describe them, as the date of a download does.
bool PreferenceFiles::Save(const PreferenceTable& table) {
  PreferenceTable small;
  PreferenceTable large;
  for (const auto& entry : table)
    (entry.second->Bytes.size() > LargestSmallValue ? large : small).insert(entry);

  bool saved = true;
  // The &= does not stop at a failure, so the other large values are still tried.
  for (const auto& entry : large) saved &= Guarded(Saving, [&] { SaveLarge(entry); });
  // A value that shrank from 2000 bytes to 10 is in the small file before its large file goes.
  return saved && Guarded(Saving, [&] {
           SaveSmall(small);
           RemoveLargeExcept(large);
         });
}

void PreferenceFiles::LoadFile(const fs::path& file) {
  PreferenceTable table = DecodePreferences(Files::Read(file));
  if (file == SmallFile(_folder)) {
    _small = std::move(table);
  } else if (table.size() == 1 && file == LargeFile(_folder, table.begin()->first)) {
    _large.merge(table);
  } else {
    // A renamed or copied file would otherwise count for a key whose saved value goes to another
    // name.
    throw std::runtime_error("its name does not fit its key");
  }
}

void PreferenceFiles::SetAside(const fs::path& file, std::string_view reason) {
  const fs::path aside = Files::SetAside(file);
  _foundDamage = true;
  Log::Write(Log::Level::Error,
             "unreadable preferences were set aside as " + aside.string() + ": " + std::string(reason));
}

void PreferenceFiles::SaveLarge(const PreferenceTable::value_type& entry) {
  auto& onDisk = _large[entry.first];
  // This compares pointers, not bytes, so an equal value in a new object is written again.
  if (onDisk == entry.second) return;
  // Forgotten before the write: if that throws, the null differs from the value, and the next Save
  // tries again.
  onDisk.reset();
  Files::Write(LargeFile(_folder, entry.first), EncodePreferences({entry}));
  onDisk = entry.second;
}

void PreferenceFiles::SaveSmall(const PreferenceTable& small) {
  if (_small == small) return;
  // An empty optional equals no table, which has the same effect after a failed write.
  _small.reset();
  Files::Write(SmallFile(_folder), EncodePreferences(small));
  _small = small;
}

void PreferenceFiles::RemoveLargeExcept(const PreferenceTable& large) {
  std::erase_if(_large, [&](auto& onDisk) {
    if (large.contains(onDisk.first)) return false;
    fs::remove(LargeFile(_folder, onDisk.first));
    // Without the flush, a power cut could bring the old large value back, and Load would prefer
    // it to the small one.
    _folderHandle.FlushToDisk();
    return true;
  });
}

}  // namespace Engine
