#include "engine/Records/Json.h"
#include "game/Managers/SelectiveInitManager.h"
#include "game/Setting/Features/SelectiveInitSettings.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using SelectiveInitManagerTest = SettingsTest;

TEST_F(SelectiveInitManagerTest, ARuleMatchesByPlayerModelOrLittleMemory) {
  platform.device().SetFacts({.Model = "Brick", .SystemMegabytes = 3072, .GraphicsMegabytes = 0});
  state->Account->mStoredPlayerId = "abc";
  const std::pair<std::string, bool> cases[] = {
      {R"("pids": ["a9993e364706816aba3e25717850c26c9cd0d89d"])", true},
      {R"("pids": ["A9993E364706816ABA3E25717850C26C9CD0D89D", "abc"])", false},
      {R"("models": ["Slab", "Brick"])", true},
      {R"("models": ["brick"])", false},
      {R"("sysMem": 3072)", true},
      {R"("sysMem": 3071)", false},
      {R"("gfxMem": 512)", false},
  };
  for (const auto& [test, matches] : cases) {
    const auto rule = Engine::Json::Parse<Engine::Ptr<SelectiveInitSettings>>('{' + test + '}');
    EXPECT_FALSE(SelectiveInitManager::CheckRules(rule)) << test;
    rule->Enabled = true;
    EXPECT_EQ(SelectiveInitManager::CheckRules(rule), matches) << test;
  }
  EXPECT_FALSE(SelectiveInitManager::CheckRules(nullptr));
}

}  // namespace
}  // namespace Tovra
