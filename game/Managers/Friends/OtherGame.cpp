#include "game/Managers/Friends/OtherGame.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/Presentation.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Inbox/BaseLinkAction.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/StartNotes.h"
#include "game/Online/Whereabouts.h"
#include "game/Saving/BackupFile.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Saving/MovedGame.h"
#include "game/Saving/SavedGame.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Path = OtherGame::Path;

const Engine::ComponentRegistration<OtherGame> RegisteredOtherGame;

constexpr const char* FolderName = "OtherGames";
constexpr const char* Extension = ".json";
constexpr const char* Brought = "Brought.json";
// Of those that he has brought and not chosen.
constexpr std::string_view Visit = ".visit";
// Names the file of the game that went on before, that of the one on trial, and whether that has begun.
constexpr const char* TrialFile = "Trial.txt";
constexpr const char* HasBegun = "begun";

Path Folder() { return Engine::DataFolder::Current().PathOf(FolderName); }

// The oldest first, as each is named after the time when it was kept.
std::vector<Path> KeptIn(const Path& folder) {
  std::vector<Path> files = Engine::Files::List(folder);
  // Whoever was killed while one was written has left a draft of it.
  std::erase_if(files,
                [](const Path& file) { return file.filename() == Brought || file.extension() != Extension; });
  return files;
}

// By the device's clock, as a host may have had any date.
Path NewFile(const Path& folder, std::string_view kind) {
  auto time = static_cast<std::int64_t>(TimeManager::DateTimeToEpoch(Engine::Platform::Current().UtcNow()));
  const auto name = [&] { return folder / std::to_string(time).append(kind).append(Extension); };
  while (exists(name())) time++;
  return name();
}

struct Trial {
  static Trial Read() {
    const std::string names = Engine::Files::Read(Folder() / TrialFile);
    const std::vector<std::string_view> each = Strings::Split(names, '\n');
    return {Engine::Files::Inside(Folder(), each.at(0)), Engine::Files::Inside(Folder(), each.at(1)),
            each.at(2) == HasBegun};
  }
  void Write() const {
    Engine::Files::Write(
        Folder() / TrialFile,
        Former.filename().string() + '\n' + Chosen.filename().string() + '\n' + (IsUnderWay ? HasBegun : ""));
  }

  Path Former, Chosen;
  // What is saved is the one on trial.
  bool IsUnderWay = false;
};

// Where he has played it stands before one that he has brought, and in any other.
std::pair<std::string, std::string> ServerAndTextIn(const Path& file) {
  const std::string all = Engine::Files::Read(file);
  const std::size_t end = all.find('\n');
  if (all.starts_with('{') || end == all.npos) return {SavedGame::Parse(all)->Account->Inbox->Server, all};
  return {all.substr(0, end), all.substr(end + 1)};
}

OtherGame::Found TryParse(const Path& file) {
  OtherGame::Found found;
  Engine::Guarded("the player's other game", [&] {
    const auto [server, text] = ServerAndTextIn(file);
    found = {SavedGame::Parse(text), server};
  });
  return found;
}

// The later one has all of the earlier's.
bool GoesOn(const OtherGame::Found& later, const OtherGame::Found& earlier) {
  const GameState& game = *later.Game;
  return later.Server == earlier.Server &&
         EconomyQueries::LocationUnlockedCount(game) >=
             EconomyQueries::LocationUnlockedCount(*earlier.Game) &&
         game.Gems() >= earlier.Game->Gems() &&
         game.Totals->TimeSpentInGame >= earlier.Game->Totals->TimeSpentInGame;
}

// What he has chosen is saved as his game, and needs no copy.
void AcceptChoice() {
  if (!OtherGame::IsOnTrial()) return;
  Engine::Guarded("the end of a game's trial", [] {
    // Whoever was killed as he chose it may be playing the one before.
    if (const Trial trial = Trial::Read(); trial.IsUnderWay) remove(trial.Chosen);
  });
  // Also one that could not be read.
  std::error_code ignored;
  remove(Folder() / TrialFile, ignored);
}

