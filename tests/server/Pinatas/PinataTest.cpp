/*
 * Plays pinata bashes against a server by sending requests in the names of players, and checks
 * replies, error codes and some of the stored rows. The fixture writes the configuration and moves
 * the clock through later; Join and Hit go through Ask, which also watches the version of each
 * team. Small row types read the lists that a reply carries as JSON text. A player has to join
 * before he asks for the state or hits, or he is refused with 1004. The test of the mates at the
 * end needs no server.
 */
#include "engine/Core/ParseNumber.h"
#include "server/Operator/Commands.h"
#include "server/People/People.h"
#include "server/Pinatas/Mates.h"
#include "tests/support/ServerTest.h"

namespace Server {
namespace {

using namespace std::chrono_literals;
using testing::AnyOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

struct Member {
  void Fields(Engine::FieldList& f) {
    f("playerId", Player);
    f("nickname", Name);
    f("contribution", Candy);
  }
  // Made-up team members are known by this prefix alone, which is how People() tells them from
  // players.
  bool IsMate() const { return Player.starts_with("mate-"); }

  std::string Player, Name;
  double Candy = 0;
};

struct Points {
  void Fields(Engine::FieldList& f) { f("points", Candy); }

  double Candy = 0;
};

struct Charge {
  void Fields(Engine::FieldList& f) {
    f("chargeId", Id);
    f("level", Level);
    f("values", Values);
  }

  std::string Id;
  int Level = 0;
  std::vector<Points> Values;
};

struct Entry {
  void Fields(Engine::FieldList& f) {
    f("entryId", Id);
    f("type", Type);
    f("playerId", Player);
    f("amount", Candy);
    f("objectiveId", Pinata);
    f("grabCount", Grabs);
  }
  // Mates burst pinatas too, so the type alone does not find the burst of a certain player.
  bool IsBurstOf(const std::string& player) const { return Type == "objective" && Player == player; }

  std::string Id, Type, Player, Pinata;
  double Candy = 0;
  int Grabs = 0;
};

// A bash of 86 hours, from the first second on, that comes round again after a week.
struct PinataTest : ServerTest {
  PinataTest() {
    Configure(10);
    later = 1min;
  }

  // The test that calls this a second time calls Start() after it, so that the server reads the
  // new file. Only the candy of a hit of grade 0 varies.
  void Configure(int candy) {
    content.Write("Config/LocalGameConfig.json",
                  R"({"Settings":{
      "sideGigs":[{"k":"bash","sgbid":"b","t":"Pinata","ets":309600,"rep":7},
                  {"k":"cup","sgbid":"week","t":"Tournament","ets":309600}],
      "pinataSideGigs":[{"k":"b","ts":10,"po":["pot","hen"],"mbc":5,"sb":5,"gbac":14400,"lr":40,
        "sdo":10,"sdg":15,"sdp":20,"sco":)" +
                      std::to_string(candy) +
                      R"(,"scg":15,"scp":20,"gdo":40,"gdg":50,"gco":40,"gcg":50}],
      "pinataSideGigStats":[{"k":"pot","hp":50,"cb":25,"cs":5,"cc":1,"apc":5},
        {"k":"hen","hp":120,"cb":40,"cs":5,"cc":1,"apc":5},{"k":"moose","hp":1}]}})");
  }

  // Without a sideGigId the request is for the first round, "bash". An empty id counts as given
  // and is sent as it is.
  Data Ask(const std::string& path, Fields fields, const std::string& player = "ida") {
    if (!fields.Contains("sideGigId")) fields.Set("sideGigId", "bash");
    Data reply = DataIn(Call("sidegig/" + path, fields, SecretOf(player)));
    if (reply.Contains("updatedTs")) {
      // The key is the player and what follows "bash": "ida" for the first round, "ida-1" for
      // "bash-1". An id of fewer than four letters would make substr throw, so it may only go with
      // a reply that has no updatedTs.
      double& stamp = stamps[player + fields.Find("sideGigId")->substr(4)];
      EXPECT_GE(In(reply, "updatedTs"), stamp) << path;
      stamp = In(reply, "updatedTs");
    }
    return reply;
  }
  Data Join(const std::string& player = "ida", const std::string& bash = "bash") {
    return Ask("join", {{"sideGigId", bash}, {"nickname", player}, {"avatar", "Male"}}, player);
  }
  // Hits with the same session share one entry of the log, so a test that wants separate entries
  // has to pass sessions of its own.
  Data Hit(const std::string& bat, const std::string& grade = "0", const std::string& pinata = "",
           const std::string& player = "ida", const std::string& session = "7") {
    return Ask("score",
               {{"chargeId", bat}, {"grade", grade}, {"sessionId", session}, {"objectiveId", pinata}},
               player);
  }

