/*
 * Checks what players do with each other through the server, such as invitations, names, profiles,
 * inboxes and coupons, and what operators do to them. Requests are signed for a named player and
 * handed to the server without a socket, and operators' words go straight to Operator::CarryOut on
 * the server's data. Two values steer the tests: `address` is where calls come from, which several
 * limits count by, and `later` moves the server's clock. Operators' deeds bear the real time
 * instead, so tests that depend on a deed's age first set `later` to it.
 */
#include "engine/Storage/Files.h"
#include "server/Operator/Commands.h"
#include "server/People/Names.h"
#include "tests/support/ServerTest.h"

namespace Server {
namespace {

using namespace std::chrono_literals;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

struct FriendsTest : ServerTest {
  FriendsTest() {
    // The field "o" gives the places their order, by which a player's furthest one is found.
    content.Write("Config/LocalGameConfig.json", R"({"Settings":{"locationSettings":[
      {"id":"Tutorial","o":0},{"id":"1","o":1},{"id":"2","o":2}]}})");
  }

  // A saved game of a newcomer, or of somebody who has played for long.
  static std::string GameOf(const std::string& name, int time = 1, const std::string& place = "1",
                            int installed = 0) {
    // The name goes in unescaped, so it must hold no quote or backslash. "tts" has to grow from
    // one save to the next, or the server takes the game for an old one and keeps the name it has.
    return R"({"sid":"drawn","clid":"1","tts":)" + std::to_string(time) + R"(,"sits":)" +
           std::to_string(installed) + R"(,"pname":")" + name + R"(","avs":"Male","gs":{")" + place +
           R"(":{"u":true,"p":[{"sk":"a"}]}}})";
  }
  Data Ask(const std::string& path, const std::string& player, const Fields& fields = {}) {
    return DataIn(Call(path, fields, SecretOf(player)));
  }
  std::string CodeOf(const std::string& player) {
    return Ask("invite/getUrl", player).FindOrAdd("code").Text;
  }
  // Without a game, an empty state is sent, and the claim can still make two players friends.
  Data Claim(const std::string& player, const std::string& code, const std::string& game = "") {
    return Ask("invite/claim", player, {{"refBy", code}, {"source", "code"}, {"state", game}});
  }
  // The game goes along with the question, so tests also call this just to hand in a new save.
  std::string FriendsOf(const std::string& player, const std::string& game = "") {
    return Ask("friends/get", player, {{"state", game}}).FindOrAdd("friends").Text;
  }

  // Logging in also makes the player known to the server, without which operators cannot name him
  // and messages for all pass him by.
  std::string TokenOf(const std::string& player) {
    return Ask("firebase/login", player).FindOrAdd("token").Text;
  }
  // By number.
  using Links = Engine::OrderedMap<std::string, std::string>;
  // `last` is the number of the newest link that the game already has, and only later ones come
  // back. Asking does not use links up: the same `last` brings the same links again.
  Links Listen(const std::string& token, const std::string& last = "") {
    Data news = DataIn(Call("inbox/listen", {{"token", token}, {"last", last}}, ""));
    const std::string text = news.FindOrAdd("Notifs").Text;
    // No news is an empty text, which is not JSON and must not reach the parser.
    return text.empty() ? Links() : Engine::Json::Parse<Links>(text);
  }
  std::vector<std::string> TextsIn(const Links& links) const {
    std::vector<std::string> texts;
    // The id at the end differs from link to link, so it is cut off for comparison. A link without
    // one stays whole, as substr takes npos for the end.
    for (const auto& [name, link] : links) texts.push_back(link.substr(0, link.find("&id=")));
    return texts;
  }
  // Which operators' deeds have.
  static std::chrono::milliseconds TimeOfThisMachine() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(
        std::chrono::system_clock::now().time_since_epoch());
  }
  // Returns what the command prints; a command that is refused throws std::invalid_argument. Pass
  // false for hasReason to leave out the reason, which deeds such as gifts require.
  std::string Operate(std::vector<std::string> words, bool hasReason = true) {
    if (hasReason) words.insert(words.end(), {"--reason", "a test"});
    return Operator::CarryOut(server->data(), Engine::Arguments(std::move(words)));
  }
};

