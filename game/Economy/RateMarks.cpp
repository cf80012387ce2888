/*
 * Turns changes of the game's state into marks on the rate engine, so that it derives again what
 * they may have touched. The plain entry points first note the change in RateWatch, whether or not
 * there is an engine, and then set their mark. TimerChanged has only a timer's key to go by: it
 * sorts it by its shape, then by who holds the boost, and hands over to one of the others.
 */
#include "game/Core/RateMarks.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Core/RateWatch.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/RateEngine.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"

namespace Tovra::RateMarks {
namespace {

// Null while there is none; a new one knows nothing yet, and so needs no marks.
RateEngine* Rates() {
  const auto query = GameStateQuery::Instance();
  return query ? &query->Rates() : nullptr;
}

// "l2.mgr_7_act" belongs to location "2". Empty for a timer of another kind.
std::string_view LocationOfManagerBoost(std::string_view key) {
  if (!key.starts_with('l') || !key.ends_with("_act")) return {};
  // The last ".mgr_" ends the id: in "l2.mgr_7_act" it stands at 2, so one character is taken from
  // position 1. The leading 'l' keeps end at 1 or more, so the length cannot wrap.
  const std::size_t end = key.rfind(".mgr_");
  return end == std::string_view::npos ? std::string_view() : key.substr(1, end - 1);
}

bool HoldsBoost(const std::vector<Engine::Ptr<ConsumableBoostState>>& boosts, std::string_view key) {
  return std::ranges::any_of(boosts, [&](const auto& boost) { return boost && boost->TimerKey() == key; });
}

}  // namespace

void LocationChanged(std::string_view locationId) {
  RateWatch::NoteChange();
  if (RateEngine* rates = Rates()) rates->MarkLocation(locationId);
}

void ProfitMultipliersChanged() {
  RateWatch::NoteFactorChange();
  if (RateEngine* rates = Rates()) rates->MarkMultipliers();
}

void EverythingChanged() {
  RateWatch::NoteChange();
  if (RateEngine* rates = Rates()) rates->MarkEverything();
}

void SettingsChanged() {
  RateWatch::NoteChange();
  if (RateEngine* rates = Rates()) rates->MarkSettings();
}

void TimerChanged(std::string_view key) {
  using Ads = GlobalAdBoostManager;
  if (const std::string_view location = LocationOfManagerBoost(key); !location.empty())
    return LocationChanged(location);
  if (key.ends_with(Ads::LocationTimerSuffix))
    return LocationChanged(key.substr(0, key.size() - Ads::LocationTimerSuffix.size()));

  // Keys settled above need no game, but from here on one must be loaded.
  const GameState& game = *PlayedGame::State();
  if (key == Ads::SharedTimerId || key == Ads::SharedEventTimerId ||
      HoldsBoost(game.Business->ActiveConsumableBoosts, key)) {
    return ProfitMultipliersChanged();
  }
  // There is no return in this loop, since several events may hold a boost with the same key.
  for (const auto& [id, event] : game.Challenges->AllEventState) {
    if (event && HoldsBoost(event->ActiveBoosts, key)) LocationChanged(id);
  }
}

}  // namespace Tovra::RateMarks
