/*
 * Moves a player between servers and checks what goes with him: his business does, while his
 * identity, code and proof stay with the server that knows them. Two scripted servers stand behind
 * all addresses, and the fixture records which proof each address is shown and what text is sent
 * away from home. A move restarts the game, so the helpers wait until the state has gone and a new
 * one has its invite code. Back at home the player chooses between the game left there and the one
 * he brings, and the tests follow the copies kept in OtherGames.
 */
#include <map>
#include <set>

#include "bench/samples/PlayersCall.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "engine/Records/Json.h"
#include "engine/Scene/Search.h"
#include "game/Core/BaseComponent.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Friends/FriendStateManager.h"
#include "game/Managers/Friends/InviteManager.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiResponse.h"
#include "game/Online/ServerSettings.h"
#include "game/Online/Whereabouts.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Store/GemDeposit.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/State/Tournament/TournamentLeaderboardState.h"
#include "game/UI/Popup/Prompts/PopupGenericConfirm.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Settings/PopupOtherGame.h"
#include "game/UI/Popup/Settings/PopupServer.h"
#include "server/LocalServer.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using testing::HasSubstr;
using testing::Not;

// Two real servers. The player is at home on the first, and any other address leads to the second.
struct ServerMoveTest : GameTest {
  ServerMoveTest() {
    dataFolder.Write("LiveConfig.txt", "apiUrl=http://server.invalid/api");
    server.Network.Server = [this, first = server.Network.Server](Engine::HttpRequest request) {
      const std::string address = request.Url.substr(0, request.Url.find('/', 8));
      if (!request.Authorization.empty()) proofs[address].insert(request.Authorization);
      // What others send names no server.
      if (request.Url.starts_with('/') || address == Server::ScriptedServer::Address()) return first(request);
      if (isEncryptionMissing && address.starts_with("https:")) return Engine::HttpResponse{};
      sentElsewhere += request.Body;
      request.Url.replace(0, address.size(), Server::ScriptedServer::Address());
      return other.Network.Server(request);
    };
  }

  static GameState& State() { return *BaseComponent::gameState(); }
  static SavedAccount& Account() { return *State().Account; }
  void AwaitCode() {
    RunUntil([] { return BaseComponent::gameState() && !InviteManager::CachedInviteCode().empty(); });
  }
  void Start() {
    Boot();
    AwaitCode();
  }
  // First the old state has to go. Its code is still cached, so waiting for a code alone would be
  // over at once, before the move had begun.
  void Agree() {
    PopupGenericConfirm::Instance()->Confirm();
    RunUntil([] { return !BaseComponent::gameState(); });
    AwaitCode();
    RunFor(3);
  }
  void Visit(const std::string& address) {
    Screens::Show("PopupServer", {.Key = address});
    Agree();
  }
  // Needs a player who is away. Other popups may come up first after the return and are closed
  // until the choice between the two games is visible.
  void GoHome() {
    PopupServer::Instance()->OnHomeClicked();
    Agree();
    RunUntil([] {
      if (!Screens::IsVisible("PopupOtherGame")) Screens::HideAll();
      return Screens::IsVisible("PopupOtherGame");
    });
  }
  // Brings a newcomer to the game there.
  static void Accept(Server::ScriptedServer& there, const std::string& guest, const std::string& code) {
    const std::string game = R"({"sid":"drawn","clid":"1","tts":1,"sits":)" +
                             std::to_string(TimeManager::Time()) + R"(,"pname":")" + guest +
                             R"(","gs":{"1":{"u":true}}})";
    there.Network.Server(::Bench::PlayersCall("invite/claim", {{"refBy", code}, {"state", game}}, guest));
  }

  Engine::TemporaryFolder otherFolder;
  // Declared after its folder, so that it is destroyed before the folder is removed.
  Server::ScriptedServer other{otherFolder.Path()};
  // What proves the player at each address.
  std::map<std::string, std::set<std::string>> proofs;
  // Bodies alone are collected here; proofs travel in the header and are kept apart.
  std::string sentElsewhere;
  bool isEncryptionMissing = false;
};

