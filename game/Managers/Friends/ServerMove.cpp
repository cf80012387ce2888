#include "game/Managers/Friends/ServerMove.h"

#include "engine/Core/Guarded.h"
#include "engine/Network/Network.h"
#include "engine/Platform/Platform.h"
#include "engine/Records/Json.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/PackageIndex.h"
#include "engine/Storage/PreferenceFiles.h"
#include "game/Core/Events/AppEvents.h"
#include "game/LocalConfig.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Managers/Inbox/OutsideLinks.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/PlayerSecret.h"
#include "game/Online/ServerProof.h"
#include "game/Online/ServerSettings.h"
#include "game/Online/StartNotes.h"
#include "game/Online/Whereabouts.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Saving/MovedGame.h"
#include "game/Saving/SavedGame.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/PlayerIdKey.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/FileHelper.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

using Path = Whereabouts::Path;

// Other web servers have pages, too.
bool IsOfThisGame(const Engine::HttpResponse& reply) {
  if (!reply.IsOk()) return false;
  try {
    return !Engine::PackageIndex::Read(reply.Body).Packages.empty();
  } catch (const std::exception&) {
    return false;
  }
}

// Without telling it anything of the player.
Engine::Routine<bool> AnswersAt(std::string address) {
  constexpr std::size_t MostBytes = 1 << 20;
  const Engine::HttpRequest request{
      .Url = address + "/assets/AddressableAssets/0/" + std::string(Engine::PackageIndex::FileName),
      .Timeout = 10,
      .MostBytes = MostBytes};
  const Engine::HttpResponse reply = co_await Engine::Network::Fetch(request);
  co_return IsOfThisGame(reply);
}

// The server that he comes from may have had any date. The next one sets the clock forward.
double LatestBelievableTime() {
  constexpr std::chrono::days Tolerance(1);
  return TimeManager::DateTimeToEpoch(Engine::Platform::Current().UtcNow() + Tolerance);
}

constexpr std::string_view Config = LocalConfig::liveConfigLocalPath.substr(1);

void WriteAddress(const Path& folder, const std::string& address, std::string_view lines) {
  Engine::Files::Write(folder / Config, ServerSettings::LinesFor(address, lines));
}

void WriteNewPlace(const Path& folder, const std::string& address, std::string_view game) {
  WriteAddress(folder, address, FileHelper::Exists(Config) ? FileHelper::ReadAllText(Config) : "");
  const auto settled = MovedGame::Settle(game, nullptr, LatestBelievableTime());
  settled->Account->Inbox->Server = address;
  Engine::PreferenceTable table;
  const auto put = [&table](std::string_view key, std::string text) {
    table[std::string(key)] =
        std::make_shared<const Engine::Preference>(Engine::Preference::Type::String, std::move(text));
  };
  if (const std::string secret = PlayerSecret::FromHome(address); !secret.empty()) {
    put(PlayerIdKey, Whereabouts::TextAtHome(PlayerIdKey));
    put(PlayerSecret::Key, secret + ' ' + std::string(PlayerSecret::Visited) + '\n');
    Engine::Guarded("the inbox at home", [&] {
      const auto home = SavedGame::Parse(Whereabouts::TextAtHome(LocalCopies::GameDataPrefsKey));
      *settled->Account->Inbox = home->Account->Inbox->On(address);
      // Any other game of his has yet to be compared with the one that this server keeps.
      if (!Whereabouts::Current().IsAway()) settled->Account->Lineage = home->Account->Lineage;
    });
  }
  put(LocalCopies::GameDataPrefsKey, Engine::Json::Write(*settled));
  if (!Engine::PreferenceFiles(folder / Whereabouts::PreferencesFolder).Save(table))
    throw std::runtime_error("the game could not be written for " + address);
}

