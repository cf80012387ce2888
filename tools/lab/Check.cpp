#include <cstdio>
#include <stdexcept>

#include "bench/samples/RewardRolls.h"
#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Setting/Check/WorldCheck.h"
#include "game/Setting/GameConfigData.h"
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
  std::size_t count = findings.size();
  // A document with faults can't be played.
  if (count == 0) {
    Tovra::GameConfigData::Replace(Tovra::GameConfigData::Parse(text));
    const std::vector<std::string> rewards = ::Bench::FindEmptyRewards();
    for (const std::string& reward : rewards) std::printf("%s\n", reward.c_str());
    count = rewards.size();
  }
  std::fflush(stdout);
  if (count > 0) throw std::runtime_error(std::to_string(count) + (count == 1 ? " finding" : " findings"));
  std::puts("The world holds together.");
}

}  // namespace Tools::Lab
