#include "engine/Scene/Registration.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/TimeManager.h"
#include "game/UI/Popup/Store/StoreSectionController.h"

namespace Tovra {
namespace {

// The entrance, where the free crate waits.
class StoreHomeSection final : public StoreSectionController {
  void OnBeforeShow() override {
    KeepFresh([this] { SetPip(ChestUtils::CountReadyHere() > 0); }, {TimeManager::Time});
  }
};

const Engine::ComponentRegistration<StoreHomeSection> RegisteredStoreHomeSection;

}  // namespace
}  // namespace Tovra
