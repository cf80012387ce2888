#pragma once

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Forward.h"

// What the lessons of a live event give, or whoever skips them gets. Each gift is booked together with the
// mark of its lesson, so that an event gives it once.
namespace Tovra::EventGifts {

// The fertilizer. Missing where the event has none.
Engine::Ptr<ConsumableBoostSetting> BoostOf(const EventState& event);

// Missing for one that was given before.
Engine::Ptr<ConsumableBoostSetting> GiveBoost(EventState& event);
// How many research points they were.
int GiveSkillPoints(EventState& event);

}  // namespace Tovra::EventGifts
