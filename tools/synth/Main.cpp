/*
 * Renders each sound of the given scores to a FLAC file, in a folder named after its score.
 */
#include "engine/Core/Arguments.h"
#include "engine/Storage/Files.h"
#include "tools/synth/Score.h"

namespace {

// synth RESULT_FOLDER SCORE.xml...
void Synthesise(Engine::Arguments& arguments) {
  const std::filesystem::path result = arguments.TakeWord("folder to write to");
  // The clearing comes before any score is read, so a run that fails midway does not bring the old
  // files back.
  for (const std::filesystem::path& old : Engine::Files::List(result)) std::filesystem::remove(old);
  while (!arguments.IsEmpty()) {
    const std::filesystem::path file = arguments.TakeWord("score");
    const Engine::XmlFile score(file.string(), Engine::Files::Read(file));
    // Scores with the same stem share a folder, so their sounds need different names.
    const std::filesystem::path category = result / file.stem();
    std::filesystem::create_directories(category);
    for (const pugi::xml_node sound : score.Root().children("Sound")) {
      const std::string name = sound.attribute("name").value();
      Engine::Files::Write(category / (name + ".flac"), Tools::Perform(score, sound).ToFlac());
    }
  }
}

}  // namespace

int main(int count, char** words) { return Engine::RunProgram(count, words, Synthesise); }
