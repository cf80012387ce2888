/*
 * Decides when a partner's offer may follow an occasion, with one MegaRewardTriggerController for
 * each kind. The game events subscribed in OnBootupCompleted lead to
 * CheckAndAddProbabilityToTrigger, which forces a success, rolls for one or raises the chance.
 * IsReadyToShow then reads the result without rolling, and ShowMegaRewardContentForTrigger opens
 * the screen and starts both cooldowns through Confirm. Those cooldowns run down through PassTime,
 * while the forcing after a long wait goes by the clock of TimeManager. No controller exists
 * before OnBootupCompleted has set _state.
 */
#include "game/Managers/MegaRewards/MegaRewardManager.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/Presentation.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/MegaRewards/TrofeoSettings.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/MegaRewardTriggerSetting.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Rewards/MegaRewardManagerState.h"
#include "game/State/Root/SavedBusiness.h"

namespace Tovra {
namespace {

using enum EMegaRewardTriggerTypes;

const Engine::ComponentRegistration<MegaRewardManager> RegisteredMegaRewardManager;

// Analytics get these four labels as they stand. Any other type goes out under its enumerator's
// name, so renaming such an enumerator changes what is reported.
std::string SourceName(EMegaRewardTriggerTypes type) {
  switch (type) {
    case DailyGoalCrate:
      return "Daily Goals";
    case WeeklyGoalCrate:
      return "Weekly Goals";
    case FreeCrate:
      return "Free Crates";
    case EventMilestone_AutoOpen:
      return "Premium Pass";
  }
  return std::string(Engine::EnumName(type));
}

// Renovations count before the table does. If the defaults ask for 2, a count of 3 passes and 1
// fails whatever the tables are, and at exactly 2 the starting table must be assigned. A locked or
// missing location fails at once.
bool HasComeFarEnough() {
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  const auto& location =
      BaseNonComponent::gameState()->FindLocationState(defaults.MegaRewardsStartingLocation);
  if (!location || !location->IsUnlocked) return false;
  const int renovationsAhead = location->PrestigeCount - defaults.MegaRewardsStartingLocationPrestigeCount;
  if (renovationsAhead != 0) return renovationsAhead > 0;
  const auto table = location->FindPlot(defaults.MegaRewardsStartingTable);
  return table && table->IsAssigned();
}

// A goal without a reward setting does not count as an occasion.
bool OpensWithPass(const Engine::Ptr<EventRewardGoalState>& goal) {
  using enum EEventRewardAutoOpenBehaviour;
  const auto reward = goal->RewardSetting();
  return reward && (reward->AutoOpenBehaviour() == PREMIUM_PASS || reward->AutoOpenBehaviour() == BOTH);
}

}  // namespace

// The game state is tested first because HasComeFarEnough dereferences it. The setting and the
// test group are alternatives; the other conditions must all hold.
bool MegaRewardManager::IsAvailable() {
  return gameState() && !TrofeoSettings::BaseUrl().empty() &&
         (defaultSettings().MegaRewardsEnabled || TestGroupManager::IsInGroup("mega_rewards")) &&
         HasComeFarEnough() && !VIPManager::AdsFree();
}

// Both pauses must be over, the shared one here and the trigger's own in its IsReadyToShow.
// Nothing is rolled, so asking often does not improve the odds. Finding a trigger also proves that
// _state is set, since controllers are made only after it.
bool MegaRewardManager::IsReadyToShow(EMegaRewardTriggerTypes type) {
  if (!Instance() || !IsAvailable()) return false;
  MegaRewardTriggerController* trigger = Instance()->Find(type);
  return trigger && Instance()->_state->Cooldown <= 0 && trigger->IsReadyToShow();
}

std::shared_ptr<const MegaRewardContent> MegaRewardManager::GetMegaRewardContentForTrigger(
    EMegaRewardTriggerTypes type) {
  const MegaRewardTriggerController* trigger = Instance() && IsAvailable() ? Instance()->Find(type) : nullptr;
  return trigger ? trigger->GetMegaRewardContent() : nullptr;
}

// If the screen does not open, Confirm is skipped, and the cooldowns, the chance and the offer
// stay as they were for another try.
void MegaRewardManager::ShowMegaRewardContentForTrigger(EMegaRewardTriggerTypes type) {
  // The screen takes what it shows before the trigger lets go of it.
  if (IsReadyToShow(type) && Presentation::Current().ShowScreen("PopupMegaRewards", Engine::EnumName(type)))
    Instance()->Confirm(*Instance()->Find(type));
}

// The view and the click of one showing share an impression_id only if the caller passes the same
// timestamp to both.
void MegaRewardManager::SendViewAnalytic(const MegaRewardContent& content, EMegaRewardTriggerTypes type,
                                         std::int64_t showTimestamp) {
  AnalyticsManager::Send("megarewards_view", {{"impression_id", showTimestamp},
                                              {"reward_id", content.Id},
                                              {"offer_text", content.Title},
                                              {"description_text", content.Description},
                                              {"source", SourceName(type)},
                                              {"placement_id", content.PlacementId}});
}

void MegaRewardManager::SendClickAnalytic(const MegaRewardContent& content, EMegaRewardTriggerTypes type,
                                          std::int64_t showTimestamp) {
  AnalyticsManager::Send("megarewards_click", {{"impression_id", showTimestamp},
                                               {"reward_id", content.Id},
                                               {"source", SourceName(type)},
                                               {"placement_id", content.PlacementId}});
}

void MegaRewardManager::CheckAndAddProbabilityToTrigger(EMegaRewardTriggerTypes type) {
  MegaRewardTriggerController* trigger = Find(type);
  if (!trigger) return;
  // Asking on every occasion also makes up for a request that failed earlier; a trigger that holds
  // an offer or is waiting for one does nothing.
  LoadContents();
  const bool isPaused = _state->Cooldown > 0;
  // The forced success must be set before ShouldTrigger is asked, which then finds it and does not
  // roll. If the trigger's own cooldown is still running, ShouldTrigger says no and the chance
  // grows, but the forced success is kept for when the cooldown ends.
  if (!isPaused && GetTimeUntilForceTrigger() <= 0) trigger->Force();
  // During the shared pause nothing is rolled, yet the occasion still raises the chance.
  if (isPaused || !trigger->ShouldTrigger(true)) trigger->AddProbability();
}

void MegaRewardManager::PassTime(double seconds) {
  // Written this way round, the test turns away NaN as well as zero and negative times.
  if (!_state || !(seconds > 0)) return;
  _state->Cooldown = std::max(0.0, _state->Cooldown - seconds);
  for (const auto& trigger : _triggerControllers) trigger->ReduceCooldown(seconds);
}

void MegaRewardManager::OnBootupCompleted() {
  // A second call would subscribe to every event again and count each occasion twice, so a set
  // _state ends it here.
  if (_state || !gameState()) return;
  Engine::Ptr<MegaRewardManagerState>& saved = gameState()->Business->MegaRewards;
  if (!saved) saved = Engine::MakePtr<MegaRewardManagerState>();
  if (!saved->TriggerSubControllerState)
    saved->TriggerSubControllerState = Engine::MakePtr<MegaRewardTriggerSubControllerState>();
  // This is the object inside the saved business, not a separate one, so cooldowns and chances
  // changed through _state belong to the save.
  _state = saved->TriggerSubControllerState;

  const auto count = [this](EMegaRewardTriggerTypes type) {
    return [this, type] { CheckAndAddProbabilityToTrigger(type); };
  };
  GameEvents::OnFreeCrateClaimed.Subscribe(*this, count(FreeCrate));
  GameEvents::OnDailyGoalCrateClaimed.Subscribe(*this, count(DailyGoalCrate));
  GameEvents::OnWeeklyGoalCrateClaimed.Subscribe(*this, count(WeeklyGoalCrate));
  GameEvents::OnEventRewardGoalHasHitTargetValue.Subscribe(
      *this, [this](const Engine::Ptr<EventRewardGoalState>& goal) {
        if (OpensWithPass(goal)) CheckAndAddProbabilityToTrigger(EventMilestone_AutoOpen);
      });
  // IsAvailable depends on consent through the partner's address, so a change of consent may be
  // the first moment at which an offer can be requested.
  Consent::OnChanged.Subscribe(*this, &MegaRewardManager::LoadContents);
  RefreshTriggerControllers();
}

void MegaRewardManager::OnConfigReloaded() {
  if (_state) RefreshTriggerControllers();
}

void MegaRewardManager::RefreshTriggerControllers() {
  for (const auto& setting : GameSettingsManager::Settings().MegaRewardTriggerSettings) {
    const auto type = setting->TriggerType();
    if (!type) continue;
    // A controller outlives a reload of the config and keeps its rolled success and its offer;
    // just its setting is replaced. If two settings name the same type, the later one's values
    // win, while the state stays under the id of the first.
    if (!Find(*type)) {
      Engine::Ptr<MegaRewardTriggerState>& state = _state->TriggerStates.FindOrAdd(setting->Id);
      if (!state) state = Engine::MakePtr<MegaRewardTriggerState>();
      _triggerControllers.push_back(std::make_unique<MegaRewardTriggerController>(*type, state));
    }
    // A new controller needs its setting before anything asks for its chance or cooldown, because
    // Value dereferences it.
    Find(*type)->SetSetting(setting);
  }
  LoadContents();
}

void MegaRewardManager::LoadContents() {
  if (!IsAvailable()) return;
  for (const auto& trigger : _triggerControllers) trigger->LoadContent();
}

MegaRewardTriggerController* MegaRewardManager::Find(EMegaRewardTriggerTypes type) const {
  const auto trigger = std::ranges::find(_triggerControllers, type, &MegaRewardTriggerController::Type);
  return trigger == _triggerControllers.end() ? nullptr : trigger->get();
}

// With the last offer at 1000 and a force time of 600, this gives 400 at 1200, and 0 from 1600 on.
double MegaRewardManager::GetTimeUntilForceTrigger() const {
  const double due =
      static_cast<double>(_state->LastTimeShown) + defaultSettings().MegaRewardsGlobalForceTime;
  return std::max(0.0, due - TimeManager::TimeFractional());
}

// The shared pause holds back every trigger, not just the one shown, and the new LastTimeShown
// restarts the wait for a forced offer.
void MegaRewardManager::Confirm(MegaRewardTriggerController& trigger) {
  _state->Cooldown = defaultSettings().MegaRewardsGlobalCooldown;
  _state->LastTimeShown = TimeManager::Time();
  trigger.ConfirmTrigger();
}

}  // namespace Tovra
