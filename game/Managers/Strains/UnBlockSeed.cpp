/*
 * Raises one common strain by a level when a purchase comes to a player without seeds. The
 * decision rests on the flag that CheckIsSeedBlocked stored earlier, not on a fresh count, and the
 * flag stays set until the next check, so several products of one purchase can each raise a
 * strain.
 */
#include "game/Managers/Strains/UnBlockSeed.h"

#include <algorithm>

#include "game/Core/Events/EconomyEvents.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/StrainState.h"

namespace Tovra {

Engine::Ptr<StrainState> UnBlockSeed::FindNextStrainState() {
  Engine::Ptr<StrainState> lowest;
  for (const auto& strain : StrainStateQuery::UnlockedStrains()) {
    // On equal levels the earlier strain stays: of fitting strains at levels 3, 2 and 2, the
    // second is chosen.
    if (lowest && lowest->Level <= strain->Level) continue;
    if (strain->Rarity() == RarityLevels::Common && strain->CurrentSeedsAvailable() == 0 &&
        !strain->isMaxLevel())
      lowest = strain;
  }
  return lowest;
}

bool UnBlockSeed::CheckIfFeatureIsEnabled() {
  return GameStateManager::State() && GameSettingsManager::Defaults().ShouldUnBlockSeeds;
}

void UnBlockSeed::CheckIsSeedBlocked() { IsSeedBlocked = StrainStateQuery::TotalSeedsAvailable() < 1; }

void UnBlockSeed::OnPurchaseSuccess(std::string_view purchaseId) const {
  if (purchaseId.empty() || !IsSeedBlocked || !CheckIfFeatureIsEnabled()) return;
  // From here on an event is sent even if no strain fits, with is_success false.
  if (StrainStateQuery::UnlockedStrains().empty()) return;

  AnalyticsParameters report{
      {"source", std::string(purchaseId)}, {"strain_id", ""}, {"strain_level", ""}, {"is_success", false}};
  if (const Engine::Ptr<StrainState> strain = FindNextStrainState()) {
    strain->RaiseLevel();
    GameEvents::Trigger_StrainUpgraded(strain);
    report.Set("strain_id", strain->Key);
    // Read after RaiseLevel, so the report has the level as that call left it.
    report.Set("strain_level", std::int64_t{strain->Level});
    report.Set("is_success", true);
  }
  AnalyticsManager::Send("seed_blocked_upgrade", report);
}

}  // namespace Tovra
