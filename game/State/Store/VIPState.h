#pragma once

#include <cstdint>
#include <string>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The paid period of a subscription, in seconds since 1970.
struct SubscriptionStatus {
  void Fields(Engine::FieldList& f);

  std::int64_t StartTs = 0;
  std::int64_t ExpireTs = 0;
  // 0 while it renews.
  std::int64_t CancelTs = 0;
  std::int64_t NextGemDropTs = 0;
  // That of before the calendar went back.
  std::int64_t DisplacedGemDropTs = 0;
  int GemsPendingCollect = 0;
};

// The player's VIP subscription and the gems that it has brought.
struct VIPState : BaseNonComponent {
  // Seconds; negative once the paid period is over, and 0 without one.
  double TimeLeft() const;
  bool IsSubscribed() const { return IsSubscribedWithGracePeriod(0); }
  bool IsSubscribedWithGracePeriod(std::int64_t seconds) const;
  bool IsVIPExpired() const { return !IsSubscribed(); }
  bool IsVIPCancelled() const { return SubscriptionInfo && SubscriptionInfo->CancelTs > 0; }
  bool IsVIPRenewing() const { return SubscriptionInfo && !IsVIPCancelled(); }
  // It should have renewed, and has not.
  bool HasGPPaymentFailed() const { return IsVIPRenewing() && IsVIPExpired(); }
  std::string StringTimeTillSubEnds() const;
  std::string StringTimeTillNextGemDripCollection() const;

  void Fields(Engine::FieldList& f);

  int GemsPendingCollection = 0;
  // Missing while the player never subscribed.
  Engine::Ptr<SubscriptionStatus> SubscriptionInfo;
};

}  // namespace Tovra
