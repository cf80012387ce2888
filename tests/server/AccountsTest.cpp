#include "engine/Storage/Files.h"
#include "tests/support/ServerTest.h"

namespace Server {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
namespace fs = std::filesystem;

struct AccountsTest : ServerTest {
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
  EXPECT_EQ(Save("ida", R"({"clid":"1","tts":9})", "strange"), 401);
  EXPECT_EQ(SaveOf("ida"), GameAt(1));
  for (const fs::path& file : Engine::Files::List(data.Path()))
    EXPECT_THAT(Engine::Files::Read(file), testing::Not(HasSubstr("idaphone"))) << "a secret in the clear";
}

TEST_F(AccountsTest, ADeviceThatHoldsThePlayersGameJoinsAndTheOthersStay) {
  Save("ida", GameAt(1));
  EXPECT_EQ(Call("data/findSave", {{"state", GameAt(0)}}, SecretOf("ida", "tablet")).Status, 200);
  EXPECT_EQ(SaveOf("ida", "tablet"), GameAt(1));
  EXPECT_EQ(SaveOf("ida"), GameAt(1));
}

TEST_F(AccountsTest, DamageToOneFileCostsThePlayerNothingThatHisGameCannotMend) {
  Save("ida", GameAt(1));
  Damage(".account");
  EXPECT_EQ(SaveOf("ida"), "401");
  EXPECT_EQ(Save("ida", GameAt(2)), 200);
  EXPECT_EQ(SaveOf("ida"), GameAt(2));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("set aside")));

  Damage(".save");
  EXPECT_EQ(SaveOf("ida"), "500") << "it is not known that there is none";
  EXPECT_EQ(Save("ida", GameAt(3), "strange"), 401);
  EXPECT_EQ(Save("ida", GameAt(3)), 200);
  EXPECT_EQ(SaveOf("ida"), GameAt(3));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("set aside")));

  Damage(".account");
  Damage(".save");
  EXPECT_EQ(SaveOf("ida"), "401");
  EXPECT_EQ(Save("ida", GameAt(4)), 200);
  EXPECT_EQ(TakeLog().size(), 2u);
}

TEST(Allowance, SlowsDownWhoeverWantsTooMuchAlone) {
  Allowance allowance(3, 10);
  const auto take = [&](const std::string& address, double now) {
    int taken = 0;
    while (allowance.Take(address + std::to_string(taken), now)) taken++;
    return taken;
  };
  EXPECT_EQ(take("2001:db8::", 0), 3) << "one network has many addresses";
  EXPECT_TRUE(allowance.Take("1.2.3.4", 0));
  EXPECT_EQ(take("2001:db8::", 25), 2);
  EXPECT_EQ(take("2001:db8::", 1e6), 3);
}

}  // namespace
}  // namespace Server
