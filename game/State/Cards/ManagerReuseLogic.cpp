/*
 * Works out what using a manager again costs and remembers how far that price has risen. Two
 * things are kept under one id: a countdown for the window and a record in ManagerReUseSteps for
 * the step. UpdateReuseSteps opens the window or raises the step, TakeBackReuseStep lowers it
 * again, and ForgetLapsedStep removes both once the manager has rested. The step is a position in
 * the comma-separated ReuseCost of the setting.
 */
#include "game/State/Cards/ManagerReuseLogic.h"

#include <algorithm>
#include <cmath>

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerReuseState.h"
#include "game/State/Countdowns.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::Ptr<GameState>& Game() { return BaseNonComponent::gameState(); }

// Reads the setting unchecked, so callers must have made sure of HasReuseLogic first.
std::vector<std::string_view> PricesOf(const ManagerLocationState& manager) {
  return Strings::Split(manager.Setting()->ReuseCost, ',');
}

// With three prices, step 5 becomes 2 and step -1 becomes 0. The list must hold at least one
// price, or the upper bound would fall below the lower.
int WithinList(std::int64_t step, const std::vector<std::string_view>& prices) {
  return static_cast<int>(std::clamp<std::int64_t>(step, 0, std::ssize(prices) - 1));
}

}  // namespace

bool ManagerReuseLogic::HasReuseLogic() const {
  const auto& setting = _manager.Setting();
  return setting && !setting->ReuseCost.empty();
}

const std::string& ManagerReuseLogic::GetCombinationManagerIdForReuseLogic() const {
  return _manager.ReuseTimerId();
}

int ManagerReuseLogic::GetCurrentReuseStep() const {
  const ManagerReuseState* step = RequireReuseLogic("GetCurrentReuseStep") ? FindStep() : nullptr;
  return step ? step->CurrentReuseStep : 0;
}

int ManagerReuseLogic::GetReusePrice(int step) const {
  if (!RequireReuseLogic("GetReusePrice")) return 0;
  const auto prices = PricesOf(_manager);
  // From "10,20,40", step 1 costs 20 and step 7 costs 40. An entry that is not a number counts as
  // 0.
  return Strings::ToNumber<int>(prices[WithinList(step, prices)]).value_or(0);
}

double ManagerReuseLogic::GetRemainReuseCoolDown() const {
  return std::max(_manager.CooldownTimeLeft(),
                  Countdowns::GetTimeLeft(GetCombinationManagerIdForReuseLogic()));
}

float ManagerReuseLogic::UpdateProgressBarPercentage() const {
  const int cooldown = _manager.Cooldown();
  if (cooldown < 1) return 0;
  // Rounds to tenths: 37 of 60 seconds is about 0.617, which becomes 0.6.
  return std::rint(static_cast<float>(GetRemainReuseCoolDown()) / static_cast<float>(cooldown) * 10) / 10;
}

std::string ManagerReuseLogic::UpdateTimerText(double seconds) {
  using Quelmar::QuelmarTimespanExtensions::TimeToDigitalString;
  // Keeps the conversion below within the range of an int.
  constexpr double Longest = 2e9;
  const int whole = seconds > 0 ? static_cast<int>(std::min(seconds, Longest)) : 0;
  // 3723 seconds give 1 hour, 62 % 60 = 2 minutes and 3 seconds.
  return TimeToDigitalString(whole / 3600) + ':' + TimeToDigitalString(whole / 60 % 60) + ':' +
         TimeToDigitalString(whole % 60);
}

void ManagerReuseLogic::UpdateReuseSteps() const {
  if (!RequireReuseLogic("GetCurrentReuseStep") || !Game()) return;
  const std::string id = GetCombinationManagerIdForReuseLogic();
  ManagerReuseState* step = FindStep();
  // Inside the window only the step moves; the countdown is not restarted. The sum is made in 64
  // bits so that it cannot overflow before it is limited to the list.
  if (step && !CheckReuseTimer()) {
    step->CurrentReuseStep = WithinList(std::int64_t{step->CurrentReuseStep} + 1, PricesOf(_manager));
    return;
  }
  // The window was over or never opened. An existing record keeps its step; a new one starts at
  // step 0, the first price.
  Countdowns::SetTimeLeft(id, _manager.Cooldown());
  if (step) return;
  Game()->Business->ManagerReUseSteps.push_back(
      Engine::MakePtr<ManagerReuseState>(ManagerReuseState{.IdCombination = id}));
}

void ManagerReuseLogic::TakeBackReuseStep() const {
  ManagerReuseState* step = HasReuseLogic() ? FindStep() : nullptr;
  // Stops at the first price and leaves the window as it is.
  if (step && step->CurrentReuseStep > 0) step->CurrentReuseStep--;
}

void ManagerReuseLogic::ForgetLapsedStep() const {
  // The timer check covers the shared window and this placement only, so the other placements have
  // to be asked separately.
  if (HasReuseLogic() && CheckReuseTimer() && HasRestedEverywhere()) ResetReuseLogic();
}

void ManagerReuseLogic::ResetReuseLogic() const {
  if (!Game()) return;
  const std::string id = GetCombinationManagerIdForReuseLogic();
  std::erase_if(Game()->Business->ManagerReUseSteps,
                [&](const auto& step) { return step && step->IdCombination == id; });
  Countdowns::RemoveTimer(id);
}

bool ManagerReuseLogic::HasRestedEverywhere() const {
  if (!Game()) return true;
  return std::ranges::all_of(Game()->Business->AllGrowLocationsState, [&](const auto& town) {
    return std::ranges::all_of(town.second->Managers, [&](const auto& placed) {
      // Placements of other managers pass; those with the same key must be neither boosting nor
      // cooling down.
      return placed->ManagerKey != _manager.ManagerKey || placed->IsReady();
    });
  });
}

// The pointer is borrowed from the saved list. Do not hold it across ResetReuseLogic, which erases
// the record.
ManagerReuseState* ManagerReuseLogic::FindStep() const {
  if (!Game()) return nullptr;
  const std::string id = GetCombinationManagerIdForReuseLogic();
  return FirstRecord(Game()->Business->ManagerReUseSteps,
                     [&](const ManagerReuseState& step) { return step.IdCombination == id; })
      .Get();
}

// For callers that expect a price list. Those for which its absence is normal ask HasReuseLogic
// and stay silent.
bool ManagerReuseLogic::RequireReuseLogic(const char* operation) const {
  if (HasReuseLogic()) return true;
  Quelmar::Dev::LogError(std::string(operation) + " error: reuse logic is not enabled");
  return false;
}

}  // namespace Tovra
