#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Tovra {

// Where a document of the content server lies on this device: the last download in the preferences, and the
// copy that ships with the game. The stored one is in use while there is one.
struct DocumentCopies {
  // Any thread may ask.
  std::optional<std::string> BuiltInText() const;
  // One that another build of the game has stored is deleted, as it would hide what this build brings.
  std::optional<std::string> StoredText() const;
  // The "Last-Modified" text that came with the last download.
  std::string ModifiedTime() const;

  // False when there is none. One that the reader refuses by throwing is reported and deleted.
  bool ReadStored(const std::function<void(const std::string& text)>& read) const;
  void Store(std::string text, std::string_view lastModified) const;
  void SetModifiedTime(std::string_view lastModified) const;

  std::string TextKey;
  std::string ModifiedKey;
  std::string Resource;
  // Whether a download that brings no time leaves the one before.
  bool KeepsModifiedTime = true;

 private:
  std::string BuildKey() const { return TextKey + "_build"; }
  std::string BuildMark() const;
  void DeleteStored() const;
};

}  // namespace Tovra
