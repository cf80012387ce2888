/*
 * Checks how a label key and a language name turn into a text. Tests without the fixture rely on
 * labels that need no game; the others save their own rows first and read them back through
 * Lookup, LanguageToken or the duration texts. When no language is named, the player's saved
 * choice decides, and until there is one, the language the device reports.
 */
#include <set>

#include "game/Managers/Documents/LabelDataLoadManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/LanguageCodes.h"
#include "game/Setting/LanguageToken.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "tests/support/GameTest.h"

namespace Tovra::Language {
namespace {

struct LanguageTest : GameTest {
  // Callers pass bare objects parted by commas, which land inside a JSON array. A second call
  // replaces the earlier rows.
  void UseLabels(const std::string& rows) {
    RunFrames();
    LabelDataLoadManager::SaveLabels(R"({"labels":[)" + rows + "]}", "");
  }

  void SetDeviceLanguage(const char* code) {
    Engine::DeviceFacts facts = platform.device().Facts();
    facts.Language = code;
    platform.device().SetFacts(facts);
  }
};

TEST(LanguageWithoutAGame, AnswersFromTheBuiltInLabels) {
  EXPECT_EQ(Lookup("trophy-Trophy3"), "Gold Cup");
  EXPECT_EQ(Lookup("preloader-load-map", "", "German"), "Wir entfalten die Weltkarte");
}

TEST(LanguageWithoutAGame, AnInvitationHasItsLinkInEveryLanguage) {
  for (const LanguageCode& language : LanguageCodes) {
    EXPECT_THAT(Lookup("share-text-with-code", "", language.Name), testing::HasSubstr("{1}"));
  }
}

TEST_F(LanguageTest, ALookupFallsBackToEnglishAndThenToTheDefault) {
  UseLabels(R"({"k":"all","en":"E","fr":"F","it":"I","de":"G","es":"S","pt":"P"}, null,
               {"k":"tokins","en":"two\\nlines","fr":""}, {"k":"no-english","de":"G"}, {"k":"","en":"E"})");
  // An empty fr counts as missing, so French gets the en text. Dutch has no column and german has
  // the wrong case, so both get E. A row without en yields the default even where its de would
  // fit.
  const struct {
    const char* Key;
    const char* Language;
    const char* Text;
  } cases[] = {
      {"all", "", "E"},
      {"all", "French", "F"},
      {"all", "Italian", "I"},
      {"all", "German", "G"},
      {"all", "Spanish", "S"},
      {"all", "Portuguese", "P"},
      {"all", "Dutch", "E"},
      {"all", "german", "E"},
      {"Tokins", "French", "two\nlines"},
      {"no-english", "German", "by\ndefault"},
      {"missing", "", "by\ndefault"},
      {"", "", "by\ndefault"},
  };
  for (const auto& [key, language, text] : cases) {
    EXPECT_EQ(Lookup(key, "by\\ndefault", language), text) << key << " in " << language;
  }
}

TEST_F(LanguageTest, AKeyWithSeveralRowsVariesItsText) {
  UseLabels(R"({"k":"hello","en":"Hi"}, {"k":"other","en":"No"}, {"k":"Hello","en":"Howdy"})");
  std::set<std::string> texts;
  // Rows hello and Hello both answer to hello, and repeated draws must show both texts.
  for (int count = 0; count < 100; count++) texts.insert(Lookup("hello"));
  EXPECT_THAT(texts, testing::ElementsAre("Hi", "Howdy"));
  EXPECT_EQ(GameSettingsManager::FindLabel("Hello")->Body_En, "Howdy");
  EXPECT_FALSE(GameSettingsManager::FindLabel("HELLO"));
}

TEST_F(LanguageTest, TheDeviceDecidesUntilThePlayerChooses) {
  UseLabels(R"({"k":"yes","en":"Yes","fr":"Oui","de":"Ja"})");
  SetDeviceLanguage("nl");
  EXPECT_EQ(Lookup("yes"), "Yes");
  SetDeviceLanguage("fr");
  EXPECT_EQ(SelectedLanguage(), "French");
  EXPECT_EQ(Lookup("yes"), "Oui");

  std::string heard;
  Engine::Lifetime listener;
  // Lookup runs inside the listener, so a single Ja proves that the new language is in force
  // before the event fires, and that it fires once.
  GameEvents::OnLanguageChanged.Subscribe(listener, [&] { heard += Lookup("yes"); });
  SetSelectedLanguage("German");
  EXPECT_EQ(heard, "Ja");
  EXPECT_EQ(Engine::Preferences::Current().GetString("SLang"), "German");
}

TEST_F(LanguageTest, TheUnitsOfADurationAreLookedUp) {
  using namespace std::chrono_literals;
  using namespace Quelmar::QuelmarTimespanExtensions;
  // The short hour has no row here, so its h stays while the day becomes T.
  UseLabels(R"({"k":"day-abbreviation","en":"d","de":"T"}, {"k":"day","en":" day","de":" Tag"},
               {"k":"hours","en":" hours","de":" Stunden"})");
  SetSelectedLanguage("German");
  EXPECT_EQ(ToReadableString(26h, 2), "1T 2h");
  EXPECT_EQ(ToReadableStringLong(26h, 2), "1 Tag 2 Stunden");
}

TEST_F(LanguageTest, TheDogsNameIsALabelOfItsOwn) {
  UseLabels(R"({"k":"call","en":"{dog_name}! {dog_name}!"})");
  EXPECT_EQ(LanguageToken::Lookup("call"), "Nugget! Nugget!");
  // This drops the call row, so the default text is used and has its token filled in too.
  UseLabels(R"({"k":"dog-name","en":"Rex"})");
  EXPECT_EQ(LanguageToken::Lookup("call", "Sit, {dog_name}"), "Sit, Rex");
}

}  // namespace
}  // namespace Tovra::Language
