#include "game/Managers/Friends/OtherGame.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "game/Core/Presentation.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Inbox/BaseLinkAction.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/MovedGame.h"
#include "game/Saving/SavedGame.h"
#include "game/State/GameState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

using Path = OtherGame::Path;

const Engine::ComponentRegistration<OtherGame> RegisteredOtherGame;

constexpr const char* FolderName = "OtherGames";
constexpr const char* Extension = ".json";
constexpr const char* Brought = "Brought.json";
// Of those that he has brought and not chosen.
constexpr std::string_view Visit = ".visit";

Path Folder() { return Engine::DataFolder::Current().PathOf(FolderName); }

// The oldest first, as each is named after the time when it was kept.
std::vector<Path> KeptIn(const Path& folder) {
  std::vector<Path> files = Engine::Files::List(folder);
  // Whoever was killed while one was written has left a draft of it.
  std::erase_if(files,
                [](const Path& file) { return file.filename() == Brought || file.extension() != Extension; });
  return files;
}

Path NewFile(const Path& folder, std::string_view kind) {
  std::int64_t time = TimeManager::Time();
  const auto name = [&] { return folder / std::to_string(time).append(kind).append(Extension); };
  while (exists(name())) time++;
  return name();
}

Engine::Ptr<GameState> TryParse(const Path& file) {
  Engine::Ptr<GameState> game;
  Engine::Guarded("the player's other game", [&] { game = SavedGame::Parse(Engine::Files::Read(file)); });
  return game;
}

// The later one has all of the earlier's.
bool GoesOn(const GameState& later, const GameState& earlier) {
  return later.Account->Inbox->Server == earlier.Account->Inbox->Server &&
         EconomyQueries::LocationUnlockedCount(later) >= EconomyQueries::LocationUnlockedCount(earlier) &&
         later.Gems() >= earlier.Gems() && later.Totals->TimeSpentInGame >= earlier.Totals->TimeSpentInGame;
}

void KeepBrought(const Path& folder) {
  if (!exists(folder / Brought)) return;
  const Path kept = NewFile(folder, Visit);
  rename(folder / Brought, kept);
  // Whoever visits a server each evening goes on with his game there, and needs no copy of each.
  const Engine::Ptr<GameState> visit = TryParse(kept);
  for (const Path& file : KeptIn(folder)) {
    if (!visit || file == kept || file.stem().extension() != Visit) continue;
    const Engine::Ptr<GameState> earlier = TryParse(file);
    if (earlier && GoesOn(*visit, *earlier)) remove(file);
  }
}

}  // namespace

void OtherGame::Bring(const Path& folder, std::string_view text) {
  create_directories(folder / FolderName);
  // He has not chosen yet.
  KeepBrought(folder / FolderName);
  Engine::Files::Write(folder / FolderName / Brought, text);
}

std::vector<Path> OtherGame::All() {
  std::vector<Path> files = KeptIn(Folder());
  if (exists(Folder() / Brought)) files.push_back(Folder() / Brought);
  std::ranges::reverse(files);
  return files;
}

OtherGame::Found OtherGame::Read(const Path& file) {
  Found found;
  Engine::Guarded("the player's other game", [&] {
    const std::string text = Engine::Files::Read(file);
    found.Server = SavedGame::Parse(text)->Account->Inbox->Server;
    found.Game = MovedGame::Settle(text, gameState().Get(), TimeManager::TimeFractional());
  });
  return found;
}

bool OtherGame::GoOnWith(const Path& file) {
  const Engine::Ptr<GameState> other = Read(file).Game;
  GameStateSaveManager& saves = *GameStateSaveManager::Instance();
  const Path present = NewFile(Folder(), "");
  const bool isKept = other && Engine::Guarded("keeping the present game",
                                               [&] { Engine::Files::Write(present, saves.Save()); });
  std::error_code ignored;
  if (!isKept || !saves.LoadGameState(other, std::string(gameState()->Account->PlayerID()))) {
    remove(present, ignored);
    return false;
  }
  remove(file, ignored);
  // He has chosen an older one.
  GoOnAsBefore();
  return true;
}

void OtherGame::GoOnAsBefore() {
  Engine::Guarded("keeping the game that was brought", [] { KeepBrought(Folder()); });
}

void OtherGame::OnBootupCompleted() {
  if (exists(Folder() / Brought)) StartRoutine(Ask());
}

Engine::Routine<> OtherGame::Ask() {
  co_await Engine::Until([] { return BaseLinkAction::MayShowScreen(); });
  Presentation::Current().ShowScreen("PopupOtherGame");
}

}  // namespace Tovra
