/*
 * Holds the two callbacks of a boot step and hands its reports on to them, the completion at most
 * once.
 */
#include "game/Boot/BaseLoader.h"

#include "game/Managers/Device/DeviceStateManager.h"

namespace Tovra {

void BaseLoader::StartLoader(ProgressCallBackHandler onProgress, CompleteCallBackHandler onComplete) {
  _onProgressCallBack = std::move(onProgress);
  _onCompleteCallBack = std::move(onComplete);
  // Set before the loader's own code runs, since that may already clear it again.
  HasStarted = true;
  StartLoader();
}

void BaseLoader::TriggerProgress(float progress) {
  if (_onProgressCallBack) _onProgressCallBack(*this, progress);
}

void BaseLoader::TriggerComplete() {
  // The flag changes before the callback runs, so a call from inside it ends here, too.
  if (std::exchange(_isCompleted, true)) return;
  if (_onCompleteCallBack) _onCompleteCallBack(*this);
}

AnalyticsParameters BaseLoader::ConnectionParameters() {
  return {{"internet_rechability", DeviceStateManager::ReachabilityName()},
          {"is_internet_connected", DeviceStateManager::IsConnectedToInternet()}};
}

}  // namespace Tovra
