/*
 * Plays the part of a boot step without loading anything: the role picks a weight and a label, and
 * the progress fills over 15 frames. After completing, the time sync role starts the boot's time
 * limit and the game config role raises its event.
 */
#include "game/Boot/StandInLoader.h"

#include "engine/Routines/Waits.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Managers/DeviceStateManager.h"
#include "game/Setting/Language.h"

namespace Tovra {
namespace {

constexpr int FrameCount = 15;

struct Look {
  float Weight;
  std::string_view LabelKey;
  std::string_view DefaultText;
};

const Look& LookOf(StandInLoader::Role role) {
  // In the order of the roles.
  static constexpr Look Looks[] = {
      {0.125f, "preloader-time-sync", "Opening for business"},
      {0.125f, "preloader-game-config", "Counting your Cash"},
      {0.25f, "preloader-player-data", "Loading Player Data..."},
      {0.75f, "preloader-remote-assets", "Loading Assets"},
      {0.15f, "preloader-load-map", "Loading Map"},
  };
  // The role is the index, unchecked, so a new role needs a row at its own position.
  return Looks[static_cast<int>(role)];
}

}  // namespace

float StandInLoader::Weight() const { return LookOf(_role).Weight; }

void StandInLoader::StartLoader() {
  _message = Language::Lookup(LookOf(_role).LabelKey, LookOf(_role).DefaultText);
  // Load is not started then, so the loader stays incomplete.
  if (_role == Role::GameConfig && !DeviceStateManager::IsConnectedToInternet()) {
    return PreloaderScene::Instance()->ShowError("config, no internet", ConnectionParameters());
  }
  StartRoutine(Load());
}

Engine::Routine<> StandInLoader::Load() {
  for (int frame = 1; frame <= FrameCount; frame++) {
    co_await Engine::NextFrame();
    // Counting from 1 makes frame 3 give 0.2 and frame 15 exactly 1.
    TriggerProgress(static_cast<float>(frame) / FrameCount);
  }
  TriggerComplete();
  if (_role == Role::TimeSync) PreloaderScene::Instance()->StartTrackingForTimeout();
  if (_role == Role::GameConfig) GameEvents::Trigger_PreloaderConfigComplete();
}

}  // namespace Tovra
