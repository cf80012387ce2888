/*
 * Checks how tokens in a text are replaced by values found under a dotted path, or by an
 * exclamation mark and the path when there is none.
 */
#include "game/Managers/Documents/LocalizationManager.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using LocalizationManagerTest = GameTest;

TEST_F(LocalizationManagerTest, TokensBecomeTheirValuesOrShowTheirPath) {
  Boot();
  LocalizationManager& manager = *LocalizationManager::Instance();
  EXPECT_EQ(manager.Resolve("x [#a.b] y"), "x !a.b y");

  // The value of "outer" holds a token itself and is resolved in turn, while "loop" names itself
  // and must end as "!loop".
  manager.Language.Text = R"({"a":{"b":"B"},"outer":"<[#a.b]>","loop":"[#loop]"})";
  const std::pair<const char*, const char*> cases[] = {
      {"[#a.b] and [#a.b]", "B and B"},
      {"[#outer]\\r\\n", "<B>\r\n"},
      {"[#a.c] [#a..b] [#a.b.c] [#]", "!a.c !a..b !a.b.c !"},
      {"] [#a.b \\n", "] [#a.b \\n"},
      {"[#loop]", "!loop"},
  };
  for (const auto& [text, resolved] : cases) EXPECT_EQ(manager.Resolve(text), resolved) << text;
}

}  // namespace
}  // namespace Tovra
