#include "game/State/Rewards/ConsumableBoostState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Managers/TimeManager.h"
#include "game/Managers/TimerManager.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {

ConsumableBoostState::ConsumableBoostState(std::string_view boostKey)
    : Id(std::string(boostKey) + "." + std::to_string(TimeManager::Time())), BoostKey(boostKey) {}

const Engine::Ptr<ConsumableBoostSetting>& ConsumableBoostState::Setting() const {
  return GameSettingsManager::FindConsumableBoost(BoostKey);
}

double ConsumableBoostState::TimeLeft() const {
  return timerManager() ? std::max(0.0, timerManager()->GetTimeLeft(Id)) : 0;
}

void ConsumableBoostState::ExtendTimer(double seconds) {
  timerManager()->SetTimeLeft(Id, TimeLeft() + seconds);
}

void ConsumableBoostState::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("bk", BoostKey);
}

}  // namespace Tovra
