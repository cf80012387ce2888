#include "game/UI/Popup/Announcements/RemotePopupManager.h"

#include <string>
#include <utility>

#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/UI/Components/Pictures/PictureEffects.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RemotePopupManager> RegisteredRemotePopupManager;

}  // namespace

void RemotePopupManager::DownloadRemotePopups(AddressableLoadProgressReport::Callback report) {
  const auto hear = [this, report = std::move(report)](const AddressableLoadProgressReport& progress) {
    if (progress.LoadSuccess()) ReinitializeTextLabels(*_slot.Skin());
    if (progress.HasError) {
      AnalyticsManager::Send("remote_popup_error",
                             {{"download_size_bytes", progress.DownloadSizeBytes},
                              {"connection_type", DeviceStateManager::ReachabilityName()}});
    }
    if (report) report(progress);
  };
  StartRoutine(_slot.Load({std::string(Address)}, *_store, hear));
}

std::vector<Engine::Ref<Engine::SceneObject>> RemotePopupManager::RemotePopups() const {
  std::vector<Engine::Ref<Engine::SceneObject>> popups;
  if (const auto popup = _slot.Skin()) popups.push_back(popup);
  return popups;
}

void RemotePopupManager::ReinitializeTextLabels(Engine::SceneObject& popup) {
  FontMaterialReinitializer::Reinitialize(popup);
}

void RemotePopupManager::Created() {
  _store = Object().AddChild("Popups");
  _store->SetActive(false);
}

}  // namespace Tovra
