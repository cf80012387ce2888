#include <gmock/gmock.h>

#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "tools/bundle/LabelsFile.h"

namespace Tools {
namespace {

std::string Join(std::initializer_list<std::pair<std::string_view, std::string_view>> texts) {
  const Engine::TemporaryFolder folder;
  std::vector<std::filesystem::path> files;
  for (const auto& [name, text] : texts) Engine::Files::Write(files.emplace_back(folder.Path() / name), text);
  return JoinLabels(files);
}

std::string JoinWithEnglish(std::string_view name, std::string_view text) {
  return Join({{"A.English.json", R"({"of":"{0} of {1}","no":"No"})"}, {name, text}});
}

TEST(LabelsFile, AKeyBecomesOneRowWithAllItsLanguages) {
  EXPECT_EQ(JoinWithEnglish("A.German.json", R"({"of":"von {1}: {0}"})"),
            R"({"settingID":"built-in","labels":[{"k":"of","de":"von {1}: {0}","en":"{0} of {1}"},)"
            R"({"k":"no","en":"No"}]})");
}

TEST(LabelsFile, SourcesAndLayoutsStateTheirEnglishTextsThemselves) {
  const std::string labels = Join({
      {"A.cpp", R"(int Most = 1'000;  // Lookup("comment", "No"), and it's "more
        Say(Format(Lookup("long", "Two "  // "parts"
                                  "parts,\n\"quoted\""), {Lookup(key), Lookup("long")}));
        LookupPlural("bud", "buds", Count(a, b), "Bud", "Buds"); RarityFrames::Lookup(rarity, "No");
        Row rows[] = {{1, Text{"row", "Row"}}}; label->Text("no", "No");
        constexpr Language::Text Hint{"hint", "Hint"};)"},
      {"B.xml", R"(<A><Line key="ok" text="OK"/><Line key="{key}" text="{text}"/><Figure key="Manager01"/>
        <Button text="Outer"><with><Sheet labelKey="outer"/></with></Button>
        <Sheet labelKey="inner"><with><Label text="Inner"/></with></Sheet></A>)"},
      {"C.German.json", R"({"ok":"Gut"})"},
  });
  EXPECT_EQ(labels,
            R"({"settingID":"built-in","labels":[{"k":"long","en":"Two parts,\n\"quoted\""},)"
            R"({"k":"bud","en":"Bud"},{"k":"buds","en":"Buds"},{"k":"row","en":"Row"},)"
            R"({"k":"hint","en":"Hint"},)"
            R"({"k":"ok","de":"Gut","en":"OK"},{"k":"outer","en":"Outer"},{"k":"inner","en":"Inner"}]})");
}

TEST(LabelsFile, AFaultIsNamedWithFileAndReason) {
  const struct {
    std::string Name;
    const char* Text;
    const char* Reason;
  } cases[] = {
      {"B.English.json", R"({"No":"No"})", R"(: "No" is given twice, first in )"},
      {"B.English.json", R"({"No":"Nope"})", R"(: "No" reads "Nope" here, but "No" in )"},
      {"B.cpp", "\nLookup(\"no\", \"No\");", R"(:2: "no" is given twice, first in )"},
      {"B.xml", R"(<A key="no" text="Nope"/>)", R"(:1: "no" reads "Nope" here, but "No" in )"},
      {"B.cpp", R"(Lookup("yse");)", R"(:1: "yse" has no English text)"},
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
