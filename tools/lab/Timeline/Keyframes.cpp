/*
 * Saves the scripted game as text when it first reaches certain moments, and later turns each save
 * into a picture. Watch collects the frames while the scripted game runs. Draw then boots a fresh
 * game for each, loads the save, lets it settle and captures the screen.
 */
#include "tools/lab/Timeline/Keyframes.h"

#include <chrono>

#include "bench/samples/PlayedGame.h"
#include "engine/Graphics/Picture.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/TutorialGates.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/SavedGame.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

struct KeyMoment {
  const char* Name;
  int Day;
  double MinutesPlayed;
};

constexpr KeyMoment KeyMoments[] = {{"minute-2", 1, 2},   {"minute-7", 1, 7}, {"minute-14", 1, 14},
                                    {"minute-30", 1, 30}, {"day-2", 2, 21},   {"day-4", 4, 0}};

// Both figures are lower bounds, so a moment that falls between two calls of Watch is caught by
// the next one.
bool HasCome(const KeyMoment& moment, const Moment& now) {
  return now.Day() >= moment.Day && now.SecondsPlayed >= 60 * moment.MinutesPlayed;
}

}  // namespace

void Keyframes::Watch(const Moment& now) {
  for (const KeyMoment& moment : KeyMoments) {
    const auto isIt = [&](const Frame& frame) { return frame.Name == moment.Name; };
    // The name keeps a moment from being saved twice. Writing the state out as text keeps later
    // play from changing the frame.
    if (HasCome(moment, now) && std::ranges::none_of(_frames, isIt))
      _frames.push_back({moment.Name, Engine::Json::Write(State())});
  }
}

void Keyframes::Draw(const std::string& folder) const {
  // Until no offer may follow the last gift any more.
  constexpr double SecondsToSettle = 200;
  std::filesystem::create_directories(folder);
  for (const Frame& frame : _frames) {
    const TutorialGates::FirstLesson lesson;
    ::Bench::PlayedGame played;
    const auto state = SavedGame::Parse(frame.Save);
    // The clock is set to the save's own time before loading, so that the game does not start at
    // some unrelated date.
    played.platform.SetUtcNow(Engine::UtcTime(std::chrono::round<Engine::UtcTime::duration>(
        std::chrono::duration<double>(state->Account->TrackedTs))));
    GameStateSaveManager::Instance()->LoadGameState(state, "");
    played.game.RunFor(1);
    played.RunUntil([] { return !PreloaderScene::Instance(); });
    played.game.RunFor(SecondsToSettle);
    Screens::HideAll();
    // Gives the game another second to run after the screens are hidden, before the picture is
    // taken.
    played.game.RunFor(1);
    Engine::Files::Write(Engine::Files::Inside(folder, frame.Name + ".png"), played.game.Capture().ToPng());
  }
}

}  // namespace Tools::Lab
