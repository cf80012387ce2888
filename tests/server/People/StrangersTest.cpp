/*
 * Draws invented people from seeded generators and checks how their names and faces are spread and
 * matched. What must not repeat is counted within one Strangers object, so each seed gets a new
 * one.
 */
#include <gtest/gtest.h>

#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "server/People/Strangers.h"

namespace Server {
namespace {

TEST(StrangersTest, AFullBoardHasNoNameTwiceAndNoFaceNearItsLike) {
  constexpr int Apart = 20;
  for (int seed = 0; seed < 50; seed++) {
    Strangers strangers{Engine::RandomGenerator(seed)};
    std::set<std::string> names;
    std::vector<std::string> faces;
    for (int seat = 0; seat < 100; seat++) {
      const auto stranger = strangers.Draw();
      EXPECT_TRUE(names.insert(stranger.Name).second) << stranger.Name;
      // The window is the last 20 faces, or as many as there are so far: at seat 5 it is five, and
      // the iterator cannot run past the beginning.
      const auto near = faces.end() - std::min<std::ptrdiff_t>(std::ssize(faces), Apart);
      EXPECT_EQ(std::find(near, faces.end(), stranger.Avatar), faces.end()) << stranger.Avatar;
      faces.push_back(stranger.Avatar);
    }
  }
}

TEST(StrangersTest, NoTwoOfATeamAreCalledAlike) {
  for (int seed = 0; seed < 200; seed++) {
    Strangers strangers{Engine::RandomGenerator(seed)};
    int count = 0;
    for (int seat = 0; seat < 9; seat++) count += strangers.Draw().Name.find("Hugo") != std::string::npos;
    EXPECT_LE(count, 1) << seed;
  }
}

TEST(StrangersTest, TheyHaveTheFacesThatPlayersCanChoose) {
  std::set<std::string> known;
  const auto document = Tovra::GameConfigData::ConfigDataFromBuild();
  for (const auto& avatar : document->Settings.AvatarSettings) known.insert(avatar->Key);
  // Managers of events are left out, so a stranger with such a face would make the two sets
  // differ.
  for (const auto& manager : document->Settings.Managers) {
    if (!manager->IsEventManager()) known.insert(manager->PrefabName);
  }
  std::set<std::string> seen;
  Strangers strangers{Engine::RandomGenerator(1)};
  for (int draw = 0; draw < 500; draw++) {
    const auto stranger = strangers.Draw();
    seen.insert(stranger.Avatar);
    const bool isWrong = (stranger.Name.starts_with("Lena") && stranger.Avatar.starts_with("Male")) ||
                         (stranger.Name.starts_with("Hugo") && stranger.Avatar.starts_with("Female"));
    EXPECT_FALSE(isWrong) << stranger.Name << " as " << stranger.Avatar;
  }
  // This fails both for a face that players cannot choose and for one that did not turn up in 500
  // draws.
  EXPECT_EQ(seen, known);
}

}  // namespace
}  // namespace Server
