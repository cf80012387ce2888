/*
 * Plays the game against a scripted server to see how packages of skins, music, pictures and
 * messages are fetched, replaced when they cannot be had, and kept from overriding the game's own
 * content. The fixture owns the running game; tests change the server's answers through its
 * network rules or by wrapping its handler, then travel or request something and look at the
 * global managers. A changed catalogue needs a restart, or a request for something missing, before
 * the game takes notice of it.
 */
#include <gmock/gmock.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Core/Digests.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Sound/Audio.h"
#include "engine/Storage/Archive.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/PackageIndex.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CountrySkinManager.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/Skins/RemotePictures.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Announcements/RemotePopupManager.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/FakeScreens.h"
#include "tests/support/FakeServices.h"
#include "tests/support/NameOf.h"
#include "tools/atlas/AtlasBuilder.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::Contains;
using testing::HasSubstr;
using Fault = ScriptedTransport::Fault;

struct SkinPackagesTest : testing::Test {
  // Finds the package by a key it carries, since the file names come from the catalogue and should
  // not be written into tests. The key must be one that the built-in catalogue has, for the found
  // position is dereferenced at once.
  static std::string FileOf(std::string_view key) {
    const auto index = PackageIndex::Read(Resources::BuiltIn().Read("Packages/Catalogue.json"));
    return std::ranges::find_if(index.Packages, [&](const auto& package) { return package.Carries(key); })
        ->FileName();
  }
  // Tells which skin is in use by the name of its object: a location's id for its own skin,
  // "Country1" for a country's, "Built-in" for the last resort.
  static std::string Skin() { return LocationSkinManager::CurrentLocationSkin()->Object().Name(); }

  void Visit(const std::string& id) { Furnish(played, {.LocationId = id, .Rooms = 1}); }
  // Compares only the end of the address, so the count does not depend on the host or folder that
  // the package is requested from.
  auto Downloads(std::string_view key) const {
    return std::ranges::count_if(played.server.Network.Requests, [&](const HttpRequest& request) {
      return request.Url.ends_with(FileOf(key));
    });
  }

  // Declared before the game, so it is constructed first and destroyed last and can also catch
  // what the game logs while starting and closing.
  CapturedLog log{Log::Level::Warning};
  Bench::PlayedGame played;
};

TEST_F(SkinPackagesTest, EveryLocationHasASkinOfItsOwnAndMusicAndLeavesNoSpriteBehind) {
  // The names are taken before any travel, with the Tutorial's own sprites among them, and serve
  // as the measure for the return at the end.
  const std::vector<std::string> atHome = SpriteLibrary::Current().Names();
  for (const auto& location : GameSettingsManager::Settings().LocationSettings) {
    Visit(location->LocationId);
    EXPECT_EQ(Skin(), location->LocationId);
    EXPECT_EQ(LocationSkinManager::CurrentLocationSkin()->LocationId, location->LocationId);
    EXPECT_TRUE(Audio::Current().IsPlaying(LocationSkinManager::CurrentLocationSkin()->MusicId)) << Skin();
  }
  // Shows that the last place visited did bring sprites. Without this the comparison after the
  // return could pass with nothing ever loaded.
  EXPECT_NE(SpriteLibrary::Current().Names(), atHome);
  played.TravelTo("Tutorial");
  EXPECT_EQ(SpriteLibrary::Current().Names(), atHome);
  // The game starts in the Tutorial and comes back to it, yet asks for its package once: the
  // second time the copy on the device is used.
  EXPECT_EQ(Downloads("Tutorial"), 1);
  EXPECT_THAT(log.Lines, testing::IsEmpty());
}

TEST_F(SkinPackagesTest, WithoutItsPackageALocationGetsItsCountrysSkinThenTheBuiltInOneAndAMessage) {
  Visit("1");
  FakeScreens screens;
  for (const Fault fault : {Fault::Refused, Fault::CutShort, Fault::CaptivePortal, Fault::Silent}) {
    // Replaces the rules of the round before, so one kind of fault is at work at a time. Location
    // 2 then falls back to the skin of its country, and location 7 to the built-in one.
    played.server.Network.Rules = {{FileOf("2"), fault}, {FileOf("6"), fault}, {FileOf("7"), fault}};
    for (const auto& [location, skin] : {std::pair{"2", "Country1"}, {"7", "Built-in"}}) {
      // Cleared before each visit, so that a message left from the previous one cannot satisfy the
      // check below.
      screens.Seen.clear();
      Visit(location);
      // The journey itself succeeds; only the look of the place is a substitute.
      EXPECT_EQ(BaseComponent::gameState()->CurrentLocationId, location);
      EXPECT_EQ(Skin(), skin);
      EXPECT_THAT(screens.Seen, Contains(HasSubstr("stands in")));
    }
  }
}

