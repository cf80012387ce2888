/*
 * Checks how an inbox limits itself by count and by text size. Even and odd times are merged into
 * the latest twenty, 10 to 29, with the doubled 28 kept once.
 */
#include <numeric>

#include "game/State/Player/InboxState.h"

namespace Tovra {
namespace {

Engine::Ptr<MessageState> MessageOf(std::int64_t time, std::size_t letters) {
  const auto message = Engine::MakePtr<MessageState>();
  message->Text = std::string(letters, 'x');
  message->ReceivedTimestamp = time;
  return message;
}

TEST(InboxStateTest, TheLatestMessagesOfTwoGamesAreKeptInTheirOrder) {
  InboxState inbox, other;
  for (int time = 0; time < 30; time += 2) inbox.Keep(MessageOf(time, 1));
  for (int time = 1; time < 30; time += 2) other.Keep(MessageOf(time, 1));
  other.Keep(MessageOf(28, 1));
  inbox.TakeOver(other);
  std::vector<std::int64_t> times;
  for (const auto& message : inbox.Messages) times.push_back(message->ReceivedTimestamp);
  std::vector<std::int64_t> latest(20);
  std::iota(latest.begin(), latest.end(), 10);
  EXPECT_EQ(times, latest);

  inbox.Keep(MessageOf(30, 20'000));
  inbox.Keep(MessageOf(31, 20'000));
  // Two texts of 20,000 letters are too much together, though far below twenty messages.
  EXPECT_EQ(inbox.Messages.size(), 1u) << "a save holds no books";
}

}  // namespace
}  // namespace Tovra
