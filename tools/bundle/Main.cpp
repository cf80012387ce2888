#include <vector>

#include "engine/Core/Arguments.h"
#include "engine/Storage/Files.h"
#include "tools/bundle/LabelsFile.h"
#include "tools/bundle/Packages.h"
#include "tools/bundle/WorldDocument.h"

namespace {

// bundle world|labels RESULT FILE.json...
// bundle events RESULT_FOLDER FILE.json...
// bundle packages RESULT_FOLDER SOURCE_FOLDER DRAWN_FOLDER
void Bundle(Engine::Arguments& arguments) {
  const std::string verb = arguments.TakeWord("verb");
  const std::filesystem::path result = arguments.TakeWord("file to write");
  std::vector<std::filesystem::path> files;
  while (!arguments.IsEmpty()) files.emplace_back(arguments.TakeWord("JSON file"));

  if (verb == "packages" && files.size() == 2) return Tools::BuildPackages(result, files[0], files[1]);
  if (verb == "events") return Tools::BuildEvents(result, files);
  if (verb == "world") return Engine::Files::Write(result, Tools::JoinWorld(files));
  if (verb == "labels") return Engine::Files::Write(result, Tools::JoinLabels(files));
  throw std::runtime_error("unknown verb \"" + verb + '"');
}

}  // namespace

int main(int count, char** words) { return Engine::RunProgram(count, words, Bundle); }