TEST_F(SkinPackagesTest, ACountryIsPlayedWithoutAMapThatCannotBeHadUntilThatIsAskedForAgain) {
  const auto hasMap = [] { return bool(CountrySkinManager::Instance()->CurrentCountrySkin()->Map); };
  played.server.Network.Rules = {{FileOf("country_2"), Fault::Refused}};
  Visit("6");
  EXPECT_EQ(BaseComponent::gameState()->CurrentLocationId, "6");
  EXPECT_FALSE(hasMap());
  // Mending the network does not bring the map by itself. Showing the popup is what asks for it
  // again, and the run that follows leaves time for the download.
  played.server.Network.Rules.clear();
  Screens::Show("SingleCountryMapPopup");
  played.game.RunFor(2);
  EXPECT_TRUE(hasMap());
  EXPECT_TRUE(Screens::IsVisible("SingleCountryMapPopup"));
}

TEST_F(SkinPackagesTest, APackageThatWasDamagedOnTheDeviceIsFetchedAgain) {
  Visit("1");
  // One extra byte is enough to make the stored file differ from its fingerprint. The Tutorial has
  // been left by then, so going back has to read the file again.
  Files::Append(played.Folder.Path() / "Packages" / FileOf("Tutorial"), "x");
  played.TravelTo("Tutorial");
  EXPECT_EQ(Skin(), "Tutorial");
  // One request from the start of the game and one after the damage.
  EXPECT_EQ(Downloads("Tutorial"), 2);
}

TEST_F(SkinPackagesTest, APackageBringsNoLayoutInPlaceOfTheGames) {
  // The file name without its extension is the package's fingerprint, which is what the catalogue
  // is searched for below.
  const std::string name = std::filesystem::path(FileOf("1")).stem();
  Archive::Files files =
      Archive::Unpack(Resources::BuiltIn().Read("Packages/" + name + ".pack"), std::size_t{64} << 20);
  files["layouts/Screens/Smuggled.xml"] = "<Object/>";
  const std::string changed = Archive::Pack(files);
  // The former handler is copied into the new one before the assignment takes place, so calling it
  // passes the request on instead of recursing.
  played.server.Network.Server = [=, usual = played.server.Network.Server](const HttpRequest& request) {
    if (request.Url.find(Digests::Sha256(changed)) != std::string::npos)
      return HttpResponse{.Status = 200, .Body = changed};
    HttpResponse reply = usual(request);
    // The catalogue has to name the fingerprint of the changed bytes. With the old one the package
    // would count as damaged, and the test would say nothing about the additional layout.
    if (request.Url.ends_with(PackageIndex::FileName))
      reply.Body = Strings::ReplaceAll(reply.Body, name, Digests::Sha256(changed));
    return reply;
  };
  played.Restart(1);
  Visit("1");
  // The package as a whole is still used and its skin appears; just the layout outside the
  // packages' own folder is not to be found.
  EXPECT_EQ(Skin(), "1");
  EXPECT_FALSE(Layouts::Current().Find("Screens/Smuggled"));
}

// The server's catalogue has a further picture, as a square of that colour. Its package brings others along.
struct ServerPicturesTest : SkinPackagesTest {
  // Draws one square for each name, builds an atlas called after the first argument in both
  // qualities and packs it. The server does not hand it out until Start has been called.
  void Offer(const std::string& name, int side, std::vector<std::string> others = {}) {
    others.push_back(name);
    std::vector<std::filesystem::path> drawings;
    for (const std::string& drawing : others) {
      // Both measures come from the same placeholder, so a side of 64 gives width='64'
      // height='64'.
      const std::string measures = Strings::Format("width='{0}' height='{0}'", {std::to_string(side)});
      drawings.push_back(drawn.Write(drawing + ".svg", "<svg xmlns='http://www.w3.org/2000/svg' " + measures +
                                                           "><rect " + measures + " fill='red'/></svg>"));
    }
    for (const Quality quality : {Quality::High, Quality::Standard})
      Tools::BuildAtlas(drawn.Path(), name, quality, drawings, drawn.Path());
    Archive::Files files;
    const Resources resources(drawn.Path());
    for (const std::string& file : resources.List("SpriteAtlases")) {
      // Further offers in a test draw into the same folder, so only the files of this atlas are
      // picked. The slash and the dot keep out atlases whose names merely contain this one.
      if (file.find('/' + name + '.') != std::string::npos) files[file] = resources.Read(file);
    }
    packages[name] = Archive::Pack(files);
  }

