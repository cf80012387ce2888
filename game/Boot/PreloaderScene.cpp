/*
 * Runs the boot's loaders one after another behind the progress bar and ends in Finish or an error
 * panel. RunLoaders fills the list and starts the first. Each completion adds its weight and
 * starts the next from inside the callback, and the last one leads to Finish, which syncs the
 * managers, saves and removes the screen. Meanwhile Step shows the status text and watches the
 * time. Restart can come in the midst of this, even from a loader's own code, so the callbacks
 * have to reckon with a scene that has been given up.
 */
#include "game/Boot/PreloaderScene.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Scenes.h"
#include "engine/Platform/Device.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Boot/GameConfigPreloader.h"
#include "game/Boot/GameSceneLoader.h"
#include "game/Boot/InitializeControllersPreloader.h"
#include "game/Boot/InstantMapAssetsPreloader.h"
#include "game/Boot/RemoteAssetPreloader.h"
#include "game/Boot/RemotePlayerDataPreloader.h"
#include "game/Boot/ServerTimeSyncLoader.h"
#include "game/Boot/WaysOn.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/SceneIndex.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/GameManagerController.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/MegaRewards/MegaRewardManager.h"
#include "game/Managers/Places/IdleIncomeManager.h"
#include "game/Managers/SideGigs/SideGigManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ServerSettings.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/PlayerIdKey.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PreloaderScene> RegisteredPreloaderScene;

// All absences up to now are one to the player. Until the step is taken, later ones are added to it.
void SyncManagers() {
  if (!GameStateManager::Instance()) return;
  // Taken out once and handed to each manager that is there, so they all reckon with the same
  // absence and a second call finds nothing to add.
  const std::optional<Timestep> timeAway = GameStateManager::Instance()->ConsumePendingSync();
  if (timeAway && IdleIncomeManager::Instance()) IdleIncomeManager::Instance()->ApplyBootTimeSync(*timeAway);
  if (timeAway && MegaRewardManager::Instance()) MegaRewardManager::Instance()->PassTime(timeAway->Seconds);
  if (timeAway && SideGigManager::Instance()) SideGigManager::Instance()->ApplyBootTimeSync(*timeAway);
}

void SaveAfterBoot() {
  const auto& state = GameStateManager::State();
  const auto saves = GameStateSaveManager::Instance();
  if (saves && state && !state->IsNewInstall) saves->SaveRespectively(true, true);
}

// None for 0. Whoever runs a server for others must not keep them waiting for ever.
double TimeLimit() {
  // Where others are met, 0 and 90 both become 60, while 30 stays. Without others the setting is
  // kept as it is, so 0 still means no limit.
  constexpr double MostSecondsOfGuests = 60;
  const double limit = GameSettingsManager::Defaults().MaxWaitPreloaderSecs;
  const bool isWithin = limit > 0 && limit < MostSecondsOfGuests;
  return isWithin || !ServerSettings::MeetsOthers() ? limit : MostSecondsOfGuests;
}

std::string WhatIsInTheWay() {
  // A failure of the game's own server is told before the connection is blamed, as checking that
  // would not help the player.
  const std::string failure = ServerSettings::OwnServersFailure();
  if (failure.empty())
    return std::string(Language::Lookup("preloader-error-connection",
                                        "We can't open for business.\nCheck your connection and try again."));
  return Strings::Format(
      Language::Lookup("preloader-error-server",
                       "We can't open for business.\nThe game's own server does not start here: {0}"),
      {failure});
}

}  // namespace

// Stays 0 until Finish has set the mark, and again after a restart has cleared it.
std::int64_t PreloaderScene::TimeSinceBootCompleted() {
  return TimeWhenBootCompleted < 1 ? 0 : TimeManager::TimeSince(TimeWhenBootCompleted);
}

// Each part may be absent: the game scene does not stand early in the boot, and the preloader is
// gone after it. The marks are cleared at once, so that nobody takes the former boot for a
// completed one until the new scene is made.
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
  // The number of completed loaders is also the index of the one to run, so it has to be raised
  // before the next start.
  if (_completedLoaders >= _loaders.size()) return;
  _loaders[_completedLoaders]->StartLoader(std::bind_front(&PreloaderScene::LoaderProgressCallBack, this),
                                           std::bind_front(&PreloaderScene::LoaderCompleteCallBack, this));
}

void PreloaderScene::StartTrackingForTimeout() {
  TimeWhenBootStarted = TimeManager::Time();
  // Counts from zero again, so the time spent before this call is not held against the loaders
  // that follow.
  _seconds = 0;
  _watchingForTimeout = true;
}

void PreloaderScene::ShowError(std::string_view error, AnalyticsParameters parameters) {
  ShowPanel(WhatIsInTheWay(), error, std::move(parameters));
  Ways->OfferHome();
}

// Unlike ShowError it offers another game rather than the way home, since neither the network nor
// a server is at fault.
void PreloaderScene::ShowUnreadableSave() {
  ShowPanel(Language::Lookup("preloader-error-save",
                             "Your saved game could not be read.\nIt has been kept on this device."),
            "game state, failed to load", {});
  Ways->OfferAnotherGame();
}

void PreloaderScene::RetryPressed() {
  ServerSettings::TryOwnServerAgain();
  Restart();
}

void PreloaderScene::GotoUpdateURL() {
  const auto document = GameConfigData::ConfigDataFromBuild();
  Engine::Platform::Current().device().OpenWebAddress(document->Settings.Defaults->RateGameAndroidUrl);
}

void PreloaderScene::Created() {
  Service<PreloaderScene>::Register(*this);
  ClearMarks();
}

