#pragma once

#include <string>
#include <string_view>

#include "engine/Core/Event.h"
#include "engine/Routines/Routine.h"
#include "game/Setting/Forward.h"

namespace Tovra {

struct AdValue;
struct LinkActionWebShopPendingRewardModel;
struct RewardedAd;

// Tells the attribution service which milestones a player reaches, so that whoever advertises learns which
// advertisements bring players who stay. The local config's "attributionToken" is the game's account there,
// and "attributionToken_<event>" the service's own name for an event.
namespace AdjustController {

// With the name of each event that is tracked.
inline Engine::Event<const std::string&> OnCustomAdjustEvent;

// What the service has told since its start, and empty before. Neither is stored.
inline std::string GoogleAdId;
inline std::string Adid;

// Once there is a saved game.
void Initialize();

void TrackCustomEvent(std::string_view name);
// Some totals are milestones.
void TrackAdView(int totalAdsViewed);
// What the row's session number calls for.
void TrackCPEEvent(const CPESessionTrackingSetting& session);
void TrackWebShopOrderPurchase(const LinkActionWebShopPendingRewardModel& reward);
void SendAdmobAdRevenue(const RewardedAd& ad, const AdValue& value);
// Tells once that the player still comes back after seven days.
Engine::Routine<> CheckForRetainedD7();

}  // namespace AdjustController
}  // namespace Tovra
