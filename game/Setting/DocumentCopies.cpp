/*
 * Keeps the last download of a document in the preferences as three entries: its text, its
 * modified time and a mark of the build that stored it. Store writes them together, and StoredText
 * hands the text out only while the mark equals that of the running build, else it deletes all
 * three. ReadStored goes through StoredText, so a reader never sees another build's text.
 */
#include "game/Setting/DocumentCopies.h"

#include "engine/Core/Digests.h"
#include "engine/Core/Guarded.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Util/FileHelper.h"

namespace Tovra {

using Engine::Preferences;

std::optional<std::string> DocumentCopies::BuiltInText() const { return FileHelper::LoadResource(Resource); }

std::optional<std::string> DocumentCopies::StoredText() const {
  if (!Preferences::Exists() || !Preferences::Current().HasKey(TextKey)) return {};
  // A new build, or a changed built-in document, alters the mark and so retires the download.
  if (Preferences::Current().GetString(BuildKey()) == BuildMark())
    return Preferences::Current().GetString(TextKey);
  DeleteStored();
  return {};
}

std::string DocumentCopies::ModifiedTime() const { return Preferences::Current().GetString(ModifiedKey); }

bool DocumentCopies::ReadStored(const std::function<void(const std::string&)>& read) const {
  const std::optional<std::string> text = StoredText();
  if (!text) return false;
  if (Engine::Guarded("the stored " + TextKey, [&] { read(*text); })) return true;
  DeleteStored();
  return false;
}

void DocumentCopies::Store(std::string text, std::string_view lastModified) const {
  Preferences::Current().SetString(TextKey, std::move(text));
  // Without this mark the next StoredText would delete the text just written.
  Preferences::Current().SetString(BuildKey(), BuildMark());
  SetModifiedTime(lastModified);
  Preferences::Current().Flush();
}

void DocumentCopies::SetModifiedTime(std::string_view lastModified) const {
  if (lastModified.empty() && KeepsModifiedTime) return;
  Preferences::Current().SetString(ModifiedKey, std::string(lastModified));
}

// The version alone would not do: the documents also change between builds of one version.
std::string DocumentCopies::BuildMark() const {
  // The checksum is of the built-in copy, not of the stored text; a missing resource counts as
  // empty.
  return std::string(BuildInfoManager::VersionString()) + ' ' +
         Engine::Digests::Crc32(BuiltInText().value_or(""));
}

void DocumentCopies::DeleteStored() const {
  for (const std::string& key : {TextKey, ModifiedKey, BuildKey()}) Preferences::Current().DeleteKey(key);
}

}  // namespace Tovra
