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

struct ScreenShape {
  Engine::PixelSize Size;
  Engine::Edges Insets;
};

void Play(const std::string& recording, const ScreenShape& shape, const std::filesystem::path& pictures) {
  Session session(shape.Size, pictures);
  session.played.platform.SetSafeAreaInsets(shape.Insets);
  session.Play(recording);
}

void PlayFile(std::filesystem::path file, const ScreenShape& shape, const std::filesystem::path& pictures) {
  if (!exists(file)) file = Recordings() / file;
  const std::string recording = Engine::Files::Read(file);
  std::string_view rest = recording;
  const std::string_view beginning = Engine::TakeWord(rest);
  if (beginning == "newcomer") {
    const Tovra::TutorialGates::FirstLesson lesson;
    return Play(std::string(rest), shape, pictures);
  }
  if (beginning != "each") return Play(recording, shape, pictures);
  for (std::filesystem::path part; !(part = Engine::TakeWord(rest)).empty();) {
    PlayFile(part, shape, pictures.empty() ? pictures : pictures / part.stem());
  }
}

}  // namespace

void Touch(Engine::Arguments& arguments) {
  const ScreenShape shape{arguments.TakeSize("--size").value_or(Engine::HeadlessPlatform::DefaultSize),
                          arguments.TakeEdges("--safe-area").value_or(Engine::Edges{})};
  const std::string pictures = arguments.TakeText("--pictures").value_or("");
  const std::string file = arguments.TakeWord("recording");
  arguments.ExpectEnd();
  PlayFile(file, shape, pictures);
}

}  // namespace Tools::Lab
