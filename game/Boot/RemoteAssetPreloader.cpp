/*
 * Sets the art quality, waits for what the boot needs, then has the skin manager load the skin of
 * the player's location. The routine and the manager's callback share one report, which the
 * routine reads in every frame to keep the message up to date. Success completes the loader, while
 * an error goes to the boot screen's panel and leaves it incomplete.
 */
#include "game/Boot/RemoteAssetPreloader.h"

#include "engine/Core/NumberText.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Routines/Waits.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Device/QualityChoice.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Online/ServerPresence.h"
#include "game/Online/ServerSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/GameState.h"

namespace Tovra {

Engine::Routine<> RemoteAssetPreloader::Load() {
  Engine::SpriteLibrary::Current().SetQuality(QualityChoice::Current());
  // The pictures of crates that open and of other countries' towns wait until they are asked for.
  Engine::SpriteLibrary::Current().LoadAhead(
      {"Crate-", "Friends", "Large-", "Pinata", "Places-", "Profile", "Spot-"});
  HasStarted = false;
  // A config download under way holds this up too, unless the server it comes from counts as gone.
  co_await Engine::Until([] {
    return GameSettingsManager::Instance() && gameState() && LocationSkinManager::Instance() &&
           (!GameConfigLoadManager::IsDownloadingConfig() ||
            ServerPresence::IsGoneFrom(ServerSettings::ConfigUrl()));
  });
  HasStarted = true;
  if (!RequireConnection("assets, no internet")) co_return;
  co_await Engine::NextFrame();
  // The last tenth is kept for the skin, whose own progress shows only in the message.
  TriggerProgress(0.9f);
  const std::string label = Language::Lookup("preloader-remote-assets", "Loading Assets");
  SetMessage(label);

  const std::string locationId = gameState()->CurrentLocationId;
  const auto report = std::make_shared<AddressableLoadProgressReport>();
  LocationSkinManager::Instance()->LoadForNextLocation(locationId,
                                                       [report](const auto& latest) { *report = latest; });
  // The callback holds a share of the report, so a late call still has somewhere to write. With
  // the default label, a progress of 0.42 reads "Loading Assets (42%)".
  while (report->StillLoading()) {
    SetMessage(label + " (" + Engine::FixedText(report->Progress * 100, 0) + "%)");
    co_await Engine::NextFrame();
  }

  if (report->HasError) {
    PreloaderScene::Instance()->ShowError("assets, failed to download skin",
                                          {{"failed_location_skin", locationId}});
  } else {
    TriggerProgress(1);
    TriggerComplete();
  }
  // Failed downloads are reported as well, told apart by load_success.
  if (report->DownloadSizeBytes == 0) co_return;
  AnalyticsManager::Send("preloader_report", {{"download_size_bytes", report->DownloadSizeBytes},
                                              {"target_location_id", locationId},
                                              {"connection_type", DeviceStateManager::ReachabilityName()},
                                              {"time_to_load_secs", PreloaderScene::LoadTimeText()},
                                              {"load_success", report->LoadSuccess()}});
}

}  // namespace Tovra
