/*
 * Loads the game scene while the boot screen stays in front, and completes when that scene is
 * active and the sprites are ready.
 */
#include "game/Boot/GameSceneLoader.h"

#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Layouts/Scenes.h"
#include "engine/Routines/Waits.h"
#include "game/Boot/StartTimeTracker.h"
#include "game/Core/SceneIndex.h"
#include "game/Setting/Language.h"

namespace Tovra {

Engine::Routine<> GameSceneLoader::Load() {
  SetMessage(Language::Lookup("preloader-game-scene", "Counting your Cash ..."));
  Engine::Scenes& scenes = Engine::Scenes::Current();
  scenes.LoadAsync("Game");
  while (scenes.IsLoading()) {
    // Gives the frame back, without which the loading could not go on.
    co_await Engine::EndOfFrame();
    TriggerProgress(scenes.Progress());
  }
  // The end of the loading alone is not enough, as later loaders look for things in the active
  // scene.
  co_await Engine::Until([&scenes] { return scenes.ActiveIndex() == GameSceneIndex; });
  StartTimeTracker::OnSceneLoaded();
  // The floor and its screens draw them from here on.
  co_await Engine::Until([] { return Engine::SpriteLibrary::Current().IsReady(); });
  TriggerComplete();
}

}  // namespace Tovra