  void Befriend(const std::string& one, const std::string& other) {
    Server::People people(server->data().Main);
    // Both are made known to the server's data first, since a test may befriend players who have
    // not sent a request yet.
    for (const std::string& player : {one, other}) people.Meet(player, 0);
    people.Befriend(one, other);
  }

  // 0 where there is none, as for an answer that is "ok".
  static double In(const Data& reply, const std::string& field) {
    const auto* const value = reply.Find(field);
    return value ? Engine::ParseNumber<double>(value->Text).value_or(0) : 0;
  }
  // Each look at the error also checks that "result" is "ok" exactly when there is no error code,
  // so a reply with neither of them fails.
  static double Error(const Data& reply) {
    EXPECT_EQ(reply.Find("result") && reply.Find("result")->Text == "ok", In(reply, "errorCode") == 0);
    return In(reply, "errorCode");
  }
  static std::string TextIn(const Data& reply, const std::string& field) {
    return reply.Find(field) ? reply.Find(field)->Text : "";
  }
  // A list comes as JSON text within a field. A reply without the field, such as a refusal, gives
  // no rows instead of an error.
  template <class Row>
  static std::vector<Row> Rows(const Data& reply, const std::string& field) {
    return reply.Find(field) ? Engine::Json::Parse<std::vector<Row>>(reply.Find(field)->Text)
                             : std::vector<Row>();
  }
  // The level is put into the text so that one comparison covers both. An id marked golden is
  // therefore no id to hit with; the tests keep the plain ones from before the upgrade.
  static std::vector<std::string> Bats(const Data& reply) {
    std::vector<std::string> ids;
    for (const Charge& charge : Rows<Charge>(reply, "charges"))
      ids.push_back(charge.Id + (charge.Level > 0 ? " golden" : ""));
    return ids;
  }
  // Use this only where the team is expected to be full, because it fails for a roster of any
  // other size than ten before it drops the mates.
  static std::vector<Member> People(const Data& reply) {
    auto roster = Rows<Member>(reply, "roster");
    EXPECT_THAT(roster, SizeIs(10)) << "mates keep the free seats";
    std::erase_if(roster, &Member::IsMate);
    return roster;
  }