TEST_F(FriendsTest, TwoPlayersMeetByACodeSeeEachOtherAndPart) {
  const std::string token = TokenOf("ida");
  // Hands in a game at place 2, which the friend's entry must show as "hl":"2".
  FriendsOf("ida", GameOf("Ida", 1, "2"));
  Data claimed = Claim("jon", CodeOf("ida"), GameOf("Jon"));
  EXPECT_EQ(claimed.FindOrAdd("refSuccess").Text, "1");
  const std::string ida = R"({"i":"ida","n":"Ida","p":"","avs":"Male","hl":"2","osp":""})";
  EXPECT_EQ(claimed.FindOrAdd("friend").Text, ida);
  // The questions below go to a server started anew, so the friendship has to come from disk.
  Start();
  EXPECT_EQ(FriendsOf("jon"), '[' + ida + ']');
  EXPECT_THAT(FriendsOf("ida"), HasSubstr(R"("i":"jon","n":"Jon")"));

  EXPECT_THAT(TextsIn(Listen(TokenOf("ida"))),
              ElementsAre("refreshFriends=1", "inviteClaimed=1&friendName=Jon"));
  // Kim is neither of the two, so she cannot part them.
  EXPECT_EQ(Ask("friends/unFriendUsers", "kim", {{"playerId1", "ida"}, {"playerId2", "jon"}})
                .FindOrAdd("status")
                .Text,
            "403");
  EXPECT_NE(FriendsOf("ida"), "[]");
  // Parting a second time changes nothing and is no error.
  for (int time = 0; time < 2; time++)
    EXPECT_THAT(Ask("friends/unFriendUsers", "jon", {{"playerId1", "jon"}, {"playerId2", "ida"}}), IsEmpty());
  EXPECT_EQ(FriendsOf("ida") + FriendsOf("jon"), "[][]");
  EXPECT_EQ(Claim("jon", CodeOf("ida"), GameOf("Jon")).FindOrAdd("refSuccess").Text, "0")
      << "nobody is new twice";
}

TEST_F(FriendsTest, ManyGuestsMakeOneNoteAndOnlySoManyADayAreAnnounced) {
  const std::string token = TokenOf("ida");
  const std::string code = CodeOf("ida");
  const auto invite = [&](int guest) {
    const std::string name = "Guest" + std::to_string(guest);
    // One address may bring only a few guests, so each comes from his own.
    address = "1.2.3." + std::to_string(guest);
    EXPECT_TRUE(Claim(name, code, GameOf(name)).Contains("friend"));
  };
  for (int guest = 1; guest <= 3; guest++) invite(guest);
  const Links first = Listen(token);
  EXPECT_THAT(TextsIn(first), ElementsAre("refreshFriends=1", "inviteClaimed=1&friendName=Guest3"));
  // Three guests share one link, which names the last of them and counts them all.
  EXPECT_THAT(first.EntryAt(1).second, testing::EndsWith("&count=3"));
  for (int guest = 4; guest <= 20; guest++) invite(guest);
  // Reading on from the first note starts a new count. Ten guests a day are announced: three were
  // in the first note, so this one stops at Guest10 with 10 - 3 = 7, though seventeen more have
  // come.
  EXPECT_THAT(Listen(token, first.EntryAt(1).first).EntryAt(0).second,
              AllOf(HasSubstr("Guest10&"), testing::EndsWith("&count=7")));
}

TEST_F(FriendsTest, WhatNobodyCanClaimIsRefusedInTheWordsThatTheGameTranslates) {
  // The games here say that they were installed at time 0, so a clock thirty days on makes their
  // players old hands.
  later = 24h * 30;
  const std::string code = CodeOf("ida");
  const auto error = [&](const std::string& player, const std::string& sent) {
    return Claim(player, sent).FindOrAdd("error").Text;
  };
  // An old hand still becomes a friend, as the next line shows, but does not count as a newcomer
  // who was brought in.
  EXPECT_EQ(Claim("jon", code, GameOf("Jon")).FindOrAdd("refSuccess").Text, "0") << "he plays for a month";
  EXPECT_THAT(error("jon", code), HasSubstr("Already friends with "));
  EXPECT_EQ(error("ida", code), "Cannot claim own invitation");
  EXPECT_EQ(error("jon", "NOBODY"), "Player not found for invite code: NOBODY");
  // Jon has the first place and these 49 fill the rest of fifty, so the next guest is refused for
  // want of room and not for his address.
  for (int guest = 1; guest < 50; guest++) {
    address = "1.2.4." + std::to_string(guest);
    EXPECT_EQ(error("guest" + std::to_string(guest), code), "");
  }
  EXPECT_NE(error("one-too-many", code), "");
}

