/*
 * Takes the folders, the atlas name and the SVG files from the command line and builds the atlas
 * twice from them, at high and at standard quality.
 */
#include <vector>

#include "engine/Core/Arguments.h"
#include "tools/atlas/AtlasBuilder.h"

namespace {

// atlas RESOURCE_FOLDER TABLE_FOLDER NAME FILE.svg...
void BuildAtEveryQuality(Engine::Arguments& arguments) {
  // Words are taken in the order of the command line, and the rest are SVG files.
  const std::string resourceFolder = arguments.TakeWord("resource folder");
  const std::string tableFolder = arguments.TakeWord("table folder");
  const std::string name = arguments.TakeWord("atlas name");
  std::vector<std::filesystem::path> svgFiles;
  while (!arguments.IsEmpty()) svgFiles.emplace_back(arguments.TakeWord("SVG file"));

  for (const Engine::Quality quality : {Engine::Quality::High, Engine::Quality::Standard}) {
    Tools::BuildAtlas(resourceFolder, name, quality, svgFiles, tableFolder);
  }
}

}  // namespace

int main(int count, char** words) { return Engine::RunProgram(count, words, BuildAtEveryQuality); }