TEST_F(ServerMoveTest, HisBusinessComesAlongAndNothingByWhichHeIsKnownAtHome) {
  Start();
  // Writes the lineage as JSON and skips its opening: std::size counts the final zero, so 8 - 1 =
  // 7 characters are passed over. The next 8 are a piece of the content that can be looked for in
  // what was sent.
  const std::string stretch = Engine::Json::Write(Account().Lineage).substr(std::size(R"({"s":{")") - 1, 8);
  const std::string known[] = {Account().PlayerID(), Account().SaveID, InviteManager::CachedInviteCode(),
                               "me@example.com",     "server.invalid", stretch};
  Account().PlayerEmail = "me@example.com";
  State().AddTokins(77, {});
  const int tokins = State().Tokins();
  Visit("http://other.invalid");
  EXPECT_GE(State().Tokins(), tokins);
  for (const std::string& text : known) EXPECT_THAT(sentElsewhere, Not(HasSubstr(text)));
  // The new server must not see a proof that is valid at home, since it could use that to pass for
  // the player.
  for (const std::string& proof : proofs["http://server.invalid"])
    EXPECT_EQ(proofs["http://other.invalid"].count(proof), 0u);
}

TEST_F(ServerMoveTest, AtHomeAllIsAsHeLeftItUntilHeChoosesWhatHeBrings) {
  Start();
  const std::string code = InviteManager::CachedInviteCode();
  const std::string id = Account().PlayerID();
  State().AddGems(1000, false, "test");
  const int gems = State().Gems();
  Visit("http://other.invalid");
  State().AddGems(500, false, "test");
  // The friend joins at home while the player is away, so the referral has to be waiting there and
  // count after his return.
  Accept(server, "Jon", code);
  // Pushes the clock of the visited game far ahead. Taking that game home must not move the time
  // there, which is compared within a minute further down.
  Account().TrackedTs += 1e9;
  GoHome();
  EXPECT_EQ(State().Gems(), gems);
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);

  const double now = TimeManager::TimeFractional();
  PopupOtherGame::Instance()->OnTakeClicked();
  RunUntil([] { return !BaseComponent::gameState(); });
  AwaitCode();
  // The 500 were earned away, so the game now played is the brought one, yet under the id and the
  // code from home.
  EXPECT_EQ(State().Gems(), gems + 500);
  EXPECT_EQ(Account().PlayerID(), id);
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
  EXPECT_NEAR(TimeManager::TimeFractional(), now, 60);
  RunUntil([] { return Account().TotalReferralCount == 1; });
  // A file that was not written to its end must not be offered as a game.
  dataFolder.Write("OtherGames/Brought.json.partial", "");
  EXPECT_EQ(OtherGame::All().size(), 1u);
  // One proof over the whole journey: home has not taken him for a new player at any time.
  EXPECT_EQ(proofs["http://server.invalid"].size(), 1u);
}

TEST_F(ServerMoveTest, GemsThatAServerHasYetToTakeForANewNameComeAlongOnce) {
  Start();
  State().AddGems(100, false, "test");
  const int gems = State().Gems();
  ASSERT_TRUE(GemDeposit::Make(50));
  Visit("http://other.invalid");
  // The sum from before the deposit: the 50 on their way are neither lost nor counted twice.
  EXPECT_EQ(State().Gems(), gems);
  GoHome();
  // A second deposit, now in the game at home. It belongs to that game and must not be added to
  // the one that is taken in its place.
  ASSERT_TRUE(GemDeposit::Make(50));
  PopupOtherGame::Instance()->OnTakeClicked();
  RunUntil([] { return !BaseComponent::gameState(); });
  AwaitCode();
  RunFor(3);
  EXPECT_EQ(State().Gems(), gems) << "his game at home keeps its own";
}

TEST_F(ServerMoveTest, ThePlaceThatHeHasWonAtAnEventComesAlong) {
  Start();
  // Takes any event that is over and not the starter one, so the test does not hang on a certain
  // event of the settings.
  const auto event = std::ranges::find_if(EventLookups::Events(), [](const auto& each) {
    return each->HasEventEnded() && !each->IsStarterEvent();
  });
  ASSERT_NE(event, EventLookups::Events().end());
  SavedChallenges& saved = *State().Challenges;
  // Writes the played event straight into the state: begun and joined at its start, with a known
  // place on a board. The move has to carry all of this along.
  saved.FindOrCreateEventState((*event)->Key)->StartedTimestamp = (*event)->StartTimestamp();
  TournamentEventState& board = *saved.FindOrCreateTournamentState((*event)->Key);
  board.JoinedTimestamp = (*event)->StartTimestamp();
  board.LeaderboardId = "1";
  board.Leaderboard = Engine::MakePtr<TournamentLeaderboardState>();
  board.Leaderboard->PlayerRank = 1;
  board.Leaderboard->PlayerScore = 100;
  Visit("http://other.invalid");
  EXPECT_THAT(TakeLog(), testing::ElementsAre("FixInventory:"));
  const auto there = EventLeaderboardManager::ActiveEventLeaderboardState();
  ASSERT_TRUE(there);
  EXPECT_TRUE(there->IsPlaceKnown());
  EXPECT_EQ(there->PlayerRank(), 1);
}

