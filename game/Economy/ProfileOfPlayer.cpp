#include "game/Core/PlayedGame.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/ProfileState.h"
#include "game/State/Player/ProfileSummaries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

void Count(RaritySummary& summary, RarityLevels rarity) {
  if (rarity == RarityLevels::Common) summary.CommonsUnlockedCount++;
  if (rarity == RarityLevels::Rare) summary.RaresUnlockedCount++;
  if (rarity == RarityLevels::Epic) summary.EpicsUnlockedCount++;
  if (rarity == RarityLevels::Legendary) summary.LegendariesUnlockedCount++;
}

void CountCards(const GameState& game, ProfileState& profile) {
  const auto owns = [](const auto& cards, const std::string& key) {
    const auto& card = FindRecord(cards, key);
    return card && card->IsUnlocked();
  };
  profile.StrainSummary = Engine::MakePtr<StrainStateSummary>();
  int eventStrains = 0;
  for (const auto& strain : GameSettingsManager::Settings().Strains) {
    if (!owns(game.Business->AllStrains, strain->Key)) continue;
    if (strain->IsEventStrain()) {
      eventStrains++;
    } else {
      Count(*profile.StrainSummary, strain->Rarity);
    }
  }
  profile.EventStrainsCount = std::to_string(eventStrains);

  profile.ManagerSummary = Engine::MakePtr<ManagerStateSummary>();
  for (const auto& manager : GameSettingsManager::Settings().Managers) {
    if (!manager->IsEventManager() && owns(game.Business->AllManagers, manager->Key))
      Count(*profile.ManagerSummary, manager->Rarity);
  }
}

std::string EarningsOf(GameState& game, std::string_view countryId) {
  const double earned = game.FindOrCreateCountryState(countryId)->LifeTimeEarning;
  return earned > 0 || countryId == "1" ? EngineExtensions::Readable(earned, 2) : "0";
}

}  // namespace

Engine::Ptr<ProfileState> ProfileState::FromGameState() {
  GameState& game = *PlayedGame::State();
  const auto profile = Engine::MakePtr<ProfileState>();
  profile->PlayerId = game.Account->PlayerID();
  profile->Name = game.Account->PlayerName;
  profile->AvatarSelection = game.Account->GetCurrentAvatarKey();
  profile->HighestLocation = EconomyQueries::HighestUnlockedLocation();
  profile->UnlockedTableCount = std::to_string(EconomyQueries::AssignedPlotsNonEventLocationCount());
  profile->TotalSkillPoints =
      SafeConvert::SaturatingAdd(game.Totals->TotalSkillPointsSpent, game.Business->SkillPoints);
  CountCards(game, *profile);

  const auto trophies = EconomyQueries::GetTrophyCountByType;
  profile->TrophySummary = Engine::MakePtr<TrophyStateSummary>(
      TrophyStateSummary{trophies("Trophy1"), trophies("Trophy2"), trophies("Trophy3"), trophies("Trophy4")});
  profile->ProfitSummary = Engine::MakePtr<ProfitStateSummary>(
      ProfitStateSummary{EarningsOf(game, "1"), EarningsOf(game, "2"), EarningsOf(game, "3"),
                         EarningsOf(game, "4"), EarningsOf(game, "5"), EarningsOf(game, "6")});
  return profile;
}

}  // namespace Tovra
