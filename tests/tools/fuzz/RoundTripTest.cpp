#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "tools/fuzz/Mutator.h"
#include "tools/fuzz/RoundTrip.h"
#include "tools/fuzz/StartingCases.h"

namespace Tools::RoundTrip {
namespace {

bool Reads(const std::string& text) {
  return text.starts_with(R"({"Settings")") ? AsConfiguration(text) : AsSavedGame(text);
}

TEST(RoundTrip, TheStartingCasesReadAndTheirMutationsAreRefusedOrStable) {
  const std::vector<std::string> cases = MakeStartingCases();
  for (const std::string& text : cases) EXPECT_TRUE(Reads(text)) << text;

  Mutator mutator(cases, 1);
  int readCount = 0;
  for (int run = 0; run < 2000; run++) {
    const std::string text = mutator.Next();
    ASSERT_NO_THROW(readCount += Reads(text)) << text;
  }
  EXPECT_THAT(readCount, testing::AllOf(testing::Gt(100), testing::Lt(1900)));
}

TEST(RoundTrip, ATextThatDriftsOrCannotBeReadBackIsAFinding) {
  EXPECT_THROW(Through([](std::string_view text) { return std::string(text) + ' '; }, "1"),
               std::runtime_error);
  const Rewriter writesNoNumber = [](std::string_view text) {
    return std::to_string(Engine::Json::Parse<int>(text)) + 'x';
  };
  EXPECT_THROW(Through(writesNoNumber, "1"), Engine::Json::Error);
  EXPECT_FALSE(Through(writesNoNumber, "x"));
}

}  // namespace
}  // namespace Tools::RoundTrip