TEST_F(ServerMoveTest, AClubIsKnownByItsKeyAndNotByWhoeverPassesCallsOnToIt) {
  Start();
  Visit("http://127.0.0.1:7");
  const std::string code = InviteManager::CachedInviteCode();
  // Kept as a copy, because later visits can add to the set.
  const std::set<std::string> proof = proofs["http://127.0.0.1:7"];
  GoHome();
  // The server's identity cannot be asked for now. An address where he was known before is no
  // substitute for it, so the move must not take place.
  server.Network.Rules = {
      {.UrlPart = "session/identity", .fault = Engine::ScriptedTransport::Fault::Refused}};
  Screens::Show("PopupServer", {.Key = "http://127.0.0.1:7"});
  PopupGenericConfirm::Instance()->Confirm();
  RunFor(15);
  EXPECT_FALSE(Whereabouts::Current().IsAway());
  server.Network.Rules.clear();
  Visit("http://127.0.0.1:8");
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
  // Another port of the same machine with the same server behind it: its key is the same, so the
  // known proof is used again.
  EXPECT_EQ(proofs["http://127.0.0.1:8"], proof);
  Visit("http://203.0.113.5");
  EXPECT_NE(InviteManager::CachedInviteCode(), code);
  // The same server answers at an address of another machine. Whoever sits there may just be
  // passing calls on, so the old proof is withheld and he is a newcomer.
  EXPECT_EQ(proofs["http://203.0.113.5"].count(*proof.begin()), 0u);
}

TEST_F(ServerMoveTest, AClubIsOnePlaceUnderTheNameAndTheNumberOfItsMachine) {
  Start();
  Visit("http://localhost:7");
  const std::string code = InviteManager::CachedInviteCode();
  // The name in another case, the number and the first spelling again must all lead to the same
  // entry, or each would make a new player of him.
  for (const char* spelling : {"http://Localhost:7", "http://127.0.0.1:7", "http://localhost:7"}) {
    GoHome();
    Visit(spelling);
    EXPECT_EQ(InviteManager::CachedInviteCode(), code) << spelling;
  }
}

TEST_F(ServerMoveTest, WhoIsKnownBehindAWebServerByItsNumberStaysKnownThereAndNowhereElse) {
  const Engine::TemporaryFolder folder, neighboursFolder;
  // For this machine they listen there; what they are sent comes by the scripted network.
  const Server::LocalServer webServer(folder.Path(), Engine::Resources::BuiltIn());
  const Server::LocalServer neighbour(neighboursFolder.Path(), Engine::Resources::BuiltIn());
  const std::string& front = webServer.Address();
  Start();
  // Servers proved themselves on every port of their machine once.
  Visit(front);
  const std::string code = InviteManager::CachedInviteCode();
  const std::set<std::string> proof = proofs[front];
  // Lets the server be found at its own port as well as behind the web server, so both addresses
  // are one place.
  other.ListenAt("http://127.0.0.1:7");
  for (const std::string& address : {front, std::string("http://127.0.0.1:7"), front}) {
    GoHome();
    Visit(address);
    EXPECT_EQ(InviteManager::CachedInviteCode(), code);
    EXPECT_EQ(proofs[address], proof);
  }
  GoHome();
  Visit(neighbour.Address());
  EXPECT_NE(InviteManager::CachedInviteCode(), code);
  // Although the scripted network leads to the same server here too, the neighbour that listens at
  // this address is another one and gets no known proof.
  EXPECT_EQ(proofs[neighbour.Address()].count(*proof.begin()), 0u);
}

