/*
 * Takes a snapshot of the player for the segmentation query: the shared client facts, play time,
 * install time, test groups and purchases. OfPlayer fills it from the saved game, which must
 * exist, and Fields lists it for writing. Later changes in the game do not reach a record already
 * made.
 */
#include "game/Managers/LiveOps/LiveOpsClientInputData.h"

#include "engine/Records/FieldList.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/PurchaseState.h"

namespace Tovra {

LiveOpsClientInputData LiveOpsClientInputData::OfPlayer() {
  const GameState& game = *BaseNonComponent::gameState();
  // The braces fill the base part; the members below keep their defaults until they are set.
  LiveOpsClientInputData data{ClientFacts::OfPlayer()};
  data.Platform = BuildInfoManager::Platform();
  data.GameplayTimeSinceInstall = static_cast<std::int64_t>(game.Totals->TimeSpentInGame);
  data.InstallTimestamp = game.Account->InstallTimestamp;
  data.AssignedTestGroups = TestGroupQueries::GetAllAssignedTestGroups();
  data.ClientTimestamp = TimeManager::Time();
  for (const auto& purchase : game.Commerce->Purchases) {
    // The saved list can hold empty entries, which are left out.
    if (purchase)
      data.PurchaseTiming.push_back({purchase->Timestamp, purchase->ProductId, purchase->PriceUSD});
  }
  return data;
}

void LiveOpsClientInputData::Fields(Engine::FieldList& f) {
  // This function hides the one of the base, so without this call the four shared facts would be
  // missing from the query.
  ClientFacts::Fields(f);
  f("Platform", Platform);
  f("GameplayTimeSinceInstall", GameplayTimeSinceInstall);
  f("InstallTimestamp", InstallTimestamp);
  f("AssignedTestGroups", AssignedTestGroups);
  f("ClientTimestamp", ClientTimestamp);
  f("PurchaseTiming", PurchaseTiming);
}

}  // namespace Tovra
