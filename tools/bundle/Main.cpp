/*
 * Runs one of four jobs, chosen by the first word of the command line. The second word says where
 * the result goes, and the others are what to read. World and labels are joined to one text and
 * written here, while events and packages write for themselves below a folder.
 */
#include <algorithm>
#include <iterator>
#include <vector>

#include "engine/Core/Arguments.h"
#include "engine/Storage/Files.h"
#include "tools/bundle/LabelsFile.h"
#include "tools/bundle/Packages.h"
#include "tools/bundle/WorldDocument.h"

namespace {

// In a fixed order, and without the files that an editor has left.
std::vector<std::filesystem::path> FilesBelow(const std::filesystem::path& folder) {
  std::vector<std::filesystem::path> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    // The whole extension must match, so a leftover such as "Shop.json~" is passed over.
    const std::string extension = entry.path().extension();
    if (extension == ".json" || extension == ".xml" || extension == ".cpp" || extension == ".h")
      files.push_back(entry.path());
  }
  // The iterator promises no order, and the order decides which of two clashing labels is reported
  // as the first.
  std::ranges::sort(files);
  return files;
}

std::string JoinLabelsBelow(const std::vector<std::filesystem::path>& folders) {
  std::vector<std::filesystem::path> files;
  for (const std::filesystem::path& folder : folders)
    std::ranges::copy(FilesBelow(folder), std::back_inserter(files));
  return Tools::JoinLabels(files);
}

// bundle world RESULT FILE.json...
// bundle labels RESULT FOLDER...
// bundle events RESULT_FOLDER FILE.json...
// bundle packages RESULT_FOLDER SOURCE_FOLDER DRAWN_FOLDER
void Bundle(Engine::Arguments& arguments) {
  const std::string verb = arguments.TakeWord("verb");
  const std::filesystem::path result = arguments.TakeWord("file to write");
  std::vector<std::filesystem::path> files;
  while (!arguments.IsEmpty()) files.emplace_back(arguments.TakeWord("file or folder"));

  // Any other number of folders ends in the error for an unknown verb.
  if (verb == "packages" && files.size() == 2) return Tools::BuildPackages(result, files[0], files[1]);
  if (verb == "events") return Tools::BuildEvents(result, files);
  // The text is complete before Write is called, so a fault in joining leaves an earlier result
  // untouched.
  if (verb == "world") return Engine::Files::Write(result, Tools::JoinWorld(files));
  if (verb == "labels") return Engine::Files::Write(result, JoinLabelsBelow(files));
  throw std::runtime_error("unknown verb \"" + verb + '"');
}

}  // namespace

int main(int count, char** words) { return Engine::RunProgram(count, words, Bundle); }