TEST_F(ServerMoveTest, AGameThatHeHasGivenUpSurvivesLaterVisitsAndCanStillGoOn) {
  Start();
  State().AddGems(5000, false, "test");
  const int gems = State().Gems();
  Visit("http://other.invalid");
  // Empties the purse of the visited game, so that it can be told from the one at home by its
  // gems.
  State().Business->mFreeGems = State().Business->mPaidGems = 0;
  GoHome();
  PopupOtherGame::Instance()->OnTakeClicked();
  RunUntil([] { return !BaseComponent::gameState(); });
  AwaitCode();
  RunFor(3);
  EXPECT_LT(State().Gems(), gems);
  Screens::Show("PopupOtherGame");
  PopupOtherGame::Instance()->OnKeepClicked();
  EXPECT_EQ(OtherGame::All().size(), 1u) << "the one that goes on needs no copy";
  // Two visits to one server, both turned down. The later copy replaces the earlier, so two files
  // remain and not three.
  for (int evening = 0; evening < 2; evening++) {
    Visit("http://other.invalid");
    GoHome();
    PopupOtherGame::Instance()->OnKeepClicked();
  }

  const std::vector<std::filesystem::path> others = OtherGame::All();
  ASSERT_EQ(others.size(), 2u) << "his own, and the last of the visits";
  // The latest comes first, so his own older game is reached with one step of Next.
  EXPECT_EQ(OtherGame::Read(others[0]).Server, "http://other.invalid");
  Screens::Show("PopupOtherGame");
  PopupOtherGame::Instance()->OnNextClicked();
  PopupOtherGame::Instance()->OnTakeClicked();
  RunUntil([] { return !BaseComponent::gameState(); });
  AwaitCode();
  EXPECT_EQ(State().Gems(), gems);
}

TEST_F(ServerMoveTest, WhoTapsTwiceToGoHomeIsStillKnownWhereHeWas) {
  Start();
  Visit("http://other.invalid");
  const std::string code = InviteManager::CachedInviteCode();
  // Called twice without a popup in between, before the restart has begun. The second call must
  // not overwrite what the first has stored about the server he leaves.
  ServerMove::GoHome();
  ServerMove::GoHome();
  RunUntil([] { return !BaseComponent::gameState(); });
  AwaitCode();
  RunFor(3);
  EXPECT_FALSE(Whereabouts::Current().IsAway());
  Visit("http://other.invalid");
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
}

TEST_F(ServerMoveTest, WhoGoesFromServerToServerFindsBothGamesAtHome) {
  Start();
  Visit("http://third.invalid");
  GoHome();
  Visit("http://other.invalid");
  State().AddGems(500, false, "test");
  // Goes straight from one server to the other, without a stop at home. The game left behind must
  // be kept as well as the one he finally brings.
  Visit("http://third.invalid");
  GoHome();
  std::set<std::string> servers;
  for (const auto& file : OtherGame::All()) servers.insert(OtherGame::Read(file).Server);
  EXPECT_THAT(servers, testing::UnorderedElementsAre("http://other.invalid", "http://third.invalid"));
}

TEST_F(ServerMoveTest, HeMayLookIntoHisGamesOneAfterTheOther) {
  Start();
  // Puts a copy of the present game beside it; the gems added next make the two differ.
  dataFolder.Write("OtherGames/1.json", GameStateSaveManager::Instance()->Save());
  State().AddGems(1000, false, "test");
  for (int look = 0; look < 5; look++) {
    Screens::Show("PopupOtherGame");
    // Read before the choice, since taking the game swaps the two: the chosen one is played and
    // the other becomes the copy. Five looks thus go back and forth between them.
    const int gems = OtherGame::Read(OtherGame::All().front()).Game->Gems();
    PopupOtherGame::Instance()->OnTakeClicked();
    RunUntil([] { return !BaseComponent::gameState(); });
    AwaitCode();
    RunFor(3);
    EXPECT_EQ(State().Gems(), gems) << look;
    EXPECT_EQ(OtherGame::All().size(), 1u) << "he has two";
  }
}

TEST_F(ServerMoveTest, AGameThatHeWasKilledChoosingIsStillThere) {
  Start();
  dataFolder.Write("OtherGames/1.json", "{}");
  dataFolder.Write("OtherGames/2.json", "{}");
  // The note of a choice that was under way, with one file name per line, as it would remain after
  // a sudden end. Ending the trial has to remove the note and leave the games.
  dataFolder.Write("OtherGames/Trial.txt", "1.json\n2.json\n");
  OtherGame::EndTrial();
  EXPECT_FALSE(OtherGame::IsOnTrial());
  EXPECT_EQ(OtherGame::All().size(), 2u);
}