Path PrepareFolder(const std::string& address, const Whereabouts::Proof& proof) {
  const Whereabouts& whereabouts = Whereabouts::Current();
  const std::string& game = GameStateSaveManager::Instance()->Save();
  const Path known = whereabouts.FolderOf(address, proof);
  // The server that he leaves may be gone one day, and the next one may keep him out.
  if (whereabouts.IsAway() && known != whereabouts.Folder() && known != Whereabouts::Home())
    OtherGame::Bring(Whereabouts::Home(), game, ServerSettings::MeetingPlace());
  if (known.empty())
    return whereabouts.AddFolder([&](const Path& draft) {
      WriteNewPlace(draft, address, game);
      if (!proof.Key.empty()) Engine::Files::Write(draft / Whereabouts::KeyFile, proof.Text());
    });
  // It may have moved.
  if (known != Whereabouts::Home()) {
    const std::string lines = Engine::Files::Read(known / Config);
    if (ServerSettings::AddressIn(lines) != address) {
      Whereabouts::NoteFormerAddress(known);
      WriteAddress(known, address, lines);
    }
  }
  if (known != whereabouts.Folder()) OtherGame::Bring(known, game, ServerSettings::MeetingPlace());
  return known;
}

void Go(const Path& folder) {
  // He could come as far as here, and goes of his own accord.
  OtherGame::EndTrial();
  StartNotes(Whereabouts::Current().Folder()).NoteStay();
  Whereabouts::Current().Go(folder);
  GameEvents::Trigger_SavedGameReplaced();
}

}  // namespace

Engine::Routine<> ServerMove::To(Aim aim, std::function<void(Stay)> onStay) {
  auto calling = AnswersAt(aim.Address);
  const bool isThere = co_await calling;
  if (!isThere) {
    Stay reason = Stay::NoServer;
    if (!aim.OpenAddress.empty()) {
      auto callingOpenly = AnswersAt(aim.OpenAddress);
      const bool isInTheOpen = co_await callingOpenly;
      if (isInTheOpen) reason = Stay::OnlyInTheOpen;
    }
    onStay(reason);
    co_return;
  }
  auto asking = ServerProof::AskFor(aim.Address);
  const ServerProof::Identity identity = co_await asking;
  // One that has lost its answer on the way would take him for a stranger.
  if (identity.Key.empty() && Whereabouts::Current().HasProof(aim.Address)) {
    onStay(Stay::NoServer);
    co_return;
  }
  if (!aim.FriendCode.empty() && !identity.Key.empty() && ServerSettings::MeetsOthers()) {
    auto askingHere = ServerProof::AskFor(ServerSettings::MeetingPlace());
    const ServerProof::Identity here = co_await askingHere;
    if (here.Key == identity.Key) {
      onStay(Stay::SameServer);
      co_return;
    }
  }
  const bool isReady = Engine::Guarded("the way to a server", [&] {
    const Path folder = PrepareFolder(aim.Address, identity.Proof);
    if (!aim.FriendCode.empty())
      OutsideLinks::Leave(folder, "tovra://?refBy=" + EscapedForAddress(aim.FriendCode) +
                                      "&server=" + EscapedForAddress(aim.Address));
    Go(folder);
  });
  if (!isReady) onStay(Stay::DiskFailed);
}

void ServerMove::GoHome() {
  // A second tap, before the game has begun anew: its files are still those of the server.
  if (Whereabouts::Current().Folder() != Engine::DataFolder::Current().Path()) return;
  // Even a full disk keeps nobody away.
  Engine::Guarded("the game that comes home", [] {
    const auto saves = GameStateSaveManager::Instance();
    std::string game = saves ? saves->Save() : "";
    const Whereabouts& whereabouts = Whereabouts::Current();
    if (!whereabouts.IsAway()) return;
    // None has been loaded yet. Whoever has never got further has nothing there that is not at home as well.
    if (game.empty() && StartNotes(whereabouts.Folder()).HasArrived()) game = LocalCopies::AsItLies();
    if (!game.empty()) OtherGame::Bring(Whereabouts::Home(), game, ServerSettings::MeetingPlace());
  });
  // At home he may have a server, too.
  Engine::Guarded("the server at home", [] {
    if (!Whereabouts::Current().IsAway() && FileHelper::Exists(Config))
      FileHelper::WriteAllText(Config, ServerSettings::LinesFor("", FileHelper::ReadAllText(Config)));
  });
  Go(Whereabouts::Home());
}

bool ServerMove::CanGoHome() {
  if (Whereabouts::Current().IsAway()) return true;
  return FileHelper::Exists(Config) &&
         ('\n' + FileHelper::ReadAllText(Config)).find("\napiUrl=") != std::string::npos;
}

}  // namespace Tovra
