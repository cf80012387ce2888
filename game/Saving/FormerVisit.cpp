/*
 * Parts a home folder whose config still names a server other than that of home. Each server in
 * the list of secrets that has no folder yet gets one, with the player's id, his secret and a
 * game. Then the player is sent to the folder of the present server, and only after that is home
 * cut down to a settled copy of the game and a few choices. Home stays whole until the folders
 * stand, so a start that breaks off can be repeated.
 */
#include "game/Saving/FormerVisit.h"

#include "engine/Core/Guarded.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/PreferenceFiles.h"
#include "game/Core/DeviceChoices.h"
#include "game/LocalConfig.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Online/PlayerSecret.h"
#include "game/Online/ServerSettings.h"
#include "game/Saving/BackupFile.h"
#include "game/Saving/LocalCopies.h"
#include "game/Saving/MovedGame.h"
#include "game/Saving/SavedGame.h"
#include "game/Skins/PackageCatalogue.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/PlayerIdKey.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Path = Whereabouts::Path;
using Engine::PreferenceFiles;
using Engine::PreferenceTable;

// The first character is dropped because a path that begins with a slash would replace the folder
// it is joined to.
constexpr std::string_view Config = LocalConfig::liveConfigLocalPath.substr(1);

std::string TextOf(const PreferenceTable& table, std::string_view key) {
  const auto found = table.find(key);
  return found == table.end() ? "" : found->second->Bytes;
}

void Put(PreferenceTable& table, std::string_view key, std::string text) {
  table[std::string(key)] =
      std::make_shared<const Engine::Preference>(Engine::Preference::Type::String, std::move(text));
}

void Write(const Path& folder, const PreferenceTable& table, std::string_view config) {
  Engine::Files::Write(folder / Config, config);
  // Save tells of failure by its result only. As an exception it ends the work on the draft.
  if (!PreferenceFiles(folder / Whereabouts::PreferencesFolder).Save(table))
    throw std::runtime_error("a game could not be written to " + folder.string());
}

}  // namespace

void FormerVisit::Separate(Whereabouts& whereabouts, double now, const std::string& addressOfHome) {
  const Path home = Whereabouts::Home();
  const std::string config = Engine::Files::ReadIfThere(home / Config);
  const std::string present = ServerSettings::AddressIn(config);
  // Either no server is named, or it is the one that home belongs to: nothing to part.
  if (present.empty() || present == addressOfHome) return;
  PreferenceFiles files(home / Whereabouts::PreferencesFolder);
  PreferenceTable table = files.Load();
  const std::string game = TextOf(table, LocalCopies::GameDataPrefsKey);
  if (game.empty()) {
    // What was damaged has been set aside, and the boot must not take this for a first installation.
    if (files.FoundDamage() && !exists(home / BackupFile::Name)) {
      Put(table, LocalCopies::GameDataPrefsKey, "");
      files.Save(table);
    }
    return;
  }

  // Asked before the loop adds folders, so that a folder from an earlier start can be told from
  // one made below.
  const Path known = whereabouts.FolderOf(present);
  const Engine::Ptr<GameState> before = SavedGame::Parse(game);
  const auto gameOn = [&](const std::string& server) {
    // Parsed afresh for each server, since the inbox and the lineage are then overwritten. Both
    // come from the game as it was saved, not from what Settle returns.
    const Engine::Ptr<GameState> state = MovedGame::Settle(game, nullptr, now);
    *state->Account->Inbox = before->Account->Inbox->On(server);
    state->Account->Lineage = before->Account->Lineage;
    return Engine::Json::Write(*state);
  };
  PreferenceTable left;
  // A line for each server that knows him: the secret, a blank, and where it counts.
  const std::string secrets = TextOf(table, PlayerSecret::Key);
  for (const std::string_view line : Strings::Split(secrets, '\n')) {
    const std::size_t end = line.find(' ');
    // "k7 alpha" has its blank at 2, so the address is "alpha". A line without a blank counts for
    // the present server.
    const std::string address(end == std::string_view::npos ? std::string_view(present)
                                                            : line.substr(end + 1));
    // This line stays at home and gets no folder. The address may be empty on both sides, which is
    // no match.
    if (!address.empty() && address == addressOfHome) {
      Put(left, PlayerIdKey, TextOf(table, PlayerIdKey));
      Put(left, PlayerSecret::Key, std::string(line) + '\n');
      continue;
    }
    // An empty line would count for the present server by the rule above, so it is sorted out
    // here. Servers that have a folder already are passed over, which makes a second run harmless
    // to them.
    if (line.empty() || address.empty() || !whereabouts.FolderOf(address).empty()) continue;
    // The present server's folder takes the whole table, with the game text unchanged. The others
    // start from nothing and get a settled copy.
    PreferenceTable own = address == present ? table : PreferenceTable();
    Put(own, PlayerIdKey, TextOf(table, PlayerIdKey));
    Put(own, PlayerSecret::Key,
        std::string(line.substr(0, end)).append(" ").append(PlayerSecret::Visited) + '\n');
    if (address != present) Put(own, LocalCopies::GameDataPrefsKey, gameOn(address));
    whereabouts.AddFolder([&](const Path& draft) {
      // His server may have a salt of its own.
      Write(draft, own, address == present ? config : ServerSettings::LinesFor(address, config));
      if (address == present && exists(home / BackupFile::Name))
        Engine::Files::Write(draft / BackupFile::Name, Engine::Files::Read(home / BackupFile::Name));
    });
  }
  const Path here = whereabouts.FolderOf(present);
  // Without a folder to go on in, home must keep everything.
  if (here.empty()) return;
  // Before anything is taken from home. Who is away already has been cut short there at the last start.
  if (!whereabouts.IsAway()) {
    // One from a start that got no further may be older than what he has played since.
    if (!known.empty()) OtherGame::Bring(here, game, present);
    whereabouts.Go(here, addressOfHome);
  }

  for (const std::string_view key :
       {DeviceChoices::LanguageKey, DeviceChoices::QualityKey, DeviceChoices::RefusalKey}) {
    if (const auto found = table.find(key); found != table.end()) left.insert(*found);
  }
  Put(left, LocalCopies::GameDataPrefsKey, gameOn(addressOfHome));
  // If this fails, the backup, the cache and the config stay as they are.
  if (!files.Save(left)) return;
  // It holds the game as played on the present server, not the copy that home has just been given.
  remove(home / BackupFile::Name);
  remove_all(home / PackageCatalogue::CacheFolder);
  // Last, because the address in this config is what leads past the first check: a run that stops
  // earlier does its work again.
  Engine::Files::Write(home / Config, ServerSettings::LinesFor("", config));
}

}  // namespace Tovra
