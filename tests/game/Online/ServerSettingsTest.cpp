/*
 * Checks how the game decides which server it talks to, from the lines of LiveConfig.txt to calls
 * over real sockets. The fixture gives the game a function that starts a local server, and the
 * game calls it when it needs an address that the settings leave open. Tests write the settings
 * and set canStart before the first frame, then call the server and look at the starts, the log
 * and the reported failure. The plain tests cover the reading of addresses and the rewriting of
 * settings without a game.
 */
#include "engine/Interface/Label.h"
#include "engine/Network/Signing/Credentials.h"
#include "engine/Network/SocketTransport.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/Preferences.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/PlayerSecret.h"
#include "game/Online/ServerAddress.h"
#include "game/Online/ServerSettings.h"
#include "server/LocalServer.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

// Wired as the game's program is. The device says that it is offline, so that the boot asks no time server.
struct ServerSettingsTest : testing::Test {
  // The body runs after the game is constructed but before a test runs the first frame, which is
  // early enough for the boot.
  ServerSettingsTest() { platform.device().SetReachability(Engine::Reachability::NotReachable); }

  ApiError CallServer() {
    // Unknown is what a test sees if no answer comes within the 0.2 seconds, so silence is not
    // mistaken for success.
    ApiError error = ApiError::Unknown;
    ApiRequest request("players/session/time");
    request.SetCallback([&](const ApiResponse& response) { error = response.Error(); });
    request.Send();
    game.RunFor(0.2);
    return error;
  }

  // The order matters: the game is declared last, so what it is given exists before it and is
  // destroyed after it. The server's function reads starts, canStart and ownServer through this.
  CapturedLog log{Engine::Log::Level::Warning};
  Engine::TemporaryFolder folder;
  Engine::HeadlessPlatform platform;
  Engine::SocketTransport transport;
  std::optional<Server::LocalServer> ownServer;
  int starts = 0;
  bool canStart = true;
  Game game{platform, folder.Path(), transport, [this] {
              starts++;
              if (!canStart) throw std::runtime_error("no port");
              return ownServer.emplace(folder.Path(), Engine::Resources::BuiltIn()).Address();
            }};
};

TEST_F(ServerSettingsTest, TheGamesOwnServerStartsOnceAndOnlyForAnAddressThatIsNotConfigured) {
  folder.Write("LiveConfig.txt",
               "configUrl=http://127.0.0.1:1/c\nlabelsUrl=http://127.0.0.1:1/l\n"
               "balanceUrl=http://127.0.0.1:1/b\napiUrl=");
  game.RunFrame();
  EXPECT_EQ(ServerSettings::ConfigUrl(), "http://127.0.0.1:1/c");
  EXPECT_EQ(starts, 0);
  // The first frame and a configured address start nothing. This call needs the API address, which
  // has no value in the settings, and so starts the server; the assets address then comes from the
  // same one, and the count stays at 1.
  EXPECT_EQ(CallServer(), ApiError::None);
  EXPECT_EQ(ServerSettings::AssetsUrl(), ownServer.value().Address() + "/assets");
  EXPECT_EQ(starts, 1);
}

TEST(ServerAddressTest, OnlyAnAddressOfTheWebIsOne) {
  // Blanks around the address and a slash at its end are dropped, and https is put before an
  // address without a scheme. A line break must be refused because the settings are kept one to a
  // line: the text after it would become a setting of its own.
  const std::pair<const char*, const char*> cases[] = {
      {" farm.example/ ", "https://farm.example"},
      {"http://192.168.1.5:8080", "http://192.168.1.5:8080"},
      {"https://[fd00::1]:80/our/farm", "https://[fd00::1]:80/our/farm"},
      {"", ""},
      {"file:///etc/passwd", ""},
      {"ftp://farm.example", ""},
      {"javascript:alert(1)", ""},
      {"https://farm.example@evil.example", ""},
      {"https://farm.example\ndebugApi=true", ""},
      {"https://farm.example/?a=b", ""},
      {"https://<size=90>x", ""},
  };
  for (const auto& [typed, address] : cases) EXPECT_EQ(ServerAddress::Read(typed), address) << typed;
  EXPECT_EQ(ServerAddress::ReadInTheOpen(" 192.168.1.5:8080/ "), "http://192.168.1.5:8080");
  EXPECT_EQ(ServerAddress::ReadInTheOpen("https://192.168.1.5:8080"), "") << "he wants the safe one";
  // Upper case in the host makes no difference, and a missing port equals 80 for http.
  EXPECT_TRUE(ServerAddress::AreSame("http://Clubpc/farm", "http://clubpc:80/farm"));
  EXPECT_FALSE(ServerAddress::AreSame("http://clubpc:8080", "http://clubpc:8081"));
  EXPECT_FALSE(ServerAddress::AreSame("", "")) << "no server is none";
  EXPECT_TRUE(ServerAddress::IsOfThisMachine("localhost:8080"));
}

