/*
 * Gives a running boost an identity and a timer: the record saves just its id and its boost key,
 * while the time left is kept in Countdowns under that id.
 */
#include "game/State/Rewards/ConsumableBoostState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Core/TrustedClock.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Countdowns.h"

namespace Tovra {

ConsumableBoostState::ConsumableBoostState(std::string_view boostKey)
    : Id(std::string(boostKey) + "." + std::to_string(TrustedClock::Time())), BoostKey(boostKey) {}

const Engine::Ptr<ConsumableBoostSetting>& ConsumableBoostState::Setting() const {
  return GameSettingsManager::FindConsumableBoost(BoostKey);
}

double ConsumableBoostState::TimeLeft() const { return std::max(0.0, Countdowns::GetTimeLeft(Id)); }

// TimeLeft stops at 0, so a timer that has run out starts afresh: with -30 left in Countdowns,
// adding 60 gives 60 and not 30.
void ConsumableBoostState::ExtendTimer(double seconds) { Countdowns::SetTimeLeft(Id, TimeLeft() + seconds); }

void ConsumableBoostState::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("bk", BoostKey);
}

}  // namespace Tovra
