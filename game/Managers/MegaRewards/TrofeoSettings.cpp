/*
 * Reads the partner's address through the consent module and the placement names from the local
 * config, with empty text for whatever is missing.
 */
#include "game/Managers/MegaRewards/TrofeoSettings.h"

#include "engine/Records/EnumNames.h"
#include "game/Ads/Consent/Consent.h"
#include "game/LocalConfig.h"
#include "game/Util/WebAddress.h"

namespace Tovra::TrofeoSettings {

std::string BaseUrl() {
  std::string address = Consent::AddressOf(Consent::Recipient::MegaRewards);
  if (!IsWebAddress(address)) return "";
  // The provider appends a path that begins with a slash, so all trailing ones are cut here.
  return address.erase(address.find_last_not_of('/') + 1);
}

std::string PlacementId(EMegaRewardTriggerTypes type) {
  const std::string key = "megaRewardsPlacement" + std::string(Engine::EnumName(type));
  return LocalConfig::Instance() ? LocalConfig::Instance()->GetString(key, "") : "";
}

}  // namespace Tovra::TrofeoSettings
