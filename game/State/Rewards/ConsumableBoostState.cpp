#include "game/State/Rewards/ConsumableBoostState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/Lookups/Sources.h"
#include "game/Managers/TimeManager.h"
#include "game/Managers/TimerManager.h"
#include "game/State/GameState.h"

namespace Tovra {

ConsumableBoostState::ConsumableBoostState(std::string_view boostKey)
    : Id(std::string(boostKey) + "." + std::to_string(TimeManager::Time())), BoostKey(boostKey) {}

const Engine::Ptr<ConsumableBoostSetting>& ConsumableBoostState::Setting() const {
  if (const auto& main = _setting.Get([this]() -> auto& { return Sources::Main().Boosts.Find(BoostKey); }))
    return main;
  return GameSettingsManager::FindConsumableBoost(BoostKey);
}

double ConsumableBoostState::TimeLeft() const {
  const double* left = gameState() ? gameState()->CountdownTimers.Find(Id, _timerPosition) : nullptr;
  return left ? std::max(0.0, *left) : 0;
}

void ConsumableBoostState::ExtendTimer(double seconds) {
  timerManager()->SetTimeLeft(Id, TimeLeft() + seconds);
}

void ConsumableBoostState::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("bk", BoostKey);
}

}  // namespace Tovra