void KeepBrought(const Path& folder) {
  if (!exists(folder / Brought)) return;
  const Path kept = NewFile(folder, Visit);
  rename(folder / Brought, kept);
  // Whoever visits a server each evening goes on with his game there, and needs no copy of each.
  const OtherGame::Found visit = TryParse(kept);
  for (const Path& file : KeptIn(folder)) {
    if (!visit.Game || file == kept || file.stem().extension() != Visit) continue;
    const OtherGame::Found earlier = TryParse(file);
    if (earlier.Game && GoesOn(visit, earlier)) remove(file);
  }
}

}  // namespace

void OtherGame::Bring(const Path& folder, std::string_view text, const std::string& server) {
  create_directories(folder / FolderName);
  // He has not chosen yet.
  KeepBrought(folder / FolderName);
  Engine::Files::Write(folder / FolderName / Brought, (server + '\n').append(text));
}

std::vector<Path> OtherGame::All() {
  std::vector<Path> files = KeptIn(Folder());
  if (exists(Folder() / Brought)) files.push_back(Folder() / Brought);
  if (IsOnTrial()) Engine::Guarded("the game on trial", [&] { std::erase(files, Trial::Read().Chosen); });
  std::ranges::reverse(files);
  return files;
}

OtherGame::Found OtherGame::Read(const Path& file) {
  Found found;
  Engine::Guarded("the player's other game", [&] {
    const auto [server, text] = ServerAndTextIn(file);
    found.Server = server;
    found.Game = MovedGame::Settle(text, gameState().Get(), TimeManager::TimeFractional());
  });
  return found;
}

bool OtherGame::GoOnWith(const Path& file) {
  const Engine::Ptr<GameState> other = Read(file).Game;
  GameStateSaveManager& saves = *GameStateSaveManager::Instance();
  const Path present = NewFile(Folder(), "");
  // He has come far enough with that one to choose.
  AcceptChoice();
  StartNotes(Whereabouts::Current().Folder()).NoteStay();
  const bool isKept = other && Engine::Guarded("keeping the present game", [&] {
                        Engine::Files::Write(present, saves.Save());
                        Trial{present, file}.Write();
                      });
  if (isKept && saves.LoadGameState(other, std::string(gameState()->Account->PlayerID()))) {
    Engine::Guarded("a game's trial", [&] { Trial{present, file, true}.Write(); });
    return true;
  }
  std::error_code ignored;
  remove(Folder() / TrialFile, ignored);
  remove(present, ignored);
  return false;
}

void OtherGame::GoOnAsBefore() {
  // It names what it has to clear away, and leads here when it ends.
  if (IsOnTrial()) return;
  Engine::Guarded("keeping the game that was brought", [] { KeepBrought(Folder()); });
}

bool OtherGame::IsOnTrial() { return exists(Folder() / TrialFile); }

void OtherGame::EndTrial() {
  if (!IsOnTrial()) return;
  AcceptChoice();
  // He has chosen an older one.
  GoOnAsBefore();
}

void OtherGame::GiveUpTrial() {
  if (!IsOnTrial()) return;
  Engine::Guarded("the game that went on before", [] {
    const Trial trial = Trial::Read();
    const std::string text = Engine::Files::Read(trial.Former);
    const std::string latest = LocalCopies::AsItLies();
    // He may have got somewhere with it, if not far.
    if (trial.IsUnderWay && !latest.empty() && latest != text)
      Engine::Files::Write(trial.Chosen, (ServerAndTextIn(trial.Chosen).first + '\n').append(latest));
    Engine::Preferences& preferences = Engine::Preferences::Current();
    preferences.SetString(LocalCopies::GameDataPrefsKey, text);
    BackupFile::Current().Write(text);
    BackupFile::Current().WaitUntilIdle();
    if (!preferences.FlushAndWait() || !BackupFile::Current().IsWritten()) return;
    remove(Folder() / TrialFile);
    remove(trial.Former);
  });
}

void OtherGame::OnBootupCompleted() {
  if (exists(Folder() / Brought) && !IsOnTrial()) StartRoutine(Ask());
}

Engine::Routine<> OtherGame::Ask() {
  co_await Engine::Until([] { return BaseLinkAction::MayShowScreen(); });
  const Path brought = Folder() / Brought;
  if (Read(brought).Game) {
    Presentation::Current().ShowScreen("PopupOtherGame");
  } else {
    // It also lies where he has played it.
    Engine::Guarded("a game that cannot go on", [&] { Engine::Files::SetAside(brought); });
  }
}

}  // namespace Tovra
