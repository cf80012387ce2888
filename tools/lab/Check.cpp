#include <cstdio>
#include <stdexcept>

#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Setting/Check/WorldCheck.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {

void Check(Engine::Arguments& arguments) {
  const std::string text = TakeConfigText(arguments);
  arguments.ExpectEnd();

  Engine::HeadlessPlatform platform;
  const Bench::Sandbox sandbox(platform);
  const auto findings = Tovra::Check::CheckWorld(text);
  for (const auto& [path, reason] : findings)
    std::printf("%s: %s\n", path.empty() ? "the document" : path.c_str(), reason.c_str());
  std::fflush(stdout);
  if (!findings.empty())
    throw std::runtime_error(std::to_string(findings.size()) +
                             (findings.size() == 1 ? " finding" : " findings"));
  std::puts("The world holds together.");
}

}  // namespace Tools::Lab
