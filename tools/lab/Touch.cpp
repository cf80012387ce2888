#include "engine/Storage/Files.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {

void Touch(Engine::Arguments& arguments) {
  const auto size = arguments.TakeSize("--size").value_or(Engine::HeadlessPlatform::DefaultSize);
  const std::string pictures = arguments.TakeText("--pictures").value_or("");
  std::filesystem::path file = arguments.TakeWord("recording");
  arguments.ExpectEnd();
  if (!exists(file)) file = RECORDINGS_FOLDER / file;
  const std::string recording = Engine::Files::Read(file);
  Session(size, pictures).Play(recording);
}

}  // namespace Tools::Lab
