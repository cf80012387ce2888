#include "game/Managers/MegaRewards/TrofeoSettings.h"

#include "engine/Records/EnumNames.h"
#include "game/LocalConfig.h"
#include "game/Util/WebAddress.h"

namespace Tovra::TrofeoSettings {
namespace {

std::string Configured(const std::string& key) {
  return LocalConfig::Instance() ? LocalConfig::Instance()->GetString(key, "") : "";
}

}  // namespace

std::string BaseUrl() {
  std::string address = Configured("megaRewardsUrl");
  if (!IsWebAddress(address)) return "";
  return address.erase(address.find_last_not_of('/') + 1);
}

std::string PlacementId(EMegaRewardTriggerTypes type) {
  return Configured("megaRewardsPlacement" + std::string(Engine::EnumName(type)));
}

}  // namespace Tovra::TrofeoSettings
