#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

#include "engine/Core/Sole.h"
#include "engine/Storage/PreferenceFiles.h"

namespace Engine {

class DiskWorker;

// Values by key that last from one start to the next. Keys and strings may hold any bytes. However the
// program ends, each key has a whole value that it had at some flush, no older than the last finished one.
class Preferences : public Sole<Preferences> {
 public:
  // Reads the folder, which is this store's alone. Throws while another running program uses it.
  explicit Preferences(const std::filesystem::path& folder);
  // Flushes and waits.
  ~Preferences();

  bool HasKey(std::string_view key) const { return _table.contains(key); }
  // A key that is absent or holds another type gives the default.
  std::string GetString(std::string_view key, std::string_view defaultValue = {}) const;
  int GetInt(std::string_view key, int defaultValue = 0) const;
  float GetFloat(std::string_view key, float defaultValue = 0) const;

  // Whether an unreadable file was set aside at this start, so that an absent key may be a lost one.
  bool FoundDamage() const { return _files.FoundDamage(); }
  // Whether the last finished flush left something unwritten. Every later flush tries that again.
  bool LastFlushFailed() const;
  // Everything is on the disk.
  bool IsFlushed() const;
  // A flush is under way.
  bool IsBeingWritten() const;

  void SetString(std::string_view key, std::string value);
  void SetInt(std::string_view key, int value);
  void SetFloat(std::string_view key, float value);
  void DeleteKey(std::string_view key);
  void DeleteAll();

  // Nothing reaches the disk without a flush. This one leaves the work to another thread.
  void Flush();
  // True when everything is on the disk.
  [[nodiscard]] bool FlushAndWait();

 private:
  const std::string* Find(std::string_view key, Preference::Type kind) const;
  void Set(std::string_view key, Preference value);
  void HandOver();

  PreferenceFiles _files;
  PreferenceTable _table;
  std::unique_ptr<DiskWorker> _writer;
  bool _hasChanged = false;
};

}  // namespace Engine
