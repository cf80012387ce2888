/*
 * Turns the dispensary's stock into a fill for the active bins. AssignActiveBins chooses between
 * the room's own bins and those a skin brings, and Step spreads the stock over them by BinId
 * whenever the balance changes. Their product pictures are set apart from this, on assignment and
 * after an expansion.
 */
#include "game/Gameplay/Dispensary/DispensaryBinController.h"

#include <algorithm>
#include <utility>

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/GameEvents.h"
#include "game/Gameplay/Dispensary/DispensaryBinComponent.h"
#include "game/Gameplay/Rooms/ConcentrateIcons.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Lookups/ConcentrateLookups.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<DispensaryBinController> RegisteredDispensaryBinController;

// The stock at which Fill reaches 1. With 10 sold a sale, an indicator maximum of 20 and 4 bins it
// is 10 * 20 / 4 = 50. Without bins it is 0, which Step shows as empty instead of dividing by it.
double DispensaryBinController::MaxFill() const {
  if (_activeBins.empty()) return 0;
  return locationState()->Dispensary->TovraSoldPerSale() * defaultSettings().RoomFillIndicatorMax /
         static_cast<double>(_activeBins.size());
}

void DispensaryBinController::AssignActiveBins() {
  const Ref<CustomBottleContainer> custom = FindBelow<CustomBottleContainer>(Object(), Among::All);
  for (const Ref<SceneObject>& root : _defaultBinRoots) root->SetActive(!custom);
  _activeBins = FindAllBelow<DispensaryBinComponent>(custom ? custom->Object() : Object(), Among::All);
  if (custom) {
    for (const Ref<DispensaryBinComponent>& bin : _activeBins) bin->SortJars();
  }
  RefreshProducts();
  // No stock of 0 or more equals -1, so the next Step fills the new bins even if the balance has
  // not moved.
  _balanceLastRefresh = -1;
}

void DispensaryBinController::Started() {
  GameEvents::OnGrowRoomExpanded.Subscribe(
      *this, [this] { Routines::After(*this, 1, [this] { RefreshProducts(); }); });
  AssignActiveBins();
}

void DispensaryBinController::Step() {
  if (!gameState()) return;
  const double balance = locationState()->Dispensary->Balance;
  if (std::exchange(_balanceLastRefresh, balance) == balance) return;
  const double most = MaxFill();
  _fill = balance > 0.1 && most > 0 ? static_cast<float>(std::min(1.0, balance / most)) : 0;
  const float binsFilled = _fill * static_cast<float>(_activeBins.size());
  // A fill of 0.6 over 4 bins makes 2.4: bins 1 and 2 get 2.4 and 1.4 and are full, bin 3 gets
  // 0.4, and bin 4 gets -0.6 and stays empty.
  for (const Ref<DispensaryBinComponent>& bin : _activeBins)
    bin->ShowShare(binsFilled - static_cast<float>(bin->BinId - 1));
}

void DispensaryBinController::Fields(FieldList& f) { f("DefaultBinRoots", _defaultBinRoots); }

void DispensaryBinController::RefreshProducts() {
  const bool sellsConcentrates = EventManager::CurrentKind().MakesConcentrates;
  for (const Ref<DispensaryBinComponent>& bin : _activeBins) {
    bin->SetProduct(sellsConcentrates
                        ? ConcentrateIcons::Bottled(ConcentrateLookups::GetDispensaryBinSpriteId(bin->BinId))
                        : nullptr);
  }
}

}  // namespace Tovra
