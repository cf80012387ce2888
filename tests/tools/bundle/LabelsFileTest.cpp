#include <gmock/gmock.h>

#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tools/bundle/LabelsFile.h"

namespace Tools {
namespace {

std::string JoinWithEnglish(std::string_view name, std::string_view text) {
  const Engine::TemporaryFolder folder;
  const std::filesystem::path files[] = {folder.Path() / "A.English.json", folder.Path() / name};
  Engine::Files::Write(files[0], R"({"of":"{0} of {1}","no":"No"})");
  Engine::Files::Write(files[1], text);
  return JoinLabels(files);
}

TEST(LabelsFile, AKeyBecomesOneRowWithAllItsLanguages) {
  EXPECT_EQ(JoinWithEnglish("A.German.json", R"({"of":"von {1}: {0}"})"),
            R"({"settingID":"built-in","labels":[{"k":"of","de":"von {1}: {0}","en":"{0} of {1}"},)"
            R"({"k":"no","en":"No"}]})");
}

TEST(LabelsFile, AFaultIsNamedWithFileAndReason) {
  const struct {
    std::string Name;
    const char* Text;
    const char* Reason;
  } cases[] = {
      {"B.English.json", R"({"No":"Nope"})", R"(: "No" is given twice, first in A.English.json)"},
      {"A.German.json", "{\"no\":\"Nein\",\n\"no\":\"Nee\"}", ":2: the key comes twice"},
      {"A.German.json", R"({"yes":"Ja"})", R"(: "yes" has no English text)"},
      {"A.German.json", R"({"of":"{0} von {2}"})",
       R"(: "of" has other placeholders than in English: {0}{2} for {0}{1})"},
      {"A.German.json", R"({"no":"{count}"})", R"(: "no" has other placeholders)"},
      {"A.German.json", R"({"no":5})", R"(: "no" has no text)"},
      {"A.German.json", R"({"no":"Nein" "of":""})", ":1: expected a comma"},
      {"A.Dutch.json", "{}", ": the name must be Topic.Language.json"},
  };
  for (const auto& fault : cases) {
    EXPECT_THAT([&] { JoinWithEnglish(fault.Name, fault.Text); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(fault.Name + fault.Reason)));
  }
}

}  // namespace
}  // namespace Tools
