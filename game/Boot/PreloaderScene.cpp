#include "game/Boot/PreloaderScene.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Layouts/Scenes.h"
#include "engine/Platform/Device.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Boot/GameSceneLoader.h"
#include "game/Boot/InitializeControllersPreloader.h"
#include "game/Boot/StandInLoader.h"
#include "game/Core/GameManagerController.h"
#include "game/Core/GameScene.h"
#include "game/Core/PendingServices.h"
#include "game/Core/SceneIndex.h"
#include "game/Managers/BuildInfoManager.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/UI/Components/UILabel.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PreloaderScene> Registered;

void ClearMarks() {
  PreloaderScene::TimeWhenBootStarted = 0;
  PreloaderScene::TimeWhenBootCompleted = 0;
}

}  // namespace

std::int64_t PreloaderScene::TimeSinceBootCompleted() {
  return TimeWhenBootCompleted < 1 ? 0 : TimeManager::TimeSince(TimeWhenBootCompleted);
}

void PreloaderScene::Restart() {
  if (Instance()) Instance()->Abandon();
  if (GameScene::Instance()) GameScene::Instance()->Object().Destroy();
  if (GameManagerController::InstanceTryFind()) GameManagerController::Instance()->Object().Destroy();
  ClearMarks();
  Engine::Scenes::Current().Load(BootSceneIndex);
}

float PreloaderScene::ProgressBarProgress() const {
  return std::max(ProgressBarMinFill, ProgressBar ? ProgressBar->FillAmount() : 0);
}

void PreloaderScene::SetProgressBarProgress(float progress) {
  if (ProgressBar) ProgressBar->SetFillAmount(std::max(ProgressBarMinFill, progress));
}

void PreloaderScene::StartLoader() {
  if (_completedLoaders >= _loaders.size()) return;
  _loaders[_completedLoaders]->StartLoader(std::bind_front(&PreloaderScene::LoaderProgressCallBack, this),
                                           std::bind_front(&PreloaderScene::LoaderCompleteCallBack, this));
}

void PreloaderScene::StartTrackingForTimeout() {
  TimeWhenBootStarted = TimeManager::Time();
  _watchingForTimeout = true;
}

void PreloaderScene::ShowError(std::string_view error, AnalyticsParameters parameters) {
  parameters.try_emplace("error", std::string(error));
  parameters["load_time_secs"] =
      Engine::FixedText(static_cast<double>(TimeManager::TimeSince(TimeWhenBootStarted)), 1);
  ErrorRoot->SetActive(true);
  PendingServices::Current().SendAnalyticsEvent("preloader_error", parameters);
}

void PreloaderScene::GotoUpdateURL() {
  Engine::Platform::Current().device().OpenWebAddress(GameSettingsManager::Defaults().RateGameAndroidUrl);
}

void PreloaderScene::Created() {
  Service<PreloaderScene>::Register(*this);
  ClearMarks();
}

void PreloaderScene::Enabled() {
  ErrorRoot->SetActive(false);
  SetProgressBarProgress(0);
  StartRoutine(RunLoaders());
}

void PreloaderScene::Started() {
  if (PlayerIDText) PlayerIDText->SetText("");
  VersionText->SetText("v " + std::string(BuildInfoManager::VersionString()));
}

void PreloaderScene::Step() {
  // A new player is given an id while the loaders run.
  if (PlayerIDText && PlayerIDText->Text().empty()) {
    PlayerIDText->SetText(Engine::Preferences::Current().GetString("PlayerId"));
  }
  if (!_loaders.empty()) ProgressText->SetText(StatusText());
  WatchForTimeout();
}

void PreloaderScene::Fields(Engine::FieldList& f) {
  f("PlayerIDText", PlayerIDText);
  f("VersionText", VersionText);
  f("ProgressText", ProgressText);
  f("ProgressBar", ProgressBar);
  f("ProgressBarMinFill", ProgressBarMinFill);
  f("ErrorRoot", ErrorRoot);
  f("RetryPressed", &PreloaderScene::RetryPressed);
  f("GotoUpdateURL", &PreloaderScene::GotoUpdateURL);
}

Engine::Routine<> PreloaderScene::RunLoaders() {
  co_await Engine::EndOfFrame();
  Engine::Platform::Current().SetTargetFrameRate(Engine::FramesPerSecond);
  AddLoader<StandInLoader>(StandInLoader::Role::TimeSync);
  AddLoader<StandInLoader>(StandInLoader::Role::GameConfig);
  AddLoader<StandInLoader>(StandInLoader::Role::PlayerData);
  AddLoader<StandInLoader>(StandInLoader::Role::RemoteAssets);
  AddLoader<GameSceneLoader>();
  AddLoader<StandInLoader>(StandInLoader::Role::MapAssets);
  AddLoader<InitializeControllersPreloader>();
  StartLoader();
}

void PreloaderScene::LoaderProgressCallBack(BaseLoader& loader, float progress) {
  if (!(_maxWeight > 0)) return;
  const float share = (_completedWeight + loader.Weight() * progress) / _maxWeight;
  if (!(share > _previousProgress)) return;
  _previousProgress = share;
  SetProgressBarProgress(share);
}

void PreloaderScene::LoaderCompleteCallBack(BaseLoader& loader) {
  // A loader's own code may still be running after a restart that it set off.
  if (!IsAlive()) return;
  _completedLoaders++;
  _completedWeight += loader.Weight();
  _completedLoaders < _loaders.size() ? StartLoader() : Finish();
}

void PreloaderScene::Finish() {
  PendingServices& services = PendingServices::Current();
  _watchingForTimeout = false;
  TimeWhenBootCompleted = TimeManager::Time();
  // Neither may leave the player in front of a full bar for ever.
  Engine::Guarded("the time step held back during the boot", [&] { services.HandOverPendingSync(); });
  Engine::Guarded("the save after the boot", [&] { services.SaveAfterBoot(); });
  Object().Destroy();
}

void PreloaderScene::Abandon() {
  // Only the picture stays, until the new scene replaces it: otherwise one frame would be black.
  Object().SetSurvivesScenes(false);
  for (const Engine::Ref<BaseLoader>& loader : _loaders) {
    if (loader) loader->Destroy();
  }
  Destroy();
}

std::string_view PreloaderScene::StatusText() const {
  for (const Engine::Ref<BaseLoader>& loader : _loaders) {
    if (loader->IsCompleted() || !loader->HasStarted) continue;
    if (const std::string_view message = loader->Message(); !message.empty()) return message;
  }
  return {};
}

void PreloaderScene::WatchForTimeout() {
  if (!_watchingForTimeout) return;
  const double limit = GameSettingsManager::Defaults().MaxWaitPreloaderSecs;
  if (limit > 0 && static_cast<double>(TimeManager::TimeSince(TimeWhenBootStarted)) > limit) {
    _watchingForTimeout = false;
    ShowError("error, preloader timeout", {{"preloader_timeout_secs", limit}});
  }
}

}  // namespace Tovra
