/*
 * Keeps the player's links, coupons and messages, and the last message number of each server. Keep
 * files a message by time and drops the oldest; TakeOver merges another inbox through it and
 * leaves out doubles. LastNumber belongs to the current Server, while the numbers of others wait
 * in LastNumbersElsewhere until ReadFrom switches to them.
 */
#include "game/State/Player/InboxState.h"

#include <algorithm>
#include <utility>

#include "engine/Records/FieldList.h"
#include "game/State/FindRecord.h"

namespace Tovra {

void PendingLinkState::Fields(Engine::FieldList& f) {
  f("u", Url);
  f("s", Source);
}

void CouponClaimState::Fields(Engine::FieldList& f) {
  f("c", Code);
  f("id", RequestId);
  f("r", Rewards);
}

void MessageState::Fields(Engine::FieldList& f) {
  f("t", Title);
  f("m", Text);
  f("r", ReceivedTimestamp);
}

void InboxState::Fields(Engine::FieldList& f) {
  f("l", Links);
  f("c", Coupons);
  f("m", Messages);
  f("n", LastNumber);
  f("o", LastOutsideLink);
  f("s", Server);
  f("e", LastNumbersElsewhere);
}

Engine::Ptr<CouponClaimState> InboxState::FindCoupon(std::string_view code) const {
  return FirstRecord(Coupons, [code](const CouponClaimState& coupon) { return coupon.Code == code; });
}

void InboxState::Keep(const Engine::Ptr<MessageState>& message) {
  // Each save writes them all.
  constexpr std::size_t MostMessages = 20;
  constexpr std::size_t MostBytes = 32 << 10;
  const auto sizeOf = [](const auto& kept) { return kept ? kept->Title.size() + kept->Text.size() : 0; };
  // Inserting before the first newer message keeps the oldest in front, and equal times stay in
  // order of arrival. The message must not be null.
  const auto later = std::ranges::find_if(Messages, [&](const auto& kept) {
    return kept && kept->ReceivedTimestamp > message->ReceivedTimestamp;
  });
  Messages.insert(later, message);
  std::size_t bytes = 0;
  for (const auto& kept : Messages) bytes += sizeOf(kept);
  // The size is subtracted while the front message still exists, then it is erased. Of 21 short
  // messages the oldest goes; a new one above 32768 bytes does not stay either.
  for (; Messages.size() > MostMessages || bytes > MostBytes; Messages.erase(Messages.begin()))
    bytes -= sizeOf(Messages.front());
}

void InboxState::TakeOver(const InboxState& other) {
  for (const auto& link : other.Links) {
    if (link && !FirstRecord(Links, [&](const PendingLinkState& own) { return own.Url == link->Url; }))
      Links.push_back(link);
  }
  for (const auto& coupon : other.Coupons) {
    if (coupon && !FindCoupon(coupon->Code)) Coupons.push_back(coupon);
  }
  for (const auto& message : other.Messages) {
    const auto isSame = [&](const MessageState& own) {
      return own.ReceivedTimestamp == message->ReceivedTimestamp && own.Text == message->Text;
    };
    // The null check comes first, since isSame and Keep both read the message.
    if (message && !FirstRecord(Messages, isSame)) Keep(message);
  }
  // What was sent to all would come again.
  LastNumber = std::max(LastNumber, other.LastNumber);
  LastOutsideLink = other.LastOutsideLink;
  Server = other.Server;
  LastNumbersElsewhere = other.LastNumbersElsewhere;
}

void InboxState::ReadFrom(const std::string& server) {
  if (server == Server) return;
  // The old server's number is stored before LastNumber changes. Going from A at 50 to B with 30
  // on record gives 30, and going back gives 50 again.
  LastNumbersElsewhere.Set(std::exchange(Server, server), LastNumber);
  // The numbers are times, so that a server he does not know has nothing older for him.
  if (const std::int64_t* known = LastNumbersElsewhere.Find(server)) LastNumber = *known;
}

// Builds a new inbox that carries only the server and its number, and leaves this one unchanged. A
// server without a record keeps the default number.
InboxState InboxState::On(const std::string& server) const {
  const std::int64_t* known = server == Server ? &LastNumber : LastNumbersElsewhere.Find(server);
  InboxState there;
  there.Server = server;
  if (known) there.LastNumber = *known;
  return there;
}

}  // namespace Tovra
