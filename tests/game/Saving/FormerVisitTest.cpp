/*
 * Tests how the data of a player who has visited other servers is split into a folder for each
 * server and one for home. A test writes settings and preferences into a temporary folder in the
 * mixed form, builds Whereabouts on it and calls FormerVisit::Separate. It then reads the
 * resulting folders from disk, because the outcome has to survive the end of the program.
 */
#include <gmock/gmock.h>

#include "engine/Storage/Files.h"
#include "engine/Storage/PreferenceFiles.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Online/ServerSettings.h"
#include "game/Saving/FormerVisit.h"

namespace Tovra {
namespace {

using Path = Whereabouts::Path;
using testing::HasSubstr;
using testing::Not;

// Loads the table anew on each call, so it sees what was saved and not what is held in memory. A
// missing key gives the same result as an empty value.
std::string Read(const Path& place, std::string_view key) {
  const Engine::PreferenceTable table =
      Engine::PreferenceFiles(place / Whereabouts::PreferencesFolder).Load();
  const auto found = table.find(key);
  return found == table.end() ? "" : found->second->Bytes;
}

TEST(FormerVisitTest, APlayerStaysWithHisServersAndFindsACopyOfHisBusinessAtHome) {
  const Engine::TemporaryFolder folder;
  const std::string own = "debugApi=true\n";
  const std::string config =
      "signingSalt=of the club\n" + ServerSettings::LinesFor("http://club.example", own);
  // In inb, n belongs to the server named by s, while e keeps the number for another server. The
  // folder for old.example must therefore get 5 and not 9.
  const std::string game = R"({"sid":"proof","pid":"me","clid":"1","cty":{"1":{}},"fGems":77,"tts":9e10,)"
                           R"("inb":{"n":9,"s":"http://club.example","e":{"http://old.example":5}}})";
  Engine::PreferenceTable table;
  for (const auto& [key, text] : {std::pair<std::string, std::string>{"GameDataV2", game},
                                  {"PlayerId", "me"},
                                  {"PlayerSecret", "one http://club.example\ntwo http://old.example\n"},
                                  {"ConfigData", "sent by the server"},
                                  {"SLang", "German"}})
    table[key] = std::make_shared<const Engine::Preference>(Engine::Preference::Type::String, text);
  ASSERT_TRUE(Engine::PreferenceFiles(folder.Path() / Whereabouts::PreferencesFolder).Save(table));

  Path club, old;
  // The first start was cut short at home.
  for (int start = 0; start < 2; start++) {
    // Writing the mixed settings back makes the second round start with the server folders already
    // filled but home not finished. It has to end in the same state as the first.
    folder.Write("LiveConfig.txt", config);
    Whereabouts whereabouts(folder.Path());
    FormerVisit::Separate(whereabouts, 2e9, "");
    club = whereabouts.FolderOf("http://club.example");
    old = whereabouts.FolderOf("http://old.example");
    EXPECT_EQ(whereabouts.Folder(), club);
  }
  EXPECT_EQ(Read(club, "GameDataV2"), game);
  // Within a server's own folder the secret no longer needs an address to tell it from others, so
  // the word visited takes its place.
  EXPECT_EQ(Read(club, "PlayerSecret"), "one visited\n");
  EXPECT_EQ(Engine::Files::Read(club / "LiveConfig.txt"), config);
  EXPECT_EQ(Read(old, "PlayerSecret"), "two visited\n");
  EXPECT_EQ(Read(old, "PlayerId"), "me");
  EXPECT_THAT(Read(old, "GameDataV2"), HasSubstr(R"("n":5)"));
  // The old server's copy must not reveal that the player was at the club.
  EXPECT_THAT(Read(old, "GameDataV2"), Not(HasSubstr("club.example")));

  const std::string home = Read(folder.Path(), "GameDataV2");
  EXPECT_THAT(home, HasSubstr(R"("fGems":77)"));
  // The saved 9e10 lies beyond the 2e9 given to Separate and is brought down to it.
  EXPECT_THAT(home, HasSubstr(R"("tts":2e+09)"));
  // The sid stays in the club's copy, which is unchanged, and is left out of the copy at home.
  EXPECT_THAT(home, Not(HasSubstr("proof")));
  EXPECT_EQ(Read(folder.Path(), "SLang"), "German");
  EXPECT_EQ(Read(folder.Path(), "ConfigData"), "");
  // The club's address and its salt are both gone, and the line that was there before them
  // remains.
  EXPECT_EQ(Engine::Files::Read(folder.Path() / "LiveConfig.txt"), own);
}

TEST(FormerVisitTest, TheServerThatAllOfThisMachineHaveKnowsHimAtHome) {
  const Engine::TemporaryFolder folder;
  folder.Write("LiveConfig.txt", ServerSettings::LinesFor("http://friend.example", ""));
  Engine::PreferenceTable table;
  const std::string atHome = "two http://school.example\n";
  for (const auto& [key, text] :
       {std::pair<std::string, std::string>{
            "GameDataV2", R"({"clid":"1","cty":{"1":{}},"inb":{"n":9,"s":"http://friend.example",)"
                          R"("e":{"http://school.example":5}}})"},
        {"PlayerId", "me"},
        {"PlayerSecret", "one http://friend.example\n" + atHome}})
    table[key] = std::make_shared<const Engine::Preference>(Engine::Preference::Type::String, text);
  ASSERT_TRUE(Engine::PreferenceFiles(folder.Path() / Whereabouts::PreferencesFolder).Save(table));
  Whereabouts whereabouts(folder.Path());
  // The third argument names the server that home itself belongs to, so its folder is the root and
  // no separate one is made for it.
  FormerVisit::Separate(whereabouts, 2e9, "http://school.example");
  EXPECT_EQ(whereabouts.Folder(), whereabouts.FolderOf("http://friend.example"));
  EXPECT_EQ(whereabouts.FolderOf("http://school.example"), folder.Path());
  EXPECT_EQ(Read(folder.Path(), "PlayerId"), "me");
  // The secret for the school keeps its address here, unlike the one in a folder of a visited
  // server. The friend's secret has left home.
  EXPECT_EQ(Read(folder.Path(), "PlayerSecret"), atHome);
  // Or what was sent to all there would come again.
  EXPECT_THAT(Read(folder.Path(), "GameDataV2"), HasSubstr(R"("n":5)"));
}

TEST(FormerVisitTest, WhatIsPlayedAfterAStartWithoutRoomIsOfferedThere) {
  const Engine::TemporaryFolder folder;
  folder.Write("LiveConfig.txt", ServerSettings::LinesFor("http://club.example", ""));
  // Writes a game into the root folder as if it had been played there. A failed ASSERT_TRUE leaves
  // just this function, and the test goes on after it.
  const auto play = [&folder](const std::string& game) {
    Engine::PreferenceTable table;
    for (const auto& [key, text] : {std::pair<std::string, std::string>{"GameDataV2", game},
                                    {"PlayerSecret", "one http://club.example\n"}})
      table[key] = std::make_shared<const Engine::Preference>(Engine::Preference::Type::String, text);
    ASSERT_TRUE(Engine::PreferenceFiles(folder.Path() / Whereabouts::PreferencesFolder).Save(table));
  };
  play(R"({"clid":"1","cty":{"1":{}},"fGems":1})");
  const Path whereabouts = folder.Path() / "Whereabouts.json";
  {
    Whereabouts before(folder.Path());
    // A directory in the place of the file makes writing it fail, on any disk and without filling
    // it. Whereabouts is built beforehand, so the exception comes from Separate and not from the
    // constructor.
    create_directory(whereabouts);
    EXPECT_THROW(FormerVisit::Separate(before, 2e9, ""), std::system_error);
  }
  // The directory is empty, so remove can take it away and the next start can write the file.
  remove(whereabouts);
  // This game differs from the first in fGems alone, 2 instead of 1, which shows that the later
  // one was brought.
  const std::string later = R"({"clid":"1","cty":{"1":{}},"fGems":2})";
  play(later);
  Whereabouts after(folder.Path());
  FormerVisit::Separate(after, 2e9, "");
  // The first line tells which server the game belongs to, and the game follows unchanged.
  EXPECT_EQ(Engine::Files::Read(after.Folder() / "OtherGames" / "Brought.json"),
            "http://club.example\n" + later);
}

TEST(FormerVisitTest, AGameThatCannotBeReadIsNoFirstInstallation) {
  const Engine::TemporaryFolder folder;
  folder.Write("LiveConfig.txt", ServerSettings::LinesFor("http://club.example", ""));
  const Path preferences = folder.Path() / Whereabouts::PreferencesFolder;
  // A preferences file with content that is not in its format stands for a damaged save.
  folder.Write(preferences / "small.prefs", "no preferences");
  Whereabouts whereabouts(folder.Path());
  FormerVisit::Separate(whereabouts, 2e9, "");
  // The key must exist even though its game could not be read, since a folder without it would
  // look like a fresh installation.
  EXPECT_TRUE(Engine::PreferenceFiles(preferences).Load().contains("GameDataV2"));
}

}  // namespace
}  // namespace Tovra
