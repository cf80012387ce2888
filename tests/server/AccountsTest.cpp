/*
 * Checks who may read and replace a saved game. A device proves itself by a secret, and one that
 * is not yet known can join by showing that it holds the player's game. The tests play this
 * through with strangers, second devices, games that an operator restores, and damaged files. The
 * last ones cover how much room and how many calls a player or a network may use up.
 */
#include "engine/Storage/Files.h"
#include "server/Network.h"
#include "server/Operator/Commands.h"
#include "tests/support/ServerTest.h"

namespace Server {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
namespace fs = std::filesystem;

struct AccountsTest : ServerTest {
  // Overwrites each player file of this kind with as many zero bytes, so that the file is still
  // there at its old length but cannot be read.
  void Damage(const std::string& ending) {
    for (const fs::path& file : Engine::Files::List(data.Path() / "Players")) {
      if (file.extension() == ending) Engine::Files::Write(file, std::string(fs::file_size(file), '\0'));
    }
  }
};

TEST_F(AccountsTest, AStrangerWhoKnowsAnIdNeitherReadsNorReplacesTheSave) {
  Save("ida", GameAt(1));
  EXPECT_EQ(SaveOf("ida", "strange"), "401");
  EXPECT_EQ(Save("ida", GameAt(2, "other"), "strange"), 401);
  // A game without a sid, and with a later time than the saved one, does not get past the secret
  // either.
  EXPECT_EQ(Save("ida", R"({"clid":"1","tts":9})", "strange"), 401);
  EXPECT_EQ(SaveOf("ida"), GameAt(1));
  for (const fs::path& file : Engine::Files::List(data.Path()))
    EXPECT_THAT(Engine::Files::Read(file), testing::Not(HasSubstr("idaphone"))) << "a secret in the clear";
}

TEST_F(AccountsTest, ADeviceThatHoldsThePlayersGameJoinsAndTheOthersStay) {
  Save("ida", GameAt(1));
  // The state that is shown is older than the saved one. It need only belong to the same game, and
  // the tablet then gets the newer save.
  EXPECT_EQ(Call("data/findSave", {{"state", GameAt(0)}}, SecretOf("ida", "tablet")).Status, 200);
  EXPECT_EQ(SaveOf("ida", "tablet"), GameAt(1));
  EXPECT_EQ(SaveOf("ida"), GameAt(1));
}

TEST_F(AccountsTest, WhoeverHasLostHisDeviceGetsHisGameAndHisAccountOnAnother) {
  // The sid tells games apart, gt is the time played in seconds, and tts is the time of saving, by
  // which older and newer saves are told apart.
  const auto game = [](const char* id, int seconds, int savedAt) {
    return R"({"sid":")" + std::string(id) + R"(","clid":"1","gt":)" + std::to_string(seconds) +
           R"(,"tts":)" + std::to_string(savedAt) + '}';
  };
  Save("ida", game("ida's", 90'000, 1));
  Save("newida", game("new", 100, 2), "tablet");
  Save("jon", game("jon's", 99'000, 2));
  const auto restore = [&](const char* lost, const char* player) {
    return Operator::CarryOut(server->data(), Engine::Arguments({"restore", lost, player, "--reason", "x"}));
  };
  EXPECT_THROW(restore("nobody", "newida"), std::invalid_argument);
  EXPECT_THROW(restore("newida", "ida"), std::invalid_argument) << "the wrong way round";
  // Jon has played 99000 seconds and ida only 90000. Newida's 100 seconds, below, do not stand in
  // the way.
  EXPECT_THROW(restore("ida", "jon"), std::invalid_argument) << "his next save would undo it unasked";
  restore("ida", "newida");
  // This save is later than the restored one but belongs to another game, so it is answered as a
  // conflict and overwrites nothing.
  EXPECT_EQ(Save("newida", game("new", 200, 3), "tablet"), 409) << "he is told to compare both";
  EXPECT_THAT(SaveOf("newida", "tablet"), HasSubstr(R"("sid":"ida's","clid":"1","gt":90000,"tts":1)"));
  // The tablet shows ida's game, and so the old account lets it in as well.
  EXPECT_EQ(Save("ida", game("ida's", 90'100, 3), "tablet"), 200);
}

TEST_F(AccountsTest, ALostGameIsSafeWithANewcomerWhoHasNotSavedYet) {
  Save("ida", GameAt(1));
  // Newida is known from now on, but has told nothing of a game. The restored game is then what
  // the stranger's save is measured against.
  Call("data/findSave", {}, SecretOf("newida"));
  Operator::CarryOut(server->data(), Engine::Arguments({"restore", "ida", "newida", "--reason", "x"}));
  EXPECT_EQ(Save("newida", GameAt(2, "other"), "strange"), 401);
  EXPECT_THAT(SaveOf("newida"), HasSubstr("drawn"));
}

TEST_F(AccountsTest, DamageToOneFileCostsThePlayerNothingThatHisGameCannotMend) {
  Save("ida", GameAt(1));
  // Without the account file no secret is known, so reading fails. The save still tells which game
  // is the player's, and whoever sends that game is let in and gets a new account file.
  Damage(".account");
  EXPECT_EQ(SaveOf("ida"), "401");
  EXPECT_EQ(Save("ida", GameAt(2)), 200);
  EXPECT_EQ(SaveOf("ida"), GameAt(2));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("set aside")));

  // Now it is the other way round: the account still tells the stranger from the player, but the
  // game is lost until the player saves again.
  Damage(".save");
  EXPECT_EQ(SaveOf("ida"), "500") << "it is not known that there is none";
  EXPECT_EQ(Save("ida", GameAt(3, "other"), "strange"), 401);
  EXPECT_EQ(Save("ida", GameAt(3)), 200);
  EXPECT_EQ(SaveOf("ida"), GameAt(3));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("set aside")));

  // With both gone there is nothing left to compare with, and the next save founds the account
  // anew. Each damaged file is reported once.
  Damage(".account");
  Damage(".save");
  EXPECT_EQ(SaveOf("ida"), "401");
  EXPECT_EQ(Save("ida", GameAt(4)), 200);
  EXPECT_EQ(TakeLog().size(), 2u);
}

TEST_F(AccountsTest, WhoeverJoinedATournamentBeforeHisFirstSaveCanSaveFromANewDevice) {
  // His game is known since then, also where it was not told at first.
  Call("data/findSave", {}, SecretOf("ida"));
  Call("data/findSave", {{"state", GameAt(1)}}, SecretOf("ida"));
  // The game told in the call before is enough to keep out another one, and to let the tablet in
  // with the same one.
  EXPECT_EQ(Save("ida", GameAt(2, "other"), "strange"), 401);
  EXPECT_EQ(Save("ida", GameAt(2), "tablet"), 200);
  EXPECT_EQ(Save("ida", GameAt(3)), 200) << "the first device stays";

  // Nothing is known of his game, so whoever saves first has the account, and nobody else reads it.
  EXPECT_EQ(SaveOf("jon"), "");
  EXPECT_EQ(SaveOf("jon", "tablet"), "401") << "without a saved game";
  EXPECT_EQ(Save("jon", GameAt(1, "jon's"), "tablet"), 200);
  EXPECT_EQ(SaveOf("jon"), "401");
  EXPECT_EQ(Save("jon", GameAt(2, "jon's")), 200) << "he holds the game, too";
}

TEST_F(AccountsTest, WhoeverLeavesTooMuchOnTheServerHasToWait) {
  const auto save = [&](const std::string& player, std::size_t bytes) {
    return Save(player, R"({"sid":"drawn","clid":"1","x":")" + std::string(bytes, 'x') + R"("})");
  };
  // 7 MiB. The save and three reports make 28 MiB, which is allowed; a fourth report would make 35
  // and is refused.
  constexpr std::size_t Long = 7 << 20;
  EXPECT_EQ(save("ida", Long), 200);
  int reports = 0;
  // The bound of 9 ends the loop even if nothing is ever refused.
  while (reports < 9 && Call("data/logException", {{"data", std::string(Long, 'x')}}).Status == 200)
    reports++;
  EXPECT_EQ(reports, 3);
  EXPECT_EQ(save("ida", Long - 1), 200) << "it takes no more room than before";
  EXPECT_EQ(save("jon", 1000), 200);
}

TEST(UsageTest, CountsAllWhoComeFromOneNetworkTogether) {
  Usage usage;
  // Gives how many players could each keep 8 MiB before one was refused. 64 of them make 512 MiB
  // for a network.
  const auto players = [&](const std::string& start) {
    constexpr std::size_t Bytes = 8 << 20;
    for (int player = 0; player < 1000; player++) {
      const std::string number = std::to_string(player);
      try {
        usage.KeepBytes({number, NetworkOf(start + number)}, Bytes, 0);
      } catch (const Refusal&) {
        return player;
      }
    }
    return 1000;
  };
  EXPECT_EQ(players("2001:db8::"), 64);
  // The addresses of each start share their first 64 bits, which differ between the two starts, so
  // this network begins with nothing used. The players' names are the same as before, and each
  // then holds 16 MiB.
  EXPECT_EQ(players("2001:db8:1:1::"), 64);
}

TEST(Allowance, SlowsDownWhoeverWantsTooMuchAlone) {
  // At most 3 at once, and 0.1 more each second.
  Allowance allowance(3, 0.1);
  const auto take = [&](const std::string& user, double now) {
    int taken = 0;
    while (allowance.Take(user, 1, now)) taken++;
    return taken;
  };
  EXPECT_EQ(take("ida", 0), 3);
  EXPECT_TRUE(allowance.Take("jon", 1, 0));
  // 25 seconds bring back 2.5, of which two whole ones can be taken. After a million seconds it is
  // still no more than 3.
  EXPECT_EQ(take("ida", 25), 2);
  EXPECT_EQ(take("ida", 1e6), 3);
}

}  // namespace
}  // namespace Server
