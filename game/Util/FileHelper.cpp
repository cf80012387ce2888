/*
 * Reads, writes and rearranges files, and looks up built-in texts. Functions that take a relative
 * path resolve it through FullPath against the current data folder; the others use their paths as
 * given. ReadAllText and LoadResource drop a leading byte order mark, while Copy and ReplaceInFile
 * do not strip it.
 */
#include "game/Util/FileHelper.h"

#include <regex>

#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "game/Util/Strings.h"

namespace Tovra::FileHelper {
namespace {

namespace fs = std::filesystem;
namespace Files = Engine::Files;

// In order of preference: a ".txt" wins over a ".json" of the same name.
constexpr const char* TextExtensions[] = {".txt", ".json", ".xml", ".csv"};

fs::path FullPath(std::string_view relativePath) {
  // One leading slash is dropped, so "/LiveConfig.txt" and "LiveConfig.txt" name the same file.
  if (relativePath.starts_with('/')) relativePath.remove_prefix(1);
  return Engine::DataFolder::Current().PathOf(relativePath);
}

// Some editors begin a file with this mark, which is no part of its text.
std::string WithoutByteOrderMark(std::string text) {
  constexpr std::string_view Mark = "\xEF\xBB\xBF";
  if (text.starts_with(Mark)) text.erase(0, Mark.size());
  return text;
}

}  // namespace

const fs::path& dataPath() { return Engine::DataFolder::Current().Path(); }

// False for a folder, even one that exists.
bool Exists(std::string_view relativePath) { return fs::is_regular_file(FullPath(relativePath)); }

std::string ReadAllText(std::string_view relativePath) {
  return WithoutByteOrderMark(Files::Read(FullPath(relativePath)));
}

void WriteAllText(std::string_view relativePath, std::string_view contents) {
  Files::Write(FullPath(relativePath), contents);
}

void AppendAllText(std::string_view relativePath, std::string_view contents) {
  Files::Append(FullPath(relativePath), contents);
}

// A missing file is no failure here; a folder that still has contents is.
void Delete(std::string_view relativePath) { fs::remove(FullPath(relativePath)); }

void Copy(std::string_view relativePath, std::string_view destinationPath) {
  // The source is read completely before the destination is written, so the whole file is held in
  // memory.
  Files::Write(FullPath(destinationPath), Files::Read(FullPath(relativePath)));
}

void ClearDirectory(std::string_view relativePath) {
  // Removing a folder that does not exist does nothing, so the call also serves to create one.
  fs::remove_all(FullPath(relativePath));
  CreatePath(relativePath);
}

void CreatePath(std::string_view relativePath) { fs::create_directories(FullPath(relativePath)); }

void ReplaceInFile(const fs::path& filePath, const std::string& searchText, const std::string& replaceText) {
  // In the replacement "$1" and "$&" stand for matched text, and a plain dollar is "$$". A
  // malformed pattern throws before anything is written.
  Files::Write(filePath, std::regex_replace(Files::Read(filePath), std::regex(searchText), replaceText));
}

void DirectoryCopy(const fs::path& sourceDirName, const fs::path& destDirName) {
  fs::create_directories(destDirName);
  // Merges into an existing destination: files of the same name are replaced, others there stay.
  fs::copy(sourceDirName, destDirName, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
}

std::vector<fs::path> GetAllFilesFiltered(const fs::path& directoryPath,
                                          const std::function<bool(const fs::path&)>& filterFunc) {
  if (!fs::is_directory(directoryPath)) throw std::runtime_error(directoryPath.string() + " is no folder");
  std::vector<fs::path> files = Files::List(directoryPath);
  // Keeps the files the filter accepts. An empty filter must be skipped, since calling it would
  // throw.
  if (filterFunc) std::erase_if(files, std::not_fn(filterFunc));
  return files;
}

std::optional<std::string> LoadResource(std::string_view relativePath, const Engine::Resources& resources) {
  const std::string path = Strings::ReplaceAll(relativePath, "/Resources/", "");
  // Cuts at the first dot, so "Config/DevConfig.txt" becomes "Config/DevConfig" and the extension
  // given has no say in the search.
  const std::string name = path.substr(0, path.find('.'));
  for (const char* extension : TextExtensions) {
    if (resources.Has(name + extension)) return WithoutByteOrderMark(resources.Read(name + extension));
  }
  return std::nullopt;
}

}  // namespace Tovra::FileHelper