  // The last of each player, and of each round.
  std::map<std::string, double> stamps;
};

TEST_F(PinataTest, StrangersFillFourSeatsOfATeamAndFriendsTheRest) {
  const std::string first = TextIn(Join("1"), "teamId");
  for (const char* player : {"2", "3", "4"}) EXPECT_EQ(TextIn(Join(player), "teamId"), first);
  const std::string second = TextIn(Join("5"), "teamId");
  EXPECT_NE(second, first);
  EXPECT_EQ(TextIn(Join("5"), "teamId"), second) << "the reply was lost";
  EXPECT_EQ(People(Ask("state", {}, "1")).size(), 4);

  // Player 1 already sits with three strangers, so six friends, 10 to 15, fill the ten seats. The
  // seventh, 16, has to go elsewhere although he is a friend as well.
  for (int friendship = 10; friendship < 17; friendship++) {
    const std::string player = std::to_string(friendship);
    Befriend(player, "1");
    EXPECT_EQ(TextIn(Join(player), "teamId") == first, friendship < 16) << player;
  }
  EXPECT_EQ(People(Ask("state", {}, "1")).size(), 10);
  // The second team still has free seats for strangers, but a day after it began a newcomer is not
  // put there.
  later += 25h;
  EXPECT_NE(TextIn(Join("late"), "teamId"), second);
}

TEST_F(PinataTest, AMatesNewNameIsHisInTheTeamAndItsLogAtOnce) {
  // The hit comes before the new name, so that the log has an entry written under the old one.
  Hit(Bats(Join("jon"))[0], "0", "", "jon");
  Join();
  Call("nickname/set", {{"name", "Queen"}, {"playerId", "jon"}}, SecretOf("jon"));
  const Data room = Ask("state", {});
  for (const char* part : {"roster", "logPage"}) {
    EXPECT_THAT(TextIn(room, part), HasSubstr(R"("nickname":"Queen")")) << part;
    EXPECT_THAT(TextIn(room, part), Not(HasSubstr(R"("nickname":"jon")"))) << part;
  }
}

TEST_F(PinataTest, OnlyWhatTheCalendarHasCanBeJoinedAndOnlyWhileItLasts) {
  EXPECT_EQ(Error(Ask("state", {})), 1004);
  EXPECT_EQ(Error(Ask("join", {{"avatar", "Male"}})), 2001);
  EXPECT_EQ(Error(Ask("join", {{"sideGigId", ""}, {"nickname", "Ida"}})), 1001);
  // "cup" is in the calendar but is no bash, "bash-0" and "bash-01" are other spellings of a
  // round, and "b" and "moose" are keys from other parts of the configuration.
  for (const char* id : {"cup", "bash-0", "bash-01", "bash-x", "b", "moose", "' OR 1"})
    EXPECT_EQ(Error(Join("ida", id)), 1002) << id;
  EXPECT_EQ(Error(Join("ida", "bash-1")), 1003);
  EXPECT_EQ(Error(Join()), 0);

  later = 24h * 8;
  EXPECT_EQ(Error(Join("jon")), 1003);
  const Data next = Join("ida", "bash-1");
  // The second round begins after 7 days, at 604800, and lasts 309600 seconds, so it ends at
  // 914400.
  EXPECT_EQ(In(next, "endsAt"), 7 * 86400 + 309600);
  EXPECT_EQ(Error(Ask("state", {})), 0) << "he may look at the last one";
  // The first round ended after 3 days and 14 hours. It can be looked at 29 days and 10 hours
  // after that, and a day later it is gone.
  later = 24h * 33;
  EXPECT_EQ(Error(Ask("state", {})), 0);
  later = 24h * 34;
  EXPECT_EQ(Error(Ask("state", {})), 1004);
  // The sixth round begins on day 35. By now the first one is out of the tables, while "bash-1",
  // which ended some 25 days ago, is still kept.
  later = 24h * 36;
  Join("ida", "bash-5");
  EXPECT_THAT(server->data().Leaderboards.Read("SELECT DISTINCT bash FROM teams"),
              ElementsAre(ElementsAre("bash-1"), ElementsAre("bash-5")));
  // Two teams are left with one player each, and nine mates fill up each of them: 2 * 9 = 18.
  EXPECT_THAT(server->data().Leaderboards.Read("SELECT count(*) FROM mates"), ElementsAre(ElementsAre("18")));
}

TEST_F(PinataTest, EachRequestBringsItsBatsOnceAndNobodyHoardsThem) {
  auto bats = Bats(Join());
  ASSERT_THAT(bats, SizeIs(5));
  EXPECT_EQ(Error(Ask("issue", {})), 1001);
  // The last count is 2^32 + 1, which would pass for 1 if it were cut to 32 bits.
  for (const char* count : {"0", "6", "-1", "x", "4294967297"})
    EXPECT_EQ(Error(Ask("issue", {{"requestId", "a"}, {"count", count}})), 3004) << count;
  // Five bats are held and only one more fits, so two are refused as a whole. The refusal does not
  // use up the request id: "a" succeeds right below and is not called a replay.
  EXPECT_EQ(Error(Ask("issue", {{"requestId", "a"}, {"count", "2"}})), 3001);
  const Data issued = Ask("issue", {{"requestId", "a"}});
  ASSERT_THAT(Bats(issued), SizeIs(1));
  EXPECT_EQ(TextIn(issued, "replayed"), "false");
  EXPECT_EQ(Error(Ask("issue", {{"requestId", "b"}})), 3001);
  // The repeated request has to be recognised after a restart too, so the server must have stored
  // it.
  Start();
  const Data again = Ask("issue", {{"requestId", "a"}});
  EXPECT_EQ(Bats(again), Bats(issued));
  EXPECT_EQ(TextIn(again, "replayed"), "true");
  Hit(Bats(issued)[0]);
  EXPECT_THAT(Bats(Ask("issue", {{"requestId", "a"}})), IsEmpty()) << "it is spent, and must not come back";
  EXPECT_EQ(Bats(Ask("state", {})), bats);

  int won = 0;
  // Each bat is spent at once, so that the limit of bats held does not get in the way and only the
  // daily one stops the loop. With the one issued above, 59 make 60.
  for (int request = 0; request < 70; request++) {
    const Data reply = Ask("issue", {{"requestId", std::to_string(request)}});
    if (Error(reply) != 0) continue;
    won++;
    Hit(Bats(reply).at(0));
  }
  EXPECT_EQ(won, 59) << "60 a day";
  for (const std::string& bat : bats) Hit(bat);
  EXPECT_THAT(Bats(Ask("state", {})), IsEmpty());
  later += 8h;
  // The order matters here: a request for an older page must neither bring the new bats nor use
  // them up, so that the plain request after it still gets them.
  EXPECT_THAT(Bats(Ask("state", {{"cursor", "1"}})), IsEmpty()) << "the game would not see them";
  EXPECT_THAT(Bats(Ask("state", {})), SizeIs(5));
}

TEST_F(PinataTest, AnUpgradeMakesTheNewestBatGoldenAndTheNextToHit) {
  const auto bats = Bats(Join());
  const Data upgrade = Ask("upgrade", {{"requestId", "a"}});
  EXPECT_EQ(Bats(upgrade).back(), bats.back() + " golden");
  EXPECT_EQ(TextIn(upgrade, "upgraded"), "[\"" + bats.back() + "\"]");
  EXPECT_EQ(TextIn(upgrade, "issued"), "[]");
  EXPECT_EQ(Rows<Charge>(upgrade, "charges").back().Values.at(1).Candy, 50);
  const Data again = Ask("upgrade", {{"requestId", "a"}});
  EXPECT_EQ(TextIn(again, "replayed"), "true");
  EXPECT_EQ(Bats(again), Bats(upgrade));
  EXPECT_EQ(Error(Ask("upgrade", {{"requestId", "b"}})), 3003);
  EXPECT_EQ(Error(Hit(bats.back(), "2")), 4004) << "its configuration has two grades";
  for (const std::string& bat : bats) Hit(bat);
  EXPECT_EQ(Error(Ask("upgrade", {{"requestId", "b"}})), 3002);
  // This is 10 seconds short of 4 hours after the test clock's last minute mark plus a minute, so
  // a wait of four full hours counted from the first upgrade would fail here.
  later += 4h - 50s;
  const Data next = Ask("upgrade", {{"requestId", "b"}});
  // All five bats are spent, so there is none to turn golden, and the upgrade issues a bat
  // instead.
  EXPECT_THAT(Bats(next), SizeIs(1));
  EXPECT_EQ(TextIn(next, "upgraded"), "[]");
  EXPECT_EQ(TextIn(Ask("upgrade", {{"requestId", "b"}}), "issued"), TextIn(next, "issued"));
}

TEST_F(PinataTest, EachBatHitsOnceAndOnlyItsOwner) {
  const auto bats = Bats(Join());
  Join("jon");
  // Each row is a bat, a grade, a pinata, the player who hits and the error he gets. "moose" has
  // its values in the configuration but is not among the pinatas of this bash.
  const std::tuple<std::string, std::string, std::string, std::string, int> refused[] = {
      {"", "0", "", "ida", 1001},       {bats[0], "", "", "ida", 1001},
      {bats[0], "0", "", "jon", 4003},  {"99", "0", "", "ida", 4003},
      {"1 OR 1", "0", "", "ida", 4003}, {bats[0], "7", "", "ida", 4001},
      {bats[0], "-1", "", "ida", 4001}, {bats[0], "x", "", "ida", 4001},
      {bats[0], "0", "x", "ida", 4002}, {bats[0], "0", "moose", "ida", 4002},
      {bats[0], "0", "", "kim", 1004},
  };
  for (const auto& [bat, grade, pinata, player, error] : refused)
    EXPECT_EQ(Error(Hit(bat, grade, pinata, player)), error) << bat << ' ' << grade << ' ' << pinata;
  // No refusal may score or spend the bat, as the loop below hits with the same one.
  EXPECT_EQ(In(Ask("state", {}), "pool"), 0);

  for (int time = 0; time < 10; time++) {
    // The repeats claim another grade on purpose: the first hit stands, and its grade 2 and 20
    // points are reported again.
    const Data reply = Hit(bats[0], time == 0 ? "2" : "1");
    EXPECT_EQ(In(reply, "points"), 20);
    EXPECT_EQ(In(reply, "grade"), 2);
    EXPECT_EQ(In(reply, "pool"), 20);
    EXPECT_EQ(In(reply, "contribution"), 20);
    EXPECT_EQ(TextIn(reply, "replayed"), time == 0 ? "false" : "true");
  }
  EXPECT_EQ(In(Ask("state", {}, "jon"), "pool"), 20);
}

TEST_F(PinataTest, WhoeverDidHalfOfTheDamageBurstsAPinataAndOthersGrabOfItsCandy) {
  const auto bats = Bats(Join());
  Join("jon");
  // The pot has 50 hit points, so a burst needs 25 of damage by the player. The pool goes 10, then
  // 10 + 15 = 25, then 25 more for the burst makes 50, then 50 + 10 = 60.
  EXPECT_EQ(In(Hit(bats[0], "0", "pot"), "pool"), 10) << "the hit alone counts";
  EXPECT_EQ(In(Hit(bats[1], "1"), "pool"), 25);
  EXPECT_EQ(In(Hit(bats[1], "1", "pot"), "pool"), 50) << "it came again, with what it lacked";
  EXPECT_EQ(In(Hit(bats[1], "1", "pot"), "pool"), 50);
  EXPECT_EQ(In(Hit(bats[2], "0", "pot"), "pool"), 60) << "since the last burst";

  const auto entries = Rows<Entry>(Ask("state", {}, "jon"), "logPage");
  ASSERT_THAT(entries, SizeIs(2)) << "all hits of a session are one entry";
  EXPECT_EQ(entries[0].Pinata, "pot");
  // The hits of 10, 15 and 10 add up in one entry, while the 25 for the burst stand in the other.
  EXPECT_EQ(entries[1].Candy, 35);
  const auto grab = [&](const std::string& entry, const std::string& player) {
    return Ask("grab", {{"entryId", entry}}, player);
  };
  EXPECT_EQ(Error(grab("99", "jon")), 5001);
  EXPECT_EQ(Error(grab(entries[1].Id, "jon")), 5002);
  EXPECT_EQ(Error(grab(entries[0].Id, "ida")), 5003);
  const Data grabbed = grab(entries[0].Id, "jon");
  EXPECT_EQ(In(grabbed, "granted"), 5);
  EXPECT_EQ(In(grabbed, "counter"), 1);
  EXPECT_EQ(In(grabbed, "mine"), 1);
  EXPECT_EQ(In(grabbed, "pool"), 65);
  EXPECT_EQ(In(grabbed, "contribution"), 5);
  EXPECT_EQ(Error(grab(entries[0].Id, "jon")), 5004);

  for (const char* player : {"kim", "leo"}) Join(player);
  later += 5h;
  const auto present = Rows<Entry>(Ask("state", {}), "logPage");
  // The entry has to be searched for, because within five hours the mates have added their own to
  // the log.
  const auto burst = std::ranges::find_if(present, [](const Entry& row) { return row.IsBurstOf("ida"); });
  ASSERT_NE(burst, present.end());
  // Jon and three mates have grabbed. Kim takes the fifth and last place, so Leo comes too late.
  EXPECT_EQ(burst->Grabs, 4) << "mates leave two places to people";
  EXPECT_EQ(Error(grab(entries[0].Id, "kim")), 0);
  EXPECT_EQ(Error(grab(entries[0].Id, "leo")), 5005);
}

TEST_F(PinataTest, AHitThatWasOnItsWayAtTheEndCounts) {
  Join();
  later = 86h - 1min;
  const auto bats = Bats(Ask("state", {}));
  const double before = In(Ask("state", {}), "contribution");
  // Within this first minute after the end a hit still counts, but new bats are no longer given.
  // Two minutes later only a hit that had been counted is answered.
  later = 86h + 1min;
  EXPECT_EQ(Error(Ask("issue", {{"requestId", "a"}})), 1003);
  EXPECT_EQ(Error(Ask("upgrade", {{"requestId", "a"}})), 1003);
  EXPECT_EQ(In(Hit(bats[0]), "contribution"), before + 10);
  later = 86h + 3min;
  EXPECT_EQ(Error(Hit(bats[1])), 1003);
  EXPECT_EQ(In(Hit(bats[0], "0", "pot"), "contribution"), before + 10);
  EXPECT_EQ(Error(Hit(bats[0])), 0) << "the reply was lost";
}

TEST_F(PinataTest, ATeamThatAllHaveLeftGoesOnAndWaitsForThem) {
  const auto bats = Bats(Join());
  for (const std::string& bat : bats) Hit(bat, "2");
  later = 24h * 20;
  // Nobody asks between the first day and the twentieth, so what the mates did meanwhile has to be
  // made up for on the first request after the restart.
  Start();
  const Data room = Ask("state", {});
  const auto roster = Rows<Member>(room, "roster");
  double sum = 0;
  for (const Member& member : roster) sum += member.Candy;
  EXPECT_EQ(In(room, "pool"), sum);
  EXPECT_EQ(roster.front().Player, "ida") << "nobody made up has more than the best person";
  EXPECT_GT(roster.back().Candy, 25);
  EXPECT_EQ(In(Ask("state", {}), "pool"), sum) << "it is over";
}

TEST_F(PinataTest, TheLogKeepsItsNewestEntriesAndIsReadInPages) {
  Join();
  // Every hit has its own session and so its own entry, and 50 requests stay below the 60 bats of
  // a day. Of the 50 entries 40 are kept, in pages of 30 and 10.
  for (int hit = 0; hit < 50; hit++)
    Hit(Bats(Ask("issue", {{"requestId", std::to_string(hit)}})).at(0), "0", "", "ida", std::to_string(hit));
  const Data newest = Ask("state", {});
  EXPECT_THAT(Rows<Entry>(newest, "logPage"), SizeIs(30));
  const Data older = Ask("state", {{"cursor", TextIn(newest, "nextCursor")}});
  EXPECT_THAT(Rows<Entry>(older, "logPage"), SizeIs(10));
  EXPECT_EQ(TextIn(older, "nextCursor"), "");
  for (const char* cursor : {"1", "x", "999999"}) {
    const Data nothing = Ask("state", {{"cursor", cursor}});
    EXPECT_EQ(Error(nothing), 0);
    EXPECT_THAT(Rows<Entry>(nothing, "logPage"), IsEmpty()) << cursor;
  }
}

TEST_F(PinataTest, CandyStopsWhereTheGameCannotCountAnyFurther) {
  Configure(2'000'000'000);
  Start();
  const auto bats = Bats(Join());
  for (const std::string& bat : bats) Hit(bat);
  const Data room = Ask("state", {});
  // Two hits would make 4,000,000,000, which is more than a signed 32-bit number holds, so the sum
  // stops at 2^31 - 1.
  EXPECT_EQ(In(room, "pool"), 2'147'483'647);
  EXPECT_EQ(Rows<Entry>(room, "logPage").at(0).Candy, 2'147'483'647);
}

TEST_F(PinataTest, TheVersionOfATeamNeverGoesBackEvenIfTheClockDoes) {
  const auto bats = Bats(Join());
  // The clock goes back from one minute to 30 seconds. A version taken from it would fall, so a
  // change has to add one to the last version instead.
  later = 30s;
  Start();
  const double before = stamps["ida"];
  Hit(bats[0]);
  EXPECT_EQ(stamps["ida"], before + 1);
  Hit(bats[0]);
  Hit(bats[0], "7");
  Ask("state", {});
  EXPECT_EQ(stamps["ida"], before + 1) << "nothing has changed";
}

TEST_F(PinataTest, TheBannedPlayWithInventedMatesOnly) {
  const auto bats = Bats(Join());
  const std::string team = TextIn(Join("jon"), "teamId");
  // This hit does 15 damage and bursts nothing; the next one makes it 30 of the needed 25. Hence
  // the 55 that she keeps in her new team: 15 + 15 + 25.
  Hit(bats[0], "1", "pot");
  Hit(bats[1], "1", "pot");
  Operator::CarryOut(server->data(), Engine::Arguments({"ban-tournaments", "ida", "--reason", "cheated"}));
  const Data seen = Ask("state", {}, "jon");
  EXPECT_THAT(Rows<Entry>(seen, "logPage"), IsEmpty());
  // Rows is used instead of People, since her seat is still empty and only nine are left. The seat
  // is filled again by the time Leo joins.
  EXPECT_THAT(Rows<Member>(seen, "roster"), SizeIs(9));

  const Data own = Ask("state", {});
  EXPECT_EQ(People(own).size(), 1);
  EXPECT_EQ(Bats(own).size(), 3);
  EXPECT_EQ(In(own, "pool"), 55);
  const std::string apart = TextIn(own, "teamId");
  EXPECT_NE(apart, team);
  EXPECT_EQ(TextIn(Join("kim"), "teamId"), team);
  // A friend is normally seated with his friend, but not with one who is banned: Leo comes to the
  // others.
  Befriend("leo", "ida");
  const Data full = Join("leo");
  EXPECT_EQ(TextIn(full, "teamId"), team);
  EXPECT_EQ(People(full).size(), 3);
}

TEST_F(PinataTest, WhereTheGameMovesTheDatesEachTeamBeginsAtATimeOfItsOwn) {
  // The new server works on the same data. Its clock reads later through the fixture, so the tests
  // can go on moving the time.
  server.emplace(
      data.Path(), Engine::Resources(content.Path()),
      [this] { return Engine::Timestamp(std::chrono::milliseconds(1500) + later); },
      Schedule::Dates::OfEachPlayer);
  later = 24h * 100;
  const Data first = Join();
  // The clock shows 100 days and 1.5 seconds at the moment of joining. The start is cut to whole
  // seconds, and the end is 309600 seconds after it.
  EXPECT_EQ(In(first, "endsAt"), 100 * 86400 + 1 + 309600);
  Hit(Bats(first).at(0));
  later += 24h * 4;
  EXPECT_EQ(Error(Ask("issue", {{"requestId", "a"}})), 1003);
  EXPECT_EQ(People(Ask("state", {})).at(0).Candy, 10);
  EXPECT_EQ(People(Join()).at(0).Candy, 0) << "he begins once more";
}

// What was proven with scripted players.
TEST(MatesTest, FollowTheBestPersonAndSaveStrengthForTheFinish) {
  constexpr double Hour = 3600;
  // Each row is a seat, the hours played, the best person's candy and the candy expected. With 1e9
  // the best person sets no limit; with 100, seat 5 stops at 60, and with 0 it gets nothing. From
  // 38 to 76 hours the candy doubles, from 252 to 504.
  const std::tuple<int, double, double, double> cases[] = {{1, 86, 1e9, 400}, {9, 86, 1e9, 1040},
                                                           {5, 76, 1e9, 504}, {5, 38, 1e9, 252},
                                                           {5, 86, 100, 60},  {5, 86, 0, 0}};
  for (const auto& [seat, hours, best, candy] : cases)
    EXPECT_NEAR(Mates::CandyOf(seat, 10, hours * Hour, 86 * Hour, best), candy, 0.5) << seat << ' ' << hours;
}

}  // namespace
}  // namespace Server
