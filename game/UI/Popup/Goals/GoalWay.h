#pragma once

namespace Tovra {

struct GoalDestination;

// Where a goal's button leads.
namespace GoalWay {

bool IsThere(const GoalDestination& way);
void Follow(const GoalDestination& way);

}  // namespace GoalWay
}  // namespace Tovra