  // What the game gets when a configuration names it.
  std::string Request(std::string_view name) {
    // Stays empty until the callback has run. That keeps "no answer" apart from an answer without
    // a sprite, which the tests expect as an empty name.
    std::optional<std::string> delivered;
    RemotePictures::Request(name, [&](const Sprite* sprite) { delivered = NameOf(sprite); });
    played.RunUntil([&] { return delivered.has_value(); });
    return delivered.value_or("no answer");
  }

  // Call this after the offers: the restart at its end is what makes the game read the extended
  // catalogue.
  void Start() {
    played.server.Network.Server = [this, usual = played.server.Network.Server](const HttpRequest& request) {
      HttpResponse reply = usual(request);
      for (const auto& [name, bytes] : packages) {
        const std::string print = Digests::Sha256(bytes);
        if (request.Url.find(print) != std::string::npos) return HttpResponse{.Status = 200, .Body = bytes};
        if (request.Url.ends_with(PackageIndex::FileName)) {
          const std::string entry =
              Strings::Format(R"({"keys": ["picture", "{0}"], "sha256": "{1}"},)", {name, print});
          // Goes in right behind the first bracket and brings its own comma, so the catalogue must
          // already list at least one package to remain valid JSON.
          reply.Body.insert(reply.Body.find('[') + 1, entry);
        }
      }
      return reply;
    };
    played.Restart(1);
  }

  Lifetime lifetime;
  TemporaryFolder drawn;
  // Packed bytes by picture name. The fingerprint is worked out from them at each request, so the
  // catalogue and the file that is served agree.
  std::map<std::string, std::string> packages;
};

TEST_F(ServerPicturesTest, APictureThatTheGameDoesNotHaveComesFromTheServerIfItIsSmall) {
  Offer("avatar-new", 64);
  Offer("avatar-huge", 600);
  Start();
  int arrived = 0;
  GameEvents::OnPictureArrived.Subscribe(lifetime, [&] { arrived++; });
  EXPECT_EQ(Request("avatar-new"), "avatar-new");
  EXPECT_EQ(NameOf(AssetManager::FindSprite("avatar-new")), "avatar-new");
  // An empty name is a real answer: the picture was turned down for its size, and whoever asked is
  // not left waiting.
  EXPECT_EQ(Request("avatar-huge"), "");
  EXPECT_EQ(Request("avatar-nobody-drew"), "");
  // Neither the oversized picture nor the unknown one raises the event.
  EXPECT_EQ(arrived, 1);
}

TEST_F(ServerPicturesTest, APictureOfTheServersReplacesNoneOfTheGames) {
  // Clock and White are names the game already uses, while Tray-Small and Tray-Large could be
  // mistaken for copies of its Tray.
  Offer("Halloween", 64, {"Clock", "Tray-Small", "Tray-Large", "White"});
  Start();
  const Sprite* clock = AssetManager::FindSprite("Clock");
  const Sprite* tray = AssetManager::FindSprite("Tray");
  const Texture* page = clock->Page;
  EXPECT_EQ(Request("Halloween"), "Halloween");
  EXPECT_EQ(AssetManager::FindSprite("Clock"), clock);
  // The same address alone would not reveal a sprite that was overwritten in place, so its page is
  // compared too.
  EXPECT_EQ(clock->Page, page);
  // The Tray stands for its own small copy, which shows that the server's Tray-Small was not taken
  // for it.
  EXPECT_EQ(AssetManager::SmallCopyOf(tray), tray);
  EXPECT_EQ(AssetManager::FindSprite("White"), &SpriteLibrary::Current().White());
}

