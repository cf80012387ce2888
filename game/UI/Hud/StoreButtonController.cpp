/*
 * Keeps the store button's badge in step with ready crates and the daily gift, and lets a second
 * component open the store at a given section. Refresh works out when the next crate is due, and
 * the watch set up in Started compares the clock with that time to call Refresh again. Other
 * refreshes come from the daily deals, the location, the shop closing and popup changes.
 */
#include "game/UI/Hud/StoreButtonController.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Popup/StoreHere.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<StoreButtonController, ButtonShowStore> RegisteredStoreButtonController;

}  // namespace

void StoreButtonController::Started() {
  DooberButton::Started();
  KeepFresh([this] { Refresh(); },
            {[this] { return TimeManager::Time() >= _nextCrateTime; }, DailyDealManager::Revision,
             GameEvents::OnLocationChanged, GameEvents::OnShopClosed, GameEvents::OnPopupStateChanged});
}

void StoreButtonController::Fields(Engine::FieldList& f) {
  DooberButton::Fields(f);
  f("BadgeRoot", BadgeRoot);
  f("BadgeLabel", BadgeLabel);
}

bool StoreButtonController::MayShow() const {
  return !Screens::IsAnyVisible() && !ReplantingModeManager::IsReplanting();
}

void StoreButtonController::Refresh() {
  const double wait = ChestUtils::SecondsToNextCrate();
  // A wait of 90 at time 1000 gives 1090. With nothing to wait for, the largest value keeps the
  // clock condition false, and another watch has to bring the next refresh.
  _nextCrateTime = wait > 0 ? TimeManager::Time() + static_cast<std::int64_t>(wait) : INT64_MAX;
  // The gift counts as one more item: two ready crates and a gift show 3.
  const int count = ChestUtils::CountReadyHere() + (DailyDealManager::HasGift() ? 1 : 0);
  BadgeRoot->SetActive(count > 0);
  BadgeLabel->SetText(std::to_string(count));
}

void ButtonShowStore::OnClick() {
  // Until the first crate has been opened the store opens at the crates, whatever Section says.
  Screens::Show(StoreHere(),
                {.Key = gameState()->Totals->TotalCratesOpened < 1 ? "Crates" : Section, .Source = "hud"});
}

void ButtonShowStore::Fields(Engine::FieldList& f) {
  f("section", Section);
  f("OnClick", &ButtonShowStore::OnClick);
}

}  // namespace Tovra
