/*
 * Tells whether a country's golden chicken is at work and by how much it multiplies the profit.
 * The saved flag is not enough: the feature must be available and the country must have an offer,
 * or the multiplier stays 1.
 */
#include "game/Managers/GoldenChickenManager.h"

#include "engine/Scene/Registration.h"
#include "game/Economy/RateMarks.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/TestGroupManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Store/GoldenChickenState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GoldenChickenManager> RegisteredGoldenChickenManager;

}  // namespace

bool GoldenChickenManager::IsAvailable() {
  return defaultSettings().GoldenChickenEnabled || TestGroupManager::IsInGroup("golden_chicken");
}

bool GoldenChickenManager::IsGoldenChickenUnlocked(std::string_view countryId) {
  if (!gameState() || gameState()->GoldenChickens.empty()) return false;
  const auto& chicken = FindRecord(gameState()->GoldenChickens, countryId);
  return chicken && chicken->IsUnlocked && IsAvailable() &&
         GameSettingsManager::FindGoldenChickenOffer(countryId);
}

void GoldenChickenManager::UnlockGoldenChicken(std::string_view countryId) {
  auto& chicken = gameState()->GoldenChickens.FindOrAdd(countryId);
  // A new record starts out empty and is filled here; an existing one is kept, so unlocking twice
  // does no harm.
  if (!chicken) chicken = Engine::MakePtr<GoldenChickenState>();
  chicken->IsUnlocked = true;
  RateMarks::ProfitMultipliersChanged();
}

float GoldenChickenManager::GetGoldenChickenProfitBoostMultiplier(std::string_view countryId) {
  // This must come first: it has made sure of the offer that the next line dereferences.
  if (!IsGoldenChickenUnlocked(countryId)) return 1;
  return GameSettingsManager::FindGoldenChickenOffer(countryId)->ProfitBoostMultiplier;
}

}  // namespace Tovra
