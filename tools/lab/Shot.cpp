#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/Files.h"
#include "game/Core/Game.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {

void Shot(Engine::Arguments& arguments) {
  const auto size = arguments.TakeSize("--size").value_or(Engine::HeadlessPlatform::DefaultSize);
  const auto insets = arguments.TakeEdges("--safe-area").value_or(Engine::Edges{});
  const double seconds = arguments.TakeNumber("--seconds").value_or(2);
  const std::string subject = arguments.TakeWord("subject");
  const std::string file = arguments.TakeWord("picture file");
  arguments.ExpectEnd();
  if (subject != "boot") throw std::invalid_argument("there is no subject " + subject);

  Engine::HeadlessPlatform platform(size);
  platform.SetSafeAreaInsets(insets);
  Tovra::Game game(platform);
  game.RunFor(seconds);
  Engine::Files::Write(file, game.Capture().ToPng());
}

}  // namespace Tools::Lab
