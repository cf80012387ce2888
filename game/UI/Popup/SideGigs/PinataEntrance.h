#pragma once

#include <string_view>

// The ways to a team pinata and back, whichever button leads there.
namespace Tovra::PinataEntrance {

// Asks for a name and joins a team where the player has none, and opens PopupPinataSideGig behind
// PopupPinataTravel. One that has ended leads to PopupPinataEnd instead. The source is "hud",
// "invitation_popup" or "bats_ready_popup".
void Enter(std::string_view sideGigId, std::string_view source);
// Closes the pinata's screen on the way back to where the player stands.
void Leave();

}  // namespace Tovra::PinataEntrance