TEST(ServerSettingsLinesTest, AnotherServerLeavesAllOtherSettingsAsTheyAre) {
  const std::string own = "# mine\ndebugApi=false\n";
  // Lines that do not concern the server keep their text and order, comments included. The old
  // address and its salt go, and the new server's lines follow, from apiUrl to assetsUrl.
  const std::string lines = ServerSettings::LinesFor(
      "https://new.example", own + "apiUrl=https://old.example/api\nsigningSalt=old\n");
  EXPECT_TRUE(lines.starts_with(own + "apiUrl=https://new.example/api\n")) << lines;
  EXPECT_TRUE(lines.ends_with("assetsUrl=https://new.example/assets\n")) << lines;
  // The address can be read back from the full set of lines, while apiUrl by itself is not enough.
  EXPECT_EQ(ServerSettings::AddressIn(lines), "https://new.example");
  EXPECT_EQ(ServerSettings::LinesFor("", lines), own);
  EXPECT_EQ(ServerSettings::AddressIn("apiUrl=https://old.example/api\n"), "")
      << "the rest is the game's own";
}

TEST_F(ServerSettingsTest, ASecretFromBeforePlayersCouldMoveStaysWithTheServerThatKnowsIt) {
  folder.Write("LiveConfig.txt", "apiUrl=https://old.example/api\n");
  game.RunFrame();
  Engine::Preferences::Current().SetString(PlayerSecret::Key, "known");
  // Asking for the header also rewrites the stored secret, so it must come before the next check.
  // The bare secret gains the address of the server in the settings, without /api, and a line end.
  EXPECT_EQ(PlayerSecret::Header("me"), (Engine::Credentials{"me", "known"}.Header()));
  EXPECT_EQ(Engine::Preferences::Current().GetString(PlayerSecret::Key), "known https://old.example\n");
}

TEST_F(ServerSettingsTest, AServerThatCannotStartIsReportedOnceAndCallsFail) {
  canStart = false;
  game.RunFrame();
  EXPECT_EQ(CallServer(), ApiError::WwwError);
  EXPECT_EQ(CallServer(), ApiError::WwwError);
  // Two calls failed, but the log holds a single line.
  EXPECT_THAT(log.Lines, testing::ElementsAre(testing::HasSubstr("no port")));
  EXPECT_EQ(ServerSettings::OwnServersFailure(), "no port");
}

TEST_F(ServerSettingsTest, RetryStartsAServerThatCouldNotStart) {
  canStart = false;
  game.RunFrame();
  EXPECT_EQ(CallServer(), ApiError::WwwError);
  PreloaderScene::Instance()->ShowError("time sync failed");
  EXPECT_THAT(PreloaderScene::Instance()->ErrorText->Text(), testing::HasSubstr("no port"));
  // The cause is removed before the button is pressed, so that the retry can succeed and clear the
  // failure.
  canStart = true;
  PreloaderScene::Instance()->RetryPressed();
  game.RunFor(0.2);
  EXPECT_EQ(CallServer(), ApiError::None);
  EXPECT_EQ(ServerSettings::OwnServersFailure(), "");
}

}  // namespace
}  // namespace Tovra