void PreloaderScene::Enabled() {
  // Hidden before the loaders start, as one of them may show it again.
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
    // Read in each frame only while the label is empty. Once an id stands there, the preferences
    // are left alone.
    PlayerIDText->SetText(Engine::Preferences::Current().GetString(PlayerIdKey));
  }
  // The list is empty until the first frame has ended. Until then the label keeps the text it has.
  if (!_loaders.empty()) ProgressText->SetText(StatusText());
  WatchForTimeout();
}

void PreloaderScene::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  // The two fields that may be absent are tested wherever they are used. The others are used
  // without a test, so a layout has to fill them.
  f("PlayerIDText", PlayerIDText, MayBeAbsent);
  f("VersionText", VersionText);
  f("ProgressText", ProgressText);
  f("ProgressBar", ProgressBar, MayBeAbsent);
  f("ProgressBarMinFill", ProgressBarMinFill);
  f("ErrorRoot", ErrorRoot);
  f("ErrorTitle", ErrorTitle);
  f("ErrorText", ErrorText);
  f("RetryText", RetryText);
  f("WaysOn", Ways);
  f("RetryPressed", &PreloaderScene::RetryPressed);
  f("GotoUpdateURL", &PreloaderScene::GotoUpdateURL);
}

Engine::Routine<> PreloaderScene::RunLoaders() {
  co_await Engine::EndOfFrame();
  Engine::Platform::Current().SetTargetFrameRate(Engine::FramesPerSecond);
  // The list runs in this order. The game scene has to come before the controllers, whose loader
  // waits for it to be active. All are added before the first starts, because a completion that
  // finds no next loader ends the boot.
  AddLoader<ServerTimeSyncLoader>();
  AddLoader<GameConfigPreloader>();
  AddLoader<RemotePlayerDataPreloader>();
  AddLoader<RemoteAssetPreloader>();
  AddLoader<GameSceneLoader>();
  AddLoader<InstantMapAssetsPreloader>();
  AddLoader<InitializeControllersPreloader>();
  StartLoader();
}

void PreloaderScene::LoaderProgressCallBack(BaseLoader& loader, float progress) {
  // Written as a negation, so that a weight that is not a number is turned away like 0.
  if (!(_maxWeight > 0)) return;
  // With 0.25 of 1 completed, a loader of weight 0.25 that is half done gives 0.375. A share that
  // is not above the last one is dropped below, so the bar never moves back.
  const float share = (_completedWeight + loader.Weight() * progress) / _maxWeight;
  if (!(share > _previousProgress)) return;
  _previousProgress = share;
  SetProgressBarProgress(share);
}

void PreloaderScene::LoaderCompleteCallBack(BaseLoader& loader) {
  // A loader's own code may still be running after a restart that it set off.
  if (!IsAlive()) return;
  // Both sums change before the next start, as that loader may report or even complete inside the
  // call.
  _completedLoaders++;
  _completedWeight += loader.Weight();
  _completedLoaders < _loaders.size() ? StartLoader() : Finish();
}

void PreloaderScene::Finish() {
  _watchingForTimeout = false;
  TimeWhenBootCompleted = TimeManager::Time();
  // Comes before the save, so that the saved game already holds what the absence brought.
  SyncManagers();
  // Its failure must not leave the player in front of a full bar for ever.
  Engine::Guarded("the save after the boot", SaveAfterBoot);
  Object().Destroy();
}

void PreloaderScene::Abandon() {
  // Only the picture stays, until the new scene replaces it: otherwise one frame would be black.
  Object().SetSurvivesScenes(false);
  // Goes through all of them, since those not yet started would otherwise be left on the object
  // that stays. Some may be gone already.
  for (const Engine::Ref<BaseLoader>& loader : _loaders) {
    if (loader) loader->Destroy();
  }
  // Removes this component alone, while Finish destroys the whole object and the picture with it.
  Destroy();
}

void PreloaderScene::ShowPanel(std::string_view text, std::string_view error,
                               AnalyticsParameters parameters) {
  ErrorTitle->SetText(Language::Lookup("preloader-error-title", "Closed for now"));
  ErrorText->SetText(text);
  RetryText->SetText(Language::Lookup("preloader-error-retry", "Retry"));
  ErrorRoot->SetActive(true);
  parameters.Add({{"error", error}});
  parameters.Set("load_time_secs", LoadTimeText());
  AnalyticsManager::Send("preloader_error", parameters);
}

void PreloaderScene::ClearMarks() {
  TimeWhenBootStarted = TimeWhenBootCompleted = 0;
  _seconds = 0;
}

// Takes the first loader that has started, is not complete and has something to say. While the
// current one waits with HasStarted cleared, there is none, and the label goes empty.
std::string_view PreloaderScene::StatusText() const {
  for (const Engine::Ref<BaseLoader>& loader : _loaders) {
    if (loader->IsCompleted() || !loader->HasStarted) continue;
    if (const std::string_view message = loader->Message(); !message.empty()) return message;
  }
  return {};
}

void PreloaderScene::WatchForTimeout() {
  _seconds += Engine::Clock::Current().FrameSeconds();
  // Covers the time before the first loader completes, when tracking may not have been started.
  // Here the open panel keeps the error from being shown again in each frame. For the tracked
  // time, the flag cleared below does that.
  const bool isWaitingForTheClock = _completedLoaders == 0 && !ErrorRoot->IsActive();
  const double limit = TimeLimit();
  // A limit of 0 switches the watch off in both cases.
  if ((_watchingForTimeout || isWaitingForTheClock) && limit > 0 && _seconds > limit) {
    _watchingForTimeout = false;
    ShowError("error, preloader timeout", {{"preloader_timeout_secs", limit}});
  }
}

}  // namespace Tovra
