/*
 * Plays out stories of one player with several devices and checks when the server lets a sent game
 * replace the one it keeps, and when the player is asked instead. A device is a folder, and
 * turning one on ends the running game and starts another over that folder, so one game runs at a
 * time while the server's folder lives on. Each story compares the tokins in the game the server
 * keeps with the number of conflict screens opened since the last look. A save goes to the local
 * disk before it goes to the server, so sending means finishing the write and then running frames.
 */
#include <fcntl.h>
#include <gmock/gmock.h>

#include "engine/Core/Arguments.h"
#include "engine/Network/Signing/SignedEnvelope.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "engine/Storage/FileHandle.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Managers/GameStateManager.h"
#include "game/Online/PlayerSecret.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Saving/SavedGame.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "server/Operator/Commands.h"
#include "server/Scripted/ScriptedServer.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/FakeScreens.h"

using namespace Tovra;
using namespace Engine;
namespace fs = std::filesystem;

namespace {

enum class Choice { Keep, Load };

// One player's devices, and the server that keeps his game. A game is known by its tokins.
class Household {
 public:
  Household() {
    _screens.HasScreens = true;
    // The capture takes the server's own handler before the new one is stored over it. The flag is
    // read at each request, so a story can change it halfway.
    _server.Network.Server = [this, answer = _server.Network.Server](const HttpRequest& request) {
      return answer(IsOfYesterday ? WithoutLineage(request) : request);
    };
  }
  ~Household() {
    _game.reset();
    GameStateManager::SetState(nullptr);
  }

  static GameStateSaveManager& Saves() { return *GameStateSaveManager::Instance(); }
  static std::string PlayerId() { return GameStateManager::State()->Account->PlayerID(); }
  static int Tokins() { return GameStateManager::State()->Tokins(); }

