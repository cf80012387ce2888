#pragma once

#include "game/UI/Popup/Deals/DealRewardList.h"

namespace Tovra {

struct EventRewardDrop;

// What many rewards of an event come to, one row a kind, the rarest and the event's own first.
struct PremiumOfferSummary {
  static std::vector<DealRewardInfo> FromRewards(const std::vector<Engine::Ptr<EventRewardDrop>>& rewards);
};

}  // namespace Tovra