TEST_F(ServerMoveTest, WhoLeavesTheServerThatHeHasAtHomeIsKnownThereWhenHeComesBack) {
  // Replaces the address that the fixture wrote, so this one is the player's home while the second
  // server stands behind it.
  dataFolder.Write("LiveConfig.txt", "apiUrl=http://club.invalid/api");
  Start();
  const std::string code = InviteManager::CachedInviteCode();
  const std::string id = Account().PlayerID();
  ServerMove::GoHome();
  RunUntil([] { return !BaseComponent::gameState(); });
  // Boot alone, without waiting for a code: the game now has no server to give it one.
  Boot();
  EXPECT_FALSE(ServerSettings::MeetsOthers());
  EXPECT_EQ(Account().PlayerID(), id);
  Visit("http://club.invalid");
  EXPECT_EQ(InviteManager::CachedInviteCode(), code);
  EXPECT_EQ(Account().PlayerID(), id);
  EXPECT_EQ(proofs["http://club.invalid"].size(), 1u);
}

TEST_F(ServerMoveTest, WhoIsKnownFromHomeIsSoByWayOfAnotherServerToo) {
  dataFolder.Write("LiveConfig.txt", "apiUrl=http://club.invalid/api");
  Start();
  const std::string id = Account().PlayerID();
  // The inbox learns its server after the start. The number set next marks it, so that it can be
  // recognised after the detour.
  RunUntil([] { return !Account().Inbox->Server.empty(); });
  Account().Inbox->LastNumber = 7;
  ServerMove::GoHome();
  RunUntil([] { return !BaseComponent::gameState(); });
  Boot();
  // Between the two visits to the club he is somebody else, so its identity has to be found again
  // from what was kept and not from the game he is playing.
  Visit("http://other.invalid");
  EXPECT_NE(Account().PlayerID(), id);
  Visit("http://club.invalid");
  EXPECT_EQ(Account().PlayerID(), id);
  EXPECT_EQ(Account().Inbox->LastNumber, 7);
  EXPECT_EQ(proofs["http://club.invalid"].size(), 1u);
  EXPECT_EQ(proofs["http://other.invalid"].count(*proofs["http://club.invalid"].begin()), 0u);
}

TEST_F(ServerMoveTest, WhereOthersCanListenInHeIsAskedBeforeAnythingOfHisIsSent) {
  Start();
  isEncryptionMissing = true;
  // Types the address into the field as a player would and agrees to the first question. A popup
  // still open after three seconds is therefore a second question.
  const auto type = [this](const char* address) {
    Screens::Show("PopupServer");
    RunFor(1);
    Engine::FindBelow<Engine::TextField>(PopupServer::Instance()->Object())->SetText(address);
    PopupServer::Instance()->OnAddressSubmit();
    PopupGenericConfirm::Instance()->Confirm();
    RunFor(3);
  };
  // With https spelled out there is no falling back to an open connection. Without a scheme the
  // encrypted way is tried first, and he is asked before the open one is used.
  type("https://192.168.1.5:8080");
  EXPECT_FALSE(Screens::IsVisible("PopupGenericConfirm")) << "he has asked for the safe one";
  type("192.168.1.5:8080");
  EXPECT_TRUE(Screens::IsVisible("PopupGenericConfirm"));
  // Until he agrees, neither a proof nor a body may have gone out.
  EXPECT_EQ(proofs["http://192.168.1.5:8080"].size(), 0u);
  EXPECT_EQ(sentElsewhere, "");
  Agree();
  EXPECT_EQ(ServerSettings::MeetingPlace(), "http://192.168.1.5:8080");

  Screens::Show("PopupServer", {.Key = "http://club.invalid", .Source = "K7M2QX"});
  const auto text = Engine::FindNamed(PopupGenericConfirm::Instance()->Object(), "Text");
  EXPECT_THAT(Engine::FindOn<Engine::Label>(*text)->Text(), HasSubstr("without encryption"));
}

TEST_F(ServerMoveTest, AFriendWhoKnowsTheServerByAnotherAddressIsFoundOnIt) {
  Start();
  Visit("http://127.0.0.1:7");
  // The friend gets his code from the second server directly, so he exists there without a second
  // game.
  const ApiResponse jon(other.Network.Server(::Bench::PlayersCall("invite/getUrl", {}, "Jon")));
  Screens::Show("PopupServer", {.Key = "http://alias.invalid", .Source = jon.Get("code").Text});
  PopupGenericConfirm::Instance()->Confirm();
  // Popups other than the one for loading are closed, so that nothing stands in the way until the
  // friend is on the list.
  RunUntil([] {
    if (!Screens::IsVisible("PopupLoading")) Screens::HideAll();
    return FriendStateManager::FriendCount() == 1;
  });
  // The other address leads to the server where he already is, so he becomes a friend there and
  // the meeting place stays the same.
  EXPECT_EQ(ServerSettings::MeetingPlace(), "http://127.0.0.1:7");
}

}  // namespace
}  // namespace Tovra
