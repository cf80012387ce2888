/*
 * Keeps the saved state of each country's chicken in step with the game: locked, then waiting on a
 * countdown, then holding an egg. UnlockGoldenChicken lays the first egg at once, ClaimReward
 * empties the nest and starts the countdown, and PassTime runs it down until LayEgg fills the nest
 * again. A reward above 0 is what marks an egg as ready, and while it lies there the countdown
 * rests. Listeners are told only after the state has changed.
 */
#include "game/Managers/Store/GoldenChickenManager.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/Money.h"
#include "game/Core/RateMarks.h"
#include "game/Core/SaveRequests.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GoldenChickenManager> RegisteredGoldenChickenManager;

bool IsOnSale(const GoldenChickenSetting& chicken) {
  return IAPManager::Instance() && !chicken.InAppId.empty() &&
         (chicken.TestGroupId.empty() || TestGroupManager::IsInGroup(chicken.TestGroupId));
}

// A country that earns nothing yet has its egg as soon as it does.
void LayEgg(const IGoldenChickenController& chicken, GoldenChickenState& state) {
  // With a worth of 0 nothing is announced and the nest stays empty, so PassTime tries again at
  // its next whole second.
  state.EggReward = chicken.WorthOfNextEgg();
  if (state.EggReward > 0)
    GameEvents::TriggerGoldenChickenRewardAvailable(Engine::MakePtr<IGoldenChickenController>(chicken));
}

}  // namespace

bool GoldenChickenManager::CanPurchaseGoldenChicken(std::string_view countryId) {
  const auto chicken = GetGoldenChickenController(countryId);
  return chicken && !chicken->IsUnlocked() && IsOnSale(chicken->Setting());
}

bool GoldenChickenManager::ShouldShowOfferHUDAlert() {
  return TutorialGates::HasCompletedTutorial() && TimerManager::Instance() &&
         TimerManager::Instance()->HasFinished(OfferTimerId, true);
}

void GoldenChickenManager::OfferSeen() {
  TimerManager::Instance()->SetTimeLeft(OfferTimerId,
                                        defaultSettings().GoldenChickenOfferInterstitialCooldown);
}

void GoldenChickenManager::UnlockGoldenChicken(std::string_view countryId) {
  auto& record = gameState()->Commerce->GoldenChickens.FindOrAdd(countryId);
  if (!record) record = Engine::MakePtr<GoldenChickenState>();
  const Engine::Ptr<GoldenChickenState> state = record;
  // A second unlocking ends here, so it brings neither another egg nor another round of events.
  if (std::exchange(state->IsUnlocked, true)) return;
  RateMarks::ProfitMultipliersChanged();
  const auto chicken = GetGoldenChickenController(countryId);
  if (!chicken) return;
  // She is paid for, whatever becomes of the news.
  Engine::Guarded("The arrival of a golden chicken", [&] {
    GameEvents::TriggerGoldenChickenUnlocked(Engine::MakePtr<IGoldenChickenController>(*chicken));
    LayEgg(*chicken, *state);
    GameEvents::TriggerGoldenChickenControllersRefresh();
  });
}

double GoldenChickenManager::ClaimReward(std::string_view countryId) {
  const auto chicken = GetGoldenChickenController(countryId);
  if (!chicken || !chicken->HasEgg()) return 0;
  GoldenChickenState& state = *FindRecord(gameState()->Commerce->GoldenChickens, countryId);
  // Taken out of the nest before it is paid, so that the same egg can't be paid twice.
  const double reward = std::exchange(state.EggReward, 0);
  state.CashGenerated = Money::Sum(state.CashGenerated, reward);
  state.FirstBonusAvailable = false;
  // Counts from the claim, not from the laying: an egg left lying delays the next one.
  state.EggCooldown = chicken->SecondsPerEgg();
  gameState()->FindOrCreateCountryState(countryId)->AddCash(reward);
  SaveRequests::SaveLocally();
  GameEvents::TriggerGoldenChickenRewardClaimed(Engine::MakePtr<IGoldenChickenController>(*chicken));
  GameEvents::TriggerGoldenChickenControllersRefresh();
  return reward;
}

void GoldenChickenManager::PassTime(double seconds) {
  // In whole ones, since the saved countdown would swallow a part of each frame.
  _seconds += std::max(seconds, 0.0);
  // With 0.4 saved up and a frame of 0.7 seconds, 1 second passes and 0.1 is kept for later.
  const double passed = std::floor(_seconds);
  if (passed < 1) return;
  _seconds -= passed;
  bool hasNews = false;
  for (const auto& setting : GameSettingsManager::Settings().GoldenChickenSettings) {
    const auto chicken = GetGoldenChickenController(setting->Key);
    // An egg not yet claimed blocks the next, so even a long absence brings one at most: 3600
    // seconds against a countdown of 500 end at 0, with a single egg.
    if (!chicken || !chicken->IsUnlocked() || chicken->EggReward() > 0) continue;
    GoldenChickenState& state = *FindRecord(gameState()->Commerce->GoldenChickens, setting->Key);
    // A new configuration may have made her quicker.
    state.EggCooldown =
        std::clamp(state.EggCooldown - static_cast<float>(passed), 0.0f, chicken->SecondsPerEgg());
    // Asked on every pass at 0, not just on the one that reached it, which lets a country that
    // earned nothing before get its egg later.
    if (state.EggCooldown <= 0) LayEgg(*chicken, state);
    hasNews |= state.EggReward > 0;
  }
  if (hasNews) GameEvents::TriggerGoldenChickenControllersRefresh();
}

}  // namespace Tovra
