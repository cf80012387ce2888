#include "engine/Core/Words.h"
#include "engine/Storage/Files.h"
#include "game/Core/TutorialGates.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {

namespace {

// They lie beside the program.
std::filesystem::path Recordings() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "recordings";
}

void Play(std::filesystem::path file, Engine::PixelSize size, const std::filesystem::path& pictures) {
  if (!exists(file)) file = Recordings() / file;
  const std::string recording = Engine::Files::Read(file);
  std::string_view rest = recording;
  const std::string_view beginning = Engine::TakeWord(rest);
  if (beginning == "newcomer") {
    const Tovra::TutorialGates::FirstLesson lesson;
    return Session(size, pictures).Play(std::string(rest));
  }
  if (beginning != "each") return Session(size, pictures).Play(recording);
  for (std::filesystem::path part; !(part = Engine::TakeWord(rest)).empty();) {
    Play(part, size, pictures.empty() ? pictures : pictures / part.stem());
  }
}

}  // namespace

void Touch(Engine::Arguments& arguments) {
  const auto size = arguments.TakeSize("--size").value_or(Engine::HeadlessPlatform::DefaultSize);
  const std::string pictures = arguments.TakeText("--pictures").value_or("");
  const std::string file = arguments.TakeWord("recording");
  arguments.ExpectEnd();
  Play(file, size, pictures);
}

}  // namespace Tools::Lab
