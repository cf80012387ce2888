#include "game/Util/FileHelper.h"

#include <regex>

#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "game/Util/Strings.h"

namespace Tovra::FileHelper {
namespace {

namespace fs = std::filesystem;
namespace Files = Engine::Files;

constexpr const char* TextExtensions[] = {".txt", ".json", ".xml", ".csv"};

fs::path FullPath(std::string_view relativePath) {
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

bool Exists(std::string_view relativePath) { return fs::is_regular_file(FullPath(relativePath)); }

std::string ReadAllText(std::string_view relativePath) {
  return WithoutByteOrderMark(Files::Read(FullPath(relativePath)));
}

void WriteAllText(std::string_view relativePath, std::string_view contents) {
  Files::Write(FullPath(relativePath), contents);
}

std::optional<std::string> LoadResource(std::string_view relativePath, const Engine::Resources& resources) {
  const std::string path = Strings::ReplaceAll(relativePath, "/Resources/", "");
  const std::string name = path.substr(0, path.find('.'));
  for (const char* extension : TextExtensions) {
    if (resources.Has(name + extension)) return WithoutByteOrderMark(resources.Read(name + extension));
  }
  return std::nullopt;
}

}  // namespace Tovra::FileHelper