  void TurnOff() { _game.reset(); }
  // The game sends by itself after a start, so a conflict can show up before anything is played.
  // The frames before and after the wait give that save time to be written, sent and answered.
  void TurnOn(const std::string& device) {
    TurnOff();
    _game.emplace(_platform, PathOf(device), _server.Network, Server::ScriptedServer::Address);
    _game->RunFor(3);
    LocalCopies::FinishWriting();
    _game->RunFor(2);
  }
  // Long spans run in frames of a second, and the usual sixtieth is put back for the short waits
  // elsewhere.
  void Pass(double seconds) {
    _platform.SetFrameLength(1);
    _game->RunFor(seconds);
    _platform.SetFrameLength(1 / 60.0);
  }
  // He has so many tokins then, and his game is sent.
  void Play(int tokins, double seconds = 120) {
    Pass(seconds);
    GameStateManager::State()->SetTokins(tokins);
    Send();
  }
  void Send() {
    SaveRequests::SaveEverywhere();
    LocalCopies::FinishWriting();
    _game->RunFor(2);
  }
  // As soon as the server has it, the game stands still.
  void SendAndStop(int tokins) {
    GameStateManager::State()->SetTokins(tokins);
    SaveRequests::SaveEverywhere();
    for (int frame = 0; Kept() != tokins && frame < 10'000; frame++) _game->RunFrame();
  }
  // On a device that is on as well.
  void PlayElsewhere(int tokins) const {
    const Ptr<GameState> game = SavedGame::Parse(KeptText());
    game->SetTokins(tokins);
    game->Account->Lineage.BeginStretch();
    Players().Write(PlayerId(), Server::PlayerFiles::Kind::Save, Json::Write(*game));
  }
  // What lies on the disk at this moment, as if the game were killed or the disk full from now on.
  void Copy(const std::string& device, const std::string& copy) const {
    fs::copy(PathOf(device), PathOf(copy), fs::copy_options::recursive);
  }
  // Removes both copies and puts a directory where the backup belongs, so neither can be written
  // again. The running game then exists in memory only.
  void FillDisk(const std::string& device) const {
    fs::remove_all(PathOf(device) / "Preferences");
    fs::remove(PathOf(device) / BackupFile::Name);
    fs::create_directory(PathOf(device) / BackupFile::Name);
  }
  // The server has yet to meet that device.
  void Share(const std::string& device, const std::string& other) {
    TurnOff();
    Copy(device, other);
    Preferences preferences(PathOf(other) / "Preferences");
    preferences.DeleteKey(PlayerSecret::Key);
  }

  // As the screen does that compares both.
  void Choose(Choice choice) {
    const Ptr<GameState> kept = SavedGame::Parse(KeptText());
    if (choice == Choice::Keep) {
      Saves().PreferTo(*kept);
    } else {
      ASSERT_TRUE(Saves().LoadGameState(kept, kept->Account->mStoredPlayerId));
      _game->RunFor(5);
    }
    Send();
  }
  // Puts back then what the server has now.
  std::function<void()> BackUp() const {
    return [this, text = KeptText()] { Players().Write(PlayerId(), Server::PlayerFiles::Kind::Save, text); };
  }
  void Restore(const std::string& lost, const std::string& player) const {
    Server::DataFolder data(_serverFolder.Path());
    Server::Operator::CarryOut(data, Arguments({"restore", lost, player, "--reason", "it drowned"}));
  }

  int Kept() const { return SavedGame::Parse(KeptText())->Business->mTokins; }
  // Empties the list as it counts, so each call tells of the questions since the one before.
  int TakeQuestions() {
    return static_cast<int>(
        std::ranges::count(std::exchange(_screens.Opened, {}), "PopupSaveRefused conflict"));
  }

  ScriptedTransport& Network() { return _server.Network; }
  fs::path PathOf(const std::string& device) const { return _folder.Path() / device; }

  // The games, the server or both say nothing of where a game goes on from.
  bool IsOfYesterday = false;

 private:
  // Takes "lin" out of a sent game and seals the request again with the same salt, since the
  // signature has to fit the changed body. The live game keeps its lineage and sends it again once
  // the flag is off.
  static HttpRequest WithoutLineage(HttpRequest request) {
    if (!request.Url.ends_with("data/save")) return request;
    const std::string salt = SignedEnvelope::ReadSalt(Resources::BuiltIn());
    SignedEnvelope::Fields fields = *SignedEnvelope::Open(request.Body, salt);
    auto game = Json::Parse<OrderedMap<std::string, JsonValue>>(fields.FindOrAdd("state"));
    EXPECT_TRUE(game.Erase("lin"));
    fields.Set("state", Json::Write(game));
    request.Body = SignedEnvelope::Seal(fields, salt);
    return request;
  }

  // As the server answers whoever asks for it.
  std::string KeptText() const {
    const auto returned = Players().Read(PlayerId(), Server::PlayerFiles::Kind::Returned);
    return returned.IsWhole() ? returned.Text
                              : Players().Read(PlayerId(), Server::PlayerFiles::Kind::Save).Text;
  }
  Server::PlayerFiles Players() const { return Server::DataFolder(_serverFolder.Path()).Players; }

  CapturedLog _log;
  FakeScreens _screens;
  TemporaryFolder _folder, _serverFolder;
  HeadlessPlatform _platform;
  Server::ScriptedServer _server{_serverFolder.Path()};
  std::optional<Game> _game;
};

void PlaysOnBothInTurn(Household& home) {
  home.TurnOn("tablet");
  home.Play(1);
  home.Share("tablet", "phone");
  home.TurnOn("phone");
  home.Play(2);
  EXPECT_EQ(home.TakeQuestions(), 0) << "it goes on from the tablet's";
  EXPECT_EQ(home.Kept(), 2);
  // The tablet still goes on from 1 and knows nothing of the phone's 2. Neither an hour more of
  // play nor a second try gets its 3 and 4 past that, and the two refusals bring one question.
  home.TurnOn("tablet");
  home.Play(3, 3600);
  home.Play(4);
  EXPECT_EQ(home.TakeQuestions(), 1);
  EXPECT_EQ(home.Kept(), 2);
}

void ChoosesAtEachSwitch(Household& home) {
  home.TurnOn("tablet");
  home.Play(1);
  home.Share("tablet", "phone");
  home.TurnOn("phone");
  int tokins = 2;
  home.Play(tokins);
  const char* device = "tablet";
  // In the first round the tablet has 1 and the server 2. Keeping puts 1 on the server, and 3 and
  // 4 follow from there, the latter after a restart. The phone, still at 2, is then asked about
  // the 4. In the third round the tablet loads the phone's 6 and goes on with 7 and 8, so a choice
  // of either kind settles the matter until the next switch.
  for (const Choice choice : {Choice::Keep, Choice::Keep, Choice::Load, Choice::Load, Choice::Keep}) {
    SCOPED_TRACE(device + std::to_string(tokins));
    home.TurnOn(device);
    EXPECT_EQ(home.TakeQuestions(), 1);
    const int chosen = choice == Choice::Keep ? Household::Tokins() : tokins;
    home.Choose(choice);
    EXPECT_EQ(home.Kept(), chosen);
    home.Play(++tokins);
    home.TurnOn(device);
    home.Play(++tokins);
    EXPECT_EQ(home.Kept(), tokins);
    EXPECT_EQ(home.TakeQuestions(), 0);
    device = device == std::string("tablet") ? "phone" : "tablet";
  }
}

// Both are open all along.
void ChoosesAgainBeforeHeLeaves(Household& home) {
  home.TurnOn("tablet");
  home.Play(1);
  // With 2 on the server, the 12 sent here is refused, and it replaces the 2 only after the
  // choice. A choice covers just the game it was made about, so the next one from elsewhere brings
  // a new question.
  for (int other = 2; other < 5; other++) {
    home.PlayElsewhere(other);
    home.Play(10 + other);
    EXPECT_EQ(home.TakeQuestions(), 1);
    EXPECT_EQ(home.Kept(), other);
    home.Choose(Choice::Keep);
    EXPECT_EQ(home.Kept(), 10 + other);
  }
  // What is on its way while he chooses comes too late.
  home.PlayElsewhere(5);
  // Only the first request is held up. Its answer arrives a minute later, during the play before
  // the 7, and must not open a question that has been settled.
  home.Network().Rules = {{.UrlPart = "data/save", .Delay = 60, .Times = 1}};
  home.Play(6);
  home.Choose(Choice::Keep);
  EXPECT_EQ(home.Kept(), 6);
  home.Play(7);
  EXPECT_EQ(home.TakeQuestions(), 0);
}

void LosesTheAnswer(Household& home) {
  using enum ScriptedTransport::Fault;
  home.TurnOn("phone");
  home.Play(1);
  // The answer to the 2 breaks off, so the phone cannot tell whether it was taken. The 3 has to be
  // accepted either way.
  home.Network().Rules = {{.UrlPart = "data/save", .fault = CutShort, .Times = 1}};
  home.Play(2);
  home.Play(3);
  EXPECT_EQ(home.Kept(), 3);
  home.Network().Rules = {{.UrlPart = "data/save", .Delay = 30}};
  // The server has the 4 while its answer is still half a minute away. The copied folder is a
  // phone killed at that moment: it has the 4 on disk but no word of its arrival, and its 5 must
  // still count as going on from there.
  home.SendAndStop(4);
  home.Copy("phone", "killed phone");
  home.Network().Rules.clear();
  home.TurnOn("killed phone");
  EXPECT_EQ(Household::Tokins(), 4);
  home.Play(5);
  EXPECT_EQ(home.Kept(), 5);
  EXPECT_EQ(home.TakeQuestions(), 0);
}

void StartsWithAnOlderGameThanItHadSent(Household& home) {
  home.TurnOn("phone");
  home.Play(1);
  // This copy stays at 1, while the phone goes on to a 2 that reaches the server but not the disk.
  // Starting from the copy is then like starting from an older game, and its 3 may not replace the
  // 2.
  home.Copy("phone", "full phone");
  home.FillDisk("phone");
  home.Play(2);
  EXPECT_EQ(home.Kept(), 2) << "the server has the only copy";
  home.TurnOn("full phone");
  home.Play(3, 3600);
  EXPECT_EQ(home.TakeQuestions(), 1);
  EXPECT_EQ(home.Kept(), 2);
}

void WaitsForADiskThatHangs(Household& home) {
  home.TurnOn("phone");
  home.Play(1);
  // Whoever writes the backup waits for this.
  FileHandle draft(home.PathOf("phone") / (BackupFile::Name + std::string(".partial")), O_RDWR | O_CREAT);
  ASSERT_TRUE(draft.TryLock());
  GameStateManager::State()->SetTokins(2);
  SaveRequests::SaveEverywhere();
  home.Pass(30);
  EXPECT_EQ(home.Kept(), 1) << "if he were killed now, his next save would not go on from this one";
  home.Pass(60);
  EXPECT_EQ(home.Kept(), 2) << "the server has the only copy";
}

void TriesAnotherOfHisGames(Household& home) {
  home.TurnOn("phone");
  home.Play(1);
  fs::create_directory(home.PathOf("phone") / "OtherGames");
  // The stored file holds the game as it was at 1 tokin. Going on with it is only a trial, so the
  // 3 played in it must not replace the 2 on the server.
  Files::Write(home.PathOf("phone") / "OtherGames/1.json", Household::Saves().Save());
  home.Play(2);
  ASSERT_TRUE(OtherGame::GoOnWith(OtherGame::All().front()));
  home.Play(3, 10);
  EXPECT_EQ(home.Kept(), 2);
  // Three starts that soon ended.
  home.TurnOff();
  // The game takes this count as a sign that the trial fails and returns to the one before, with 2
  // tokins. Its 4 is then accepted as if there had been no trial.
  Files::Write(home.PathOf("phone") / "Starting.txt", "3");
  home.TurnOn("phone");
  EXPECT_EQ(Household::Tokins(), 2);
  home.Play(4);
  EXPECT_EQ(home.Kept(), 4);
  EXPECT_EQ(home.TakeQuestions(), 0);
}

void GetsALostGameBack(Household& home) {
  home.TurnOn("laptop");
  home.Play(1);
  const std::string lost = Household::PlayerId();
  home.TurnOn("phone");
  home.Play(2, 3600);
  // The wrong way round, which costs nobody his game.
  home.Restore(Household::PlayerId(), lost);
  // From the restore on the server answers with the laptop's 1, so the phone's 3 is refused until
  // the player keeps it. The second round shows that a choice made once does not stand in the way
  // of another restore.
  for (int time = 0; time < 2; time++) {
    home.Restore(lost, Household::PlayerId());
    EXPECT_EQ(home.Kept(), 1);
    home.Play(3);
    EXPECT_EQ(home.TakeQuestions(), 1);
    EXPECT_EQ(home.Kept(), 1);
    home.Choose(Choice::Keep);
    EXPECT_EQ(home.Kept(), 3);
  }
  home.Restore(lost, Household::PlayerId());
  home.Choose(Choice::Load);
  // Loading brings the lost game's own player along, and further saves go to that id.
  EXPECT_EQ(Household::PlayerId(), lost);
  home.Play(4);
  EXPECT_EQ(home.Kept(), 4);
  EXPECT_EQ(home.TakeQuestions(), 0);
}

void MeetsAnOldBackup(Household& home) {
  home.TurnOn("phone");
  home.Play(1);
  const auto putBack = home.BackUp();
  // The game put back is a hundred stretches old. The running one must still be known to go on
  // from it, or the player would be asked about his own past.
  for (int start = 0; start < 100; start++) {
    GameStateManager::State()->Account->Lineage.BeginStretch();
    home.Send();
  }
  putBack();
  home.Play(2);
  EXPECT_EQ(home.TakeQuestions(), 0);
  EXPECT_EQ(home.Kept(), 2);
}

void PlaysAsYesterday(Household& home) {
  home.IsOfYesterday = true;
  home.TurnOn("tablet");
  home.Play(1);
  home.Share("tablet", "phone");
  home.TurnOn("phone");
  home.Play(2, 3600);
  // An old device beside a new one, which then becomes a new one, too.
  for (const bool isOfYesterday : {true, false}) {
    home.IsOfYesterday = isOfYesterday;
    home.TurnOn("tablet");
    home.Play(3);
    EXPECT_EQ(home.TakeQuestions(), 1);
    EXPECT_EQ(home.Kept(), 2);
  }
  home.Choose(Choice::Keep);
  EXPECT_EQ(home.Kept(), 3);
  home.IsOfYesterday = true;
  home.TurnOn("phone");
  home.Play(4);
  EXPECT_EQ(home.TakeQuestions(), 1) << "his choice holds against an old device, too";
  EXPECT_EQ(home.Kept(), 3);
  home.Choose(Choice::Keep);
  EXPECT_EQ(home.Kept(), 4);
}

}  // namespace

TEST(KeptGame, GivesWayOnlyToAGameThatGoesOnFromItUnlessThePlayerChooses) {
  const std::pair<const char*, void (*)(Household&)> cases[] = {
      {"plays on the tablet, then on the phone, then on the tablet", PlaysOnBothInTurn},
      {"chooses either game on either device", ChoosesAtEachSwitch},
      {"leaves both devices on", ChoosesAgainBeforeHeLeaves},
      {"the answer is lost, or the game killed before it comes", LosesTheAnswer},
      {"the disk was full", StartsWithAnOlderGameThanItHadSent},
      {"the disk hangs", WaitsForADiskThatHangs},
      {"tries another of his games", TriesAnotherOfHisGames},
      {"an operator gives him a lost game back", GetsALostGameBack},
      {"the server has lost what it kept since a backup", MeetsAnOldBackup},
      {"a game or a server of yesterday", PlaysAsYesterday},
  };
  // Every story gets a household of its own, so no device, server file or open question is left
  // over from the one before.
  for (const auto& [name, play] : cases) {
    SCOPED_TRACE(name);
    Household home;
    play(home);
  }
}
