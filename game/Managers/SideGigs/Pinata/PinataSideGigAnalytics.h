#pragma once

#include <string_view>

#include "game/Managers/SideGigs/Pinata/IPinataSideGigController.h"
#include "game/Managers/SideGigs/Pinata/PinataWhackResult.h"

// Reports what the player does at a team pinata.
namespace Tovra::PinataSideGigAnalytics {

// From "hud", "invitation_popup" or "bats_ready_popup".
void SendView(const IPinataSideGigController& gig, std::string_view source);
// And of the burst, if it was one.
void SendWhack(const IPinataSideGigController& gig, const PinataWhackSubmitResult& whack);
void SendCandyCollect(const IPinataSideGigController& gig, std::string_view entryId,
                      const PinataGrabResult& grab);
void SendRewardClaim(const IPinataSideGigController& gig, const RewardsSource& rewards);
// Of a mate, from "team_popup" or "activity_popup".
void SendProfileView(const IPinataSideGigController& gig, std::string_view source);

}  // namespace Tovra::PinataSideGigAnalytics