TEST_F(SkinPackagesTest, AMessageThatTheServerHandsOutIsKeptOutOfSightAndReportedWhereItCannotBeHad) {
  AddressableLoadProgressReport last;
  const auto download = [&] {
    // Without the reset, the completion of an earlier download would end the wait at once.
    last = {};
    RemotePopupManager::Instance()->DownloadRemotePopups([&](const auto& report) { last = report; });
    played.RunUntil([&] { return last.Completed; });
  };
  FakeServices services;
  download();
  EXPECT_TRUE(last.HasError);
  EXPECT_THAT(services.Calls, Contains("remote_popup_error"));
  EXPECT_THAT(RemotePopupManager::Instance()->RemotePopups(), testing::IsEmpty());

  // The text goes into the XML as it is, so a caller has to escape it, or can leave it unescaped
  // on purpose to add attributes.
  const auto offer = [&](const std::string& text, const std::string& layout = "Packages/Message") {
    const std::string package =
        Archive::Pack({{"layouts/Packages/Message.xml",
                        R"(<Object><Image sprite="Toast"/><Label text=")" + text + R"("/></Object>)"}});
    const std::string row = R"({"keys": ["remote-popup"], "layout": ")" + layout +
                            R"(", "size": 1, "sha256": ")" + Digests::Sha256(package) + "\"}, ";
    // Each offer wraps the handler of the one before and puts its row in front, so earlier
    // messages stay in the catalogue behind the newest.
    played.server.Network.Server = [=, usual = played.server.Network.Server](const HttpRequest& request) {
      HttpResponse reply = usual(request);
      if (request.Url.ends_with(PackageIndex::FileName)) reply.Body.insert(reply.Body.find("[") + 1, row);
      if (request.Url.ends_with(Digests::Sha256(package) + ".pack")) reply = {.Status = 200, .Body = package};
      return reply;
    };
    played.game.RunFor(31);
    // What is missing has the catalogue read anew.
    RemotePictures::Request("missing-" + text);
    played.game.RunFor(1);
    download();
  };
  const auto shownText = [] {
    const auto popups = RemotePopupManager::Instance()->RemotePopups();
    // The search has to take in inactive objects, because a message is kept inactive after its
    // download. Anything but exactly one popup gives an empty text.
    const auto label = popups.size() == 1 ? FindBelow<Label>(*popups.front(), Among::All) : nullptr;
    return label ? label->Text() : "";
  };
  offer("Mars is open!");
  EXPECT_FALSE(last.HasError);
  EXPECT_EQ(shownText(), "Mars is open!");
  EXPECT_FALSE(RemotePopupManager::Instance()->RemotePopups().front()->IsActiveInTree());
  offer("Venus &amp; Mars: 24/7");
  EXPECT_FALSE(last.HasError);
  EXPECT_EQ(shownText(), "Venus & Mars: 24/7");
  // The quote closes the text early, so the label reads text="On top of all" layer="Boot" and is
  // refused for its layer.
  offer(R"(On top of all" layer="Boot)");
  EXPECT_TRUE(last.HasError);
  // Here the package is sound, but its catalogue entry points to a layout of the game.
  offer("A screen of the game", "Screens/PopupServer");
  EXPECT_TRUE(last.HasError);
  // Two refused offers leave the last good message in place.
  EXPECT_EQ(shownText(), "Venus & Mars: 24/7");
}

TEST_F(SkinPackagesTest, MusicThatWasMutedDuringATravelComesBackAsThatOfTheNewPlace) {
  OptionsState& options = *BaseComponent::gameState()->Account->Options;
  options.MuteMusic = true;
  // The option is what is stored and this call is what acts on the music being played, so both are
  // changed together, here and when the music returns.
  SoundManager::Instance()->MuteMusic();
  Visit("16");
  EXPECT_TRUE(Audio::Current().IsMusicPaused());
  options.MuteMusic = false;
  SoundManager::Instance()->PlayMusic();
  // The travel took place while muted, yet it is the music of location 16 that resumes.
  EXPECT_TRUE(Audio::Current().IsPlaying("Moon-Music"));
  EXPECT_FALSE(Audio::Current().IsMusicPaused());
}

TEST(PackageIndex, AFingerprintCannotLeadOutOfTheFolder) {
  // "../" and 61 letters make 64 characters, the length of a SHA-256 in hexadecimal, so a check of
  // the length alone would let it through.
  EXPECT_ANY_THROW(PackageIndex::Read(R"({"packages": [{"sha256": "../)" + std::string(61, 'a') + R"("}]})"));
}

}  // namespace
}  // namespace Tovra
