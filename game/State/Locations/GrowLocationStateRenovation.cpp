/*
 * Takes a location through a renovation and reads what its renovations so far are worth. Both ways
 * of renovating raise PrestigeCount before they clear the floor, then report and tell the
 * listeners, so the report and the events carry the new count. The reward counts go through
 * GrowRoom to the planted tables, so they have to be read before the floor is cleared.
 */
#include "engine/Core/Guarded.h"
#include "game/Core/Analytics.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/FloorPresentation.h"
#include "game/Core/Presentation.h"
#include "game/Core/RateMarks.h"
#include "game/Core/TrustedClock.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/State/Countdowns.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

int GrowLocationState::DisplayPrestigeLevel() const { return SafeConvert::SaturatingAdd(PrestigeCount, 1); }

double GrowLocationState::PrestigeProfitMultiplier() const {
  const auto search = [this]() -> auto& { return CurrentPrestige(); };
  // An event location searches afresh on each call; the others use the remembered record, with the
  // count as its key. Without a setting the factor is 1.
  const auto& renovation = IsEventLocation() ? search() : _renovation.Get(PrestigeCount, search);
  return renovation ? renovation->Multiplier() : 1;
}

int GrowLocationState::LocationMilestoneCount() const {
  return GrowRoom->GetCompletedLocationMilestoneCount();
}

int GrowLocationState::MilestonePrestigeTokinRewardCount() const {
  return GrowRoom->GetMilestoneRewardCount(MilestoneDropTypes::Tokin);
}

int GrowLocationState::MilestonePrestigeGearRewardCount() const {
  return GrowRoom->GetMilestoneRewardCount(MilestoneDropTypes::Gear);
}

int GrowLocationState::MilestonePrestigeSkillRewardCount() const {
  return GrowRoom->GetMilestoneRewardCount(MilestoneDropTypes::EventSkillPoint);
}

int GrowLocationState::MilestonePrestigeCardRewardCount() const {
  return GrowRoom->GetMilestoneRewardCount(MilestoneDropTypes::LootTable);
}

// Lists milestones, while the count above adds up their drop values: one milestone that drops 3 is
// a single entry here.
std::vector<Engine::Ptr<PlotMilestoneSetting>> GrowLocationState::PrestigeMilestoneCards() const {
  return GrowRoom->PrestigeMilestoneCards();
}

void GrowLocationState::Prestige() {
  // A listener may drop the record from the saved game.
  const Engine::Ptr<GrowLocationState> self(shared_from_this());
  ExpansionsAdded = 0;
  DurationMultiplier = GemProfitMultiplier = 1;
  // Cash that still waits here is dropped, not paid to the country.
  UncollectedCash = 0;
  // Counted before the event, so its listeners see the new count beside the old floor.
  CountRenovation();
  // A listener that fails must not leave the location half renovated.
  Engine::Guarded("Before a renovation", GameEvents::Trigger_BeforeLocationChange);
  ClearFloor();
  ReportRenovation("prestige");
  GameEvents::Trigger_LocationChanged();
  GameEvents::Trigger_Prestige(self);
}

void GrowLocationState::InstantPrestige(bool isInstant) {
  const Engine::Ptr<GrowLocationState> self(shared_from_this());
  CountRenovation();
  if (!isInstant) ClearFloor();
  ReportRenovation(isInstant ? "instant-prestige" : "instant-prestige-new");
  if (!isInstant) GameEvents::Trigger_LocationChanged();
  GameEvents::Trigger_Prestige(self);
}

// With PrestigeCount at 2, the offsets -1, 0 and 1 look up 1, 2 and 3.
const Engine::Ptr<LocationPrestigeSetting>& GrowLocationState::PrestigeAfter(int renovations) const {
  return GameSettingsManager::FindLocationPrestige(LocationId,
                                                   SafeConvert::SaturatingAdd(PrestigeCount, renovations));
}

void GrowLocationState::CountRenovation() {
  for (int* count : {&PrestigeCount, &gameState()->Totals->TotalRenovationCount})
    *count = SafeConvert::SaturatingAdd(*count, 1);
  gameState()->Totals->LastRenovationTime = TrustedClock::Time();
  // The profit factor depends on the count, so the rates have to be marked even when the floor
  // stays.
  RateMarks::LocationChanged(LocationId);
}

void GrowLocationState::ClearFloor() {
  Plots.clear();
  mPlotWaterLevelStats.Clear();
  // The rows go, and with them the manager ids they held; the Managers list is not touched.
  GrowRoom->LoadDefaults();
  ProcessingRoom->LoadDefaults();
  Dispensary->LoadDefaults();
  Countdowns::RemoveTimer(ExpansionTimerKey());
  if (LocationId == gameState()->CurrentLocationId) Presentation::Current().Floor().ResetCamera();
}

// Runs after the count, so the first renovation reports level 1 while DisplayPrestigeLevel() gives
// 2.
void GrowLocationState::ReportRenovation(std::string_view eventName) const {
  Analytics::Send(eventName, {{"location", LocationId}, {"level", std::int64_t{PrestigeCount}}});
}

}  // namespace Tovra
