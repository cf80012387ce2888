#include "game/Managers/Friends/OtherGame.h"

#include <vector>

#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/DataFolder.h"
#include "engine/Storage/Files.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Inbox/BaseLinkAction.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/MovedGame.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

namespace fs = std::filesystem;

const Engine::ComponentRegistration<OtherGame> RegisteredOtherGame;

constexpr const char* FolderName = "OtherGames";
constexpr const char* Extension = ".json";
constexpr const char* Brought = "Brought.json";
constexpr std::size_t MostKept = 5;

fs::path Folder() { return Engine::DataFolder::Current().PathOf(FolderName); }

// The oldest first, as each is named after the time when it was kept.
std::vector<fs::path> Kept() {
  std::vector<fs::path> files = Engine::Files::List(Folder());
  // Whoever was killed while one was written has left a draft of it.
  std::erase_if(files, [](const fs::path& file) {
    return file.filename() == Brought || file.extension() != Extension;
  });
  return files;
}

void Keep(std::string_view text) {
  Engine::Files::Write(Folder() / (std::to_string(TimeManager::Time()) + Extension), text);
  const std::vector<fs::path> kept = Kept();
  for (std::size_t index = 0; index + MostKept < kept.size(); index++) fs::remove(kept[index]);
}

}  // namespace

void OtherGame::Bring(const fs::path& folder, std::string_view text) {
  fs::create_directories(folder / FolderName);
  Engine::Files::Write(folder / FolderName / Brought, text);
}

bool OtherGame::IsThere() { return fs::exists(Folder() / Brought) || !Kept().empty(); }

Engine::Ptr<GameState> OtherGame::Find() {
  Engine::Ptr<GameState> game;
  const std::vector<fs::path> kept = Kept();
  const fs::path file = fs::exists(Folder() / Brought) ? Folder() / Brought
                        : kept.empty()                 ? fs::path()
                                                       : kept.back();
  if (file.empty()) return game;
  Engine::Guarded("the player's other game", [&] {
    game = MovedGame::Settle(Engine::Files::Read(file), gameState().Get(), TimeManager::TimeFractional());
  });
  return game;
}

bool OtherGame::GoOnWith(const Engine::Ptr<GameState>& other) {
  GameStateSaveManager& saves = *GameStateSaveManager::Instance();
  const bool isKept = Engine::Guarded("keeping the present game", [&] { Keep(saves.Save()); });
  if (!isKept || !saves.LoadGameState(other, std::string(gameState()->Account->PlayerID()))) return false;
  std::error_code ignored;
  fs::remove(Folder() / Brought, ignored);
  return true;
}

void OtherGame::GoOnAsBefore() {
  const fs::path brought = Folder() / Brought;
  if (!fs::exists(brought)) return;
  Engine::Guarded("keeping the game that was brought", [&] {
    Keep(Engine::Files::Read(brought));
    fs::remove(brought);
  });
}

void OtherGame::OnBootupCompleted() {
  if (fs::exists(Folder() / Brought)) StartRoutine(Ask());
}

Engine::Routine<> OtherGame::Ask() {
  co_await Engine::Until([] { return BaseLinkAction::MayShowScreen(); });
  Presentation::Current().ShowScreen("PopupOtherGame");
}

}  // namespace Tovra
