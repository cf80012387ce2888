#pragma once

#include <functional>
#include <string_view>

#include "engine/Core/Mortal.h"
#include "game/State/Event/SegmentationValue.h"

// Asks the server of the local config's "segmentationUrl" how lately, how often and how much the player buys.
namespace Tovra::LiveOpsClientController {

// Answers once, within some minutes, unless the owner has ended by then. The player has the lowest value
// where nobody may be asked for it, or nobody answers.
void QueryForSegmentationValue(const Engine::Mortal& owner,
                               std::function<void(const SegmentationValue&)> callback);
// The first three digits, whatever stands between them. One with fewer is no answer.
SegmentationValue CreateSegmentationValue(std::string_view reply);

}  // namespace Tovra::LiveOpsClientController