TEST_F(FriendsTest, WhoWasRemovedStaysAwayUntilHeIsAskedForAndOneAddressTakesFewPlaces) {
  const std::string ida = CodeOf("ida");
  const auto hasCome = [&](const std::string& guest) { return Claim(guest, ida).Contains("friend"); };
  const auto part = [&](const std::string& one, const std::string& other) {
    Ask("friends/unFriendUsers", one, {{"playerId1", one}, {"playerId2", other}});
  };
  EXPECT_TRUE(hasCome("jon"));
  part("ida", "jon");
  // Ida sent him away, so her code alone does not let him back in.
  EXPECT_FALSE(hasCome("jon"));
  // By claiming his code she asks for him herself, which lifts the ban on his return.
  EXPECT_TRUE(Claim("ida", CodeOf("jon")).Contains("friend"));
  part("jon", "ida");
  // This time it was he who left, and that does not keep him out.
  EXPECT_TRUE(hasCome("jon")) << "he has changed his mind";

  // Whoever has read the code, and makes himself as many players as he likes.
  int places = 0;
  for (int stranger = 0; stranger < 60; stranger++) {
    const std::string name = "stranger" + std::to_string(stranger);
    if (!hasCome(name)) continue;
    places++;
    // Each stranger is removed at once, which must not give his address its place back, or all
    // sixty would get in one after another.
    part("ida", name);
  }
  EXPECT_EQ(places, 4);
  EXPECT_THAT(FriendsOf("ida"), HasSubstr("jon"));
  // This stranger was turned away at the limit. It binds those who come by her code, not those
  // whom she invites.
  EXPECT_TRUE(Claim("ida", CodeOf("stranger59")).Contains("friend")) << "she asks him herself";
  address = "1.2.3.5";
  EXPECT_TRUE(hasCome("kim"));
}

