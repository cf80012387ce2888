#pragma once

#include <functional>
#include <string_view>

#include "engine/Core/Arguments.h"
#include "game/Setting/Forward.h"

namespace Tools::Lab {

class ScriptedGame;

// Plays a live event from its first day to its last, and prints when each goal of its reward track is
// reached. Throws where the event does not keep its pace.
void PlayEvent(std::string_view eventId, Engine::Arguments& arguments);

// Takes a player who has joined it through all his visits.
void VisitEvent(ScriptedGame& game, const Tovra::EventSetting& event,
                const std::function<void()>& afterEachStep, const std::function<void()>& afterEachVisit);
// The dearest that its store sells for an hour at most.
const Tovra::ConsumableBoostSetting& FertilizerOf(const Tovra::EventSetting& event);

}  // namespace Tools::Lab
