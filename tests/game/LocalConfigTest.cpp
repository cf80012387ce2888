/*
 * Checks how the local configuration is read from text and which of its files answers for a key.
 * The fixture writes files to a temporary folder, loads a new configuration from them and captures
 * the log, so that tests can check both the values and the complaints.
 */
#include <gmock/gmock.h>

#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Resources.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/LocalConfig.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

using namespace std::string_literals;
using testing::ElementsAre;
using testing::HasSubstr;

struct LocalConfigTest : testing::Test {
  // The flag must be set before loading, as it decides which files are read. The next call
  // destroys the configuration that the returned reference points to.
  const LocalConfig& Load(bool developmentMode, bool skipDevConfig = false) {
    LocalConfig& config = Config.emplace();
    config.skipDevConfigOnDevice = skipDevConfig;
    config.Load(Resources, developmentMode);
    return config;
  }

  CapturedLog Log;
  // Must come before the two members below, which are built from its path.
  Engine::TemporaryFolder Folder;
  Engine::DataFolder Data{Folder.Path()};
  Engine::Resources Resources{Folder.Path()};
  std::optional<LocalConfig> Config;
};

TEST_F(LocalConfigTest, TypesEachValueAndNamesALineThatIsNoEntry) {
  // A # opens a comment only at the very start of a line; after a space it belongs to the key. Of
  // the two entries for c the last one wins. Only the first = divides, so f keeps "x=y " with its
  // space. "True", "1e5" and ".5" stay texts.
  const LocalConfig::Values expected = {{" #a", true}, {"b", "True"s},  {"c", -5.0},
                                        {"d", "1e5"s}, {"e", "1.2.3"s}, {"f", "x=y "s},
                                        {"g", "-"s},   {"h", ".5"s},    {"", ""s}};
  EXPECT_EQ(
      LocalConfig::ParseString(
          "#a=1\r\n #a=true\r\noops\n\nb=True\nc=1\nc=-5\nd=1e5\ne=1.2.3\nf=x=y \ng=-\nh=.5\n=", "Live.txt"),
      expected);
  EXPECT_THAT(Log.Lines, ElementsAre(HasSubstr("Live.txt:3: ")));
}

TEST_F(LocalConfigTest, TheFirstFileThatHoldsAKeyAnswers) {
  // Each file writes its own rank as the value, so an answer tells which file gave it. No file
  // holds e, which gets the default of 5.
  Folder.Write("Config/DevConfig.txt", "a=1");
  Folder.Write("Config/DefaultDevConfig.txt", "a=2\nb=2");
  Folder.Write("LiveConfig.txt", "a=3\nb=3\nc=3");
  Folder.Write("Config/DefaultLiveConfig.txt", "a=4\nb=4\nc=4\nd=4");
  const auto answers = [](const LocalConfig& config) {
    std::vector<int> numbers;
    for (const char* key : {"a", "b", "c", "d", "e"}) numbers.push_back(config.GetInt(key, 5));
    return numbers;
  };

  EXPECT_THAT(answers(Load(true)), ElementsAre(1, 2, 3, 4, 5));
  EXPECT_THAT(answers(Load(false)), ElementsAre(3, 3, 3, 4, 5));
  EXPECT_THAT(answers(Load(true, true)), ElementsAre(3, 3, 3, 4, 5));
}

TEST_F(LocalConfigTest, MissingFilesAndUnfitValuesLeaveTheDefaults) {
  // A fraction is cut towards zero, so -2.9 gives -2. A number too large for an int, a text read
  // as a number and a number read as a text give the caller's default.
  Folder.Write("LiveConfig.txt", "part=-2.9\nhuge=99999999999\ntext=soon");
  const LocalConfig& config = Load(true);

  EXPECT_EQ(config.GetInt("part", 7), -2);
  EXPECT_EQ(config.GetInt("huge", 7), 7);
  EXPECT_EQ(config.GetFloat("text", 7), 7);
  EXPECT_EQ(config.GetString("part", "none"), "none");
  EXPECT_THAT(Log.Lines, ElementsAre(HasSubstr("There was a problem while loading the developer config!"),
                                     HasSubstr("DefaultDevConfig"), HasSubstr("DefaultLiveConfig")));
}

TEST_F(LocalConfigTest, TheBuiltInFilesLoadWithoutComplaint) {
  Resources = Engine::Resources::BuiltIn();
  // The default is true, so false can only come from the files.
  EXPECT_FALSE(Load(false).GetBool("debugApi", true));
  Load(true);
  EXPECT_THAT(Log.Lines, testing::IsEmpty());
}

}  // namespace
}  // namespace Tovra