TEST_F(FriendsTest, GuessesAtCodesEndAfterAFewAndNobodyElseIsHeldUp) {
  int heard = 0;
  for (int guess = 0; guess < 10'000; guess++)
    heard += !Claim("thief", "GUESS" + std::to_string(guess)).Contains("status");
  EXPECT_EQ(heard, 30);
  // Wrong invitation codes use up the guesses at coupons too.
  EXPECT_TRUE(Ask("coupon/claim", "thief", {{"code", "SUMMER"}}).Contains("status"));
  // Jon calls from the same address as the thief, so the count must be kept by player here.
  EXPECT_TRUE(Claim("jon", CodeOf("ida")).Contains("friend"));
}

TEST_F(FriendsTest, NobodyFindsACouponByGuessingOrUsesItUpFromOneAddress) {
  // The coupon's day runs from the real time of the deed, so the server's clock has to stand there
  // too.
  later = TimeOfThisMachine();
  Operate({"coupon", "SUMMER", "--give", "Gems=100", "--uses", "50", "--days", "1"});
  const auto claim = [&](int player, const std::string& code) {
    return Ask("coupon/claim", "player" + std::to_string(player), {{"code", code}});
  };
  int given = 0;
  // Sixty players share one address. The coupon has fifty uses, so it is the address that stops
  // them at ten.
  for (int player = 0; player < 60; player++) given += claim(player, "SUMMER").Contains("rewards");
  EXPECT_EQ(given, 10) << "whoever knows it is not taken for a guesser";
  int heard = 0;
  // Each guess comes from another player, so only a count by address can end them.
  for (int guess = 0; guess < 200; guess++) heard += claim(guess, std::to_string(guess)).Contains("error");
  EXPECT_EQ(heard, 50);
  // The right code now gets the same refusal as a wrong one.
  EXPECT_TRUE(claim(100, "SUMMER").Contains("status")) << "or the guesses would still be answered";
  address = "1.2.3.5";
  EXPECT_TRUE(claim(101, "SUMMER").Contains("rewards"));
}

TEST_F(FriendsTest, ANameIsForEverybodysEyesAndTwoMayShareIt) {
  // An empty reason means that the name is accepted. Length goes by letters, with 3 and 20 as the
  // bounds that still pass; among the refused are a sign that turns the writing direction, a byte
  // that is not UTF-8, and bad words spelt with digits or dashes.
  const std::pair<std::string, const char*> cases[] = {
      {"Zoë_W-7", ""},
      {"Борис", ""},
      {"Scrapper", ""},
      {"ab", "3 or more"},
      {"", "3 or more"},
      {std::string(20, 'x'), ""},
      {std::string(21, 'x'), "20 or more"},
      {"<b>Bob</b>", "only contain"},
      {"Bob\n", "only contain"},
      {"Bob\u202E", "only contain"},
      {"Bob Ross", "only contain"},
      {"Bo\xFFy", "only contain"},
      {"xF-u_c-KyY", "not fit"},
      {"H1tl3r88", "not fit"},
  };
  for (const auto& [name, reason] : cases) {
    const auto refusal = Names::RefusalOf(name);
    // Every text contains the empty one, so the check of the reason alone would let a wrongly
    // refused name pass.
    EXPECT_EQ(refusal.has_value(), *reason != '\0') << name;
    EXPECT_THAT(refusal.value_or(""), HasSubstr(reason));
  }
  // Makes them friends, so that each one's name can be read from the other's list.
  Claim("ida", CodeOf("jon"));
  for (const char* player : {"ida", "jon"})
    EXPECT_TRUE(
        Ask("nickname/set", player, {{"name", "Twin"}, {"state", GameOf("Old")}}).Contains("success"));
  EXPECT_EQ(Ask("nickname/set", "ida", {{"name", "x"}, {"state", GameOf("Old")}}).FindOrAdd("error").Text,
            "Name must be 3 or more letters");
  // A player may dress only himself, whatever id he sends.
  EXPECT_TRUE(Ask("avatar/set", "ida", {{"avatar", "Outfit-1"}, {"playerId", "jon"}}).Contains("status"));
  EXPECT_TRUE(Ask("avatar/set", "ida", {{"avatar", "Outfit-1"}, {"playerId", "ida"}}).Contains("success"));

  // This game has the same "tts" of 1 as the one sent with the nickname, so its older name must
  // not replace the new one.
  FriendsOf("ida", GameOf("Old"));
  EXPECT_THAT(FriendsOf("jon"), AllOf(HasSubstr(R"("n":"Twin")"), HasSubstr("Outfit-1")))
      << "a save from before says nothing new";
  // The time grows with each save, so these names are turned down for what they are and not for
  // being old.
  int time = 2;
  for (const char* name : {"fuck", "get gems: evil.com", "\u3164\u3164\u3164", "a\u0300\u0301\u0302"}) {
    FriendsOf("ida", GameOf(name, time++));
    // The save still counts as newer, so the old name goes as well, but friends never see the new
    // one.
    EXPECT_THAT(FriendsOf("jon"), AllOf(Not(HasSubstr("Twin")), Not(HasSubstr(name))));
  }
}

TEST_F(FriendsTest, AnybodyMaySeeHowFarAPlayerHasComeButNotHisCode) {
  FriendsOf("ida", GameOf("Ida", 1, "2"));
  const std::string profile = Ask("profile/get", "jon", {{"playerId", "ida"}}).FindOrAdd("profile").Text;
  EXPECT_THAT(profile, AllOf(HasSubstr(R"("i":"ida","n":"Ida")"), HasSubstr(R"("hl":"2")"),
                             HasSubstr(R"("tc":"1")"), Not(HasSubstr(CodeOf("ida")))));
  EXPECT_THAT(Ask("profile/get", "jon", {{"playerId", "nobody"}}), IsEmpty());
  std::string odd = GameOf("Ida", 2);
  // Puts the field right after the opening brace. NaN is not valid JSON, so it must not be passed
  // on to others; the profile shows 0 instead.
  FriendsOf("ida", odd.insert(1, R"("skPts":NaN,)"));
  EXPECT_THAT(Ask("profile/get", "jon", {{"playerId", "ida"}}).FindOrAdd("profile").Text,
              HasSubstr(R"("ts":0)"));
}

TEST_F(FriendsTest, OnlyAListenerWithoutNewsIsKeptWaitingAndNotIfHeCannotWait) {
  const std::string token = TokenOf("ida");
  // Asks the server without a socket. Awaited names the player whose news the call has to wait
  // for, and is empty if the reply can go out at once.
  const auto awaited = [&](Fields fields) {
    fields.Set("token", token);
    return server->Respond(Post("inbox/listen", fields, ""), address).Awaited;
  };
  EXPECT_EQ(awaited({}), "ida");
  EXPECT_EQ(awaited({{"wait", "0"}}), "");
  Operate({"message", "ida", "--text", "news"});
  EXPECT_EQ(awaited({}), "");
}

TEST_F(FriendsTest, AnInboxKeepsLinksUntilTheGameHasThemAndOpensForItsOwnerAlone) {
  const std::string ida = TokenOf("ida");
  const std::string jon = TokenOf("jon");
  const std::vector<std::string> greeting{"message", "ida", "--text", "a=b & ü"};
  Operate(greeting);
  Operate(greeting);
  const Links both = Listen(ida);
  // The text is escaped because a bare "&" or "=" would break the link into other fields. "ü"
  // becomes %c3%bc, its two bytes in UTF-8.
  EXPECT_THAT(TextsIn(both), ElementsAre("alert=a%3db%20%26%20%c3%bc", "alert=a%3db%20%26%20%c3%bc"));
  EXPECT_NE(both.EntryAt(0).second, both.EntryAt(1).second) << "the game takes equal links for one";
  EXPECT_THAT(Listen(jon), IsEmpty());
  EXPECT_THAT(Listen(ida), SizeIs(2)) << "it may have ended before it kept them";
  // Naming the first link as the last one received leaves one of two; naming the second leaves
  // none.
  EXPECT_THAT(Listen(ida, both.EntryAt(0).first), SizeIs(1));
  EXPECT_THAT(Listen(ida, both.EntryAt(1).first), IsEmpty());

  std::string forged = ida;
  // Changes only the last letter, and always to a different one, so that the token keeps its
  // length and form but is no longer genuine.
  forged.back() = forged.back() == 'A' ? 'B' : 'A';
  for (const std::string& token : {std::string(), std::string("x"), std::string(100, 'f'), forged})
    EXPECT_FALSE(Call("inbox/listen", {{"token", token}}, "").IsOk());
  // A token that worked at first is refused after 25 hours.
  later = 25h;
  EXPECT_EQ(Call("inbox/listen", {{"token", ida}}, "").Status, 401);
  Operate({"ban", "ida"});
  // With the clock set back, the token is in time again, so this refusal can only come from the
  // ban.
  later = 0h;
  EXPECT_EQ(Call("inbox/listen", {{"token", ida}}, "").Status, 403);
}

TEST_F(FriendsTest, WhatIsForAllReachesThoseWhoAreThereOrWhoComeInTime) {
  // Ida comes an hour before the deeds and `late` an hour after them.
  later = TimeOfThisMachine() - 1h;
  const std::string ida = TokenOf("ida");
  later += 2h;
  const std::string late = TokenOf("late");
  Operate({"message", "all", "--text", "all"});
  // Without --within a message is for those who were there already. With it, whoever comes within
  // that many days gets it too.
  Operate({"message", "all", "--text", "today", "--within", "1"});
  EXPECT_THAT(TextsIn(Listen(ida)), ElementsAre("alert=all", "alert=today"));
  EXPECT_THAT(TextsIn(Listen(late)), ElementsAre("alert=today"));
  // It is now 25 hours after the deeds, so the message for one day is over, even for ida, who had
  // it before. Her old token has run out too, so she logs in again.
  later += 24h;
  EXPECT_THAT(TextsIn(Listen(TokenOf("ida"))), ElementsAre("alert=all"));
  EXPECT_THAT(Listen(TokenOf("later still")), IsEmpty());
}

TEST_F(FriendsTest, FriendsAndWhatWaitsForThemOutliveADamagedPage) {
  TokenOf("ida");
  Operate({"message", "ida", "--text", "first"});
  Claim("jon", CodeOf("ida"));
  // Fills the file with one long report of about 200'000 / 4096 = 49 pages, written after
  // everything that has to survive.
  Call("data/logException", {{"data", std::string(200'000, 'x')}});
  // The server must have let go of the file before its bytes are changed.
  server.reset();
  constexpr std::size_t PageBytes = 4096;
  const auto file = data.Path() / "Server.sqlite";
  std::string bytes = Engine::Files::Read(file);
  // Blanks one whole page, the tenth from the end, and leaves the length of the file as it was.
  bytes.replace(bytes.size() - 10 * PageBytes, PageBytes, PageBytes, '\0');
  Engine::Files::Write(file, bytes);

  Start();
  for (int report = 0; report < 21; report++) Call("data/logException", {{"data", "short"}});
  // However many reports follow, the damage is noted just once.
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("damaged")));
  Operate({"message", "ida", "--text", "second"});
  // The new message comes after the older links, so the numbering has gone on from where it was.
  EXPECT_THAT(TextsIn(Listen(TokenOf("ida"))),
              ElementsAre("alert=first", "refreshFriends=1", "alert=second"));
  EXPECT_THAT(FriendsOf("jon"), HasSubstr(R"("i":"ida")"));
}

TEST_F(FriendsTest, ACouponIsForSoManyPlayersOnceEachAndForATime) {
  later = TimeOfThisMachine();
  const auto claim = [&](const std::string& player, const std::string& request = "") {
    // The code is typed in small letters while the operator wrote capitals, and has to be found
    // all the same.
    return Ask("coupon/claim", player, {{"code", "summer"}, {"requestId", request}});
  };
  EXPECT_EQ(claim("ida").FindOrAdd("error").Text, "There is no such coupon");
  Operate({"coupon", "SUMMER", "--give", "Gems=100,Tokins=5", "--uses", "2", "--days", "1"});
  // What the operator calls Tokins reaches the game as Buds.
  const std::string rewards = R"([{"t":"Gems","v":"100"},{"t":"Buds","v":"5"}])";
  // The same request id brings the same rewards again, for a game that never got the first reply.
  // Without the id, the next claim is a second one and is refused.
  for (int time = 0; time < 2; time++)
    EXPECT_EQ(claim("ida", "lost reply").FindOrAdd("rewards").Text, rewards) << time;
  EXPECT_THAT(claim("ida").FindOrAdd("error").Text, HasSubstr("already"));
  later += 25h;
  EXPECT_THAT(claim("jon").FindOrAdd("error").Text, HasSubstr("over"));
  later -= 25h;
  // Ida's repeated claim counted once, so jon gets the second of the two uses and kim finds none
  // left.
  EXPECT_TRUE(claim("jon").Contains("rewards"));
  EXPECT_THAT(claim("kim").FindOrAdd("error").Text, HasSubstr("used up"));
}

TEST_F(FriendsTest, AnOperatorsDeedFallsOnWhomHeMeansWhateverIdsAndNamesOthersTake) {
  const std::string code = CodeOf("cheat");
  // Another player takes cheat's code for his id, and jon takes it for his name, so the same word
  // now points at three players.
  TokenOf(code);
  FriendsOf("jon", GameOf(code));
  EXPECT_THAT(Operate({"who", code}), AllOf(HasSubstr("id cheat"), HasSubstr("id jon")));
  // The code counts before an id or a name that looks like it, so the ban falls on cheat alone.
  Operate({"ban", code});
  EXPECT_EQ(SaveOf("cheat"), "403");
  EXPECT_EQ(SaveOf(code), "");

  TokenOf("ida");
  // The length is given because the text would otherwise end at its zero byte and be plain "ida".
  const std::string hidden("ida\0", 4);
  const std::string command = "\x1b[2J";
  for (const std::string& id : {hidden, command}) {
    EXPECT_EQ(SaveOf(id), "400");
    // Written straight into the store, since the server refuses a save under such an id from
    // somebody new.
    server->data().Players.Write(id, PlayerFiles::Kind::Save, GameAt(1));
  }
  EXPECT_EQ(Save(command, GameAt(2)), 200) << "he came before there was this rule";
  EXPECT_EQ(Save(hidden, GameAt(2)), 400) << "he would be taken for another";
  Operate({"ban", command});
  // The list must not hold the escape byte itself, because a terminal would obey it; this sequence
  // clears the screen.
  EXPECT_THAT(Operate({"deeds"}, false), AllOf(HasSubstr("ban [2J (with hidden"), Not(HasSubstr(command))));
}

TEST_F(FriendsTest, OperatorsCannotSendNonsenseAndEachDeedLeavesARecord) {
  const std::string token = TokenOf("ida");
  // Each pair is a command and a part of the words that refuse it. Some are wrong in an amount,
  // some name an unknown item or player, and others lack a needed word or add one that does not
  // fit.
  const std::pair<std::vector<std::string>, const char*> refused[] = {
      {{"gift", "ida", "--give", "Gems=1000000000"}, "from 1 to"},
      {{"gift", "ida", "--give", "Gems=0"}, "whole number"},
      {{"gift", "ida", "--give", "Gems=NaN"}, "whole number"},
      {{"gift", "ida", "--give", "Gems=1.5"}, "whole number"},
      {{"gift", "ida", "--give", "Gems"}, "whole number"},
      {{"gift", "ida", "--give", "Houses=1"}, "no Houses"},
      {{"gift", "ida"}, "--give"},
      {{"gift", "jon", "--give", "Gems=1"}, "no player jon"},
      {{"gift", "ida", "--give", "Gems=1", "--within", "3"}, "for all"},
      {{"gift", "all", "--give", "Gems=1", "--within", "nan"}, "needs a number"},
      {{"message", "ida"}, "--text"},
      {{"message", "ida", "--text", std::string(1 << 20, 'x')}, "letters"},
      {{"coupon", "A", "--give", "Crate1=1", "--uses", "1", "--days", "1"}, "cannot hold"},
      {{"coupon", "A", "--give", "Gems=1", "--days", "1"}, "--uses"},
      {{"coupon", "A", "--give", "Gems=1", "--uses", "1"}, "--days"},
  };
  for (const auto& [words, reason] : refused) {
    const auto operate = [this, &words = words] { Operate(words); };
    EXPECT_THAT(operate, testing::ThrowsMessage<std::invalid_argument>(HasSubstr(reason)));
  }
  EXPECT_THROW(Operate({"gift", "ida", "--give", "Gems=1"}, false), std::invalid_argument);
  // A refused command leaves nothing behind, neither a link in the inbox nor a record among the
  // deeds.
  EXPECT_THAT(Listen(token), IsEmpty());
  EXPECT_EQ(Operate({"deeds"}, false), "");

  // The operator names ida by her invite code, and the records below show her id instead.
  Operate({"gift", CodeOf("ida"), "--give", "Gems=500,Crate2=1", "--message", "Sorry!"});
  EXPECT_THAT(
      TextsIn(Listen(token)),
      ElementsAre("adminReward=1&reward=%5b%7b%22reward%22%3a%22Gems%22%2c%22qty%22%3a%22500%22%7d%2c%7b"
                  "%22reward%22%3a%22Crate2%22%2c%22qty%22%3a%221%22%7d%5d&message=Sorry%21"));
  EXPECT_THAT(Operate({"who", CodeOf("ida")}),
              AllOf(HasSubstr("id ida"), HasSubstr("gift Gems=500,Crate2=1 ida")));
  // Even looking a player up is recorded, together with its reason.
  EXPECT_THAT(Operate({"deeds"}, false), HasSubstr("who ida: a test"));
}

}  // namespace
}  // namespace Server
