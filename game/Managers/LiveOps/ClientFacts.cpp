/*
 * Collects what identifies the game, the device and the player into one record, and lists its
 * fields for the engine's record code. Records that extend it start from both functions and add
 * their own part.
 */
#include "game/Managers/LiveOps/ClientFacts.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Records/FieldList.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/BuildInfoManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {

ClientFacts ClientFacts::OfPlayer() {
  return {.BundleId = std::string(BuildInfoManager::BundleId()),
          .AppVersion = std::string(BuildInfoManager::VersionString()),
          .DeviceModel = Engine::Platform::Current().device().Facts().Model,
          .PlayerId = BaseNonComponent::gameState()->Account->PlayerID()};
}

void ClientFacts::Fields(Engine::FieldList& f) {
  // The quoted names are what the record is written with, so they must stay even if a member is
  // renamed.
  f("BundleId", BundleId);
  f("AppVersion", AppVersion);
  f("DeviceModel", DeviceModel);
  f("PlayerId", PlayerId);
}

}  // namespace Tovra
