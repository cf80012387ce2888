#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"

namespace Tovra {

// A link that the game has taken and not yet carried out.
struct PendingLinkState {
  void Fields(Engine::FieldList& f);

  std::string Url;
  std::string Source;
};

// A coupon that is spent for good once the server has heard of it, and whose rewards the player has yet to
// get.
struct CouponClaimState {
  void Fields(Engine::FieldList& f);

  std::string Code;
  // The server answers every call of that name with the same rewards.
  std::string RequestId;
  // As it wrote them; empty until it has answered.
  std::string Rewards;
};

// What those who run the server have written to the player.
struct MessageState {
  void Fields(Engine::FieldList& f);

  // Empty for the usual one.
  std::string Title;
  std::string Text;
  std::int64_t ReceivedTimestamp = 0;
};

// What has come to the player from outside, and waits for him or may be read again.
struct InboxState {
  void Fields(Engine::FieldList& f);

  // Nothing where there is none for that code.
  Engine::Ptr<CouponClaimState> FindCoupon(std::string_view code) const;
  // In place of the oldest, once they are many or long.
  void Keep(const Engine::Ptr<MessageState>& message);
  // For a game that takes the other's place. The server has forgotten what either of them has taken.
  void TakeOver(const InboxState& other);
  // Each server numbers what it sends.
  void ReadFrom(const std::string& server);
  // For another game of the player's on a server that he knows. Or what it has sent to all would come again.
  InboxState On(const std::string& server) const;

  std::vector<Engine::Ptr<PendingLinkState>> Links;
  std::vector<Engine::Ptr<CouponClaimState>> Coupons;
  // The oldest first.
  std::vector<Engine::Ptr<MessageState>> Messages;
  // The last link that was taken from the server, and from this device.
  std::int64_t LastNumber = 0;
  std::string LastOutsideLink;
  // The server's address, and the last numbers of those from which the player has moved away.
  std::string Server;
  Engine::OrderedMap<std::string, std::int64_t> LastNumbersElsewhere;
};

}  // namespace Tovra
