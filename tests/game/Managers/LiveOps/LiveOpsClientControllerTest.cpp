/*
 * Tests how a player's three-digit segment is read from a server's reply, and when that server is
 * asked. The fixture puts its own server in front of the game's, notes the requests and refuses as
 * many of the first ones as a test wants. Queries answer through a callback, at once or after
 * retries, with 111 as the value when there is no answer to be had.
 */
#include "bench/samples/ScriptedConsent.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/LiveOps/LiveOpsClientController.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/Event/EventState.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::HasSubstr;

class LiveOpsClientControllerTest : public GameTest {
 protected:
  LiveOpsClientControllerTest() {
    dataFolder.Write("LiveConfig.txt", "segmentationUrl=https://segments.invalid/rfm_score\n");
    // The former server is copied into the capture before the new one replaces it, so other
    // requests still reach it.
    server.Network.Server = [this, game = server.Network.Server](const HttpRequest& request) {
      if (!request.Url.starts_with("https://segments.invalid")) return game(request);
      Asked.push_back(request);
      // The present request is already counted here, so with Refusals at 2 the first two fail and
      // the third is answered.
      return Asked.size() <= Refusals ? HttpResponse{.Status = 500}
                                      : HttpResponse{.Status = 200, .Body = "2-2-1"};
    };
    // Comes last, so that the game starts with the address and the server in place.
    Boot();
  }

  std::size_t Refusals = 0;
  std::vector<HttpRequest> Asked;
};

TEST(SegmentationReplyTest, WhateverHasFewerThanThreeDigitsIsNoAnswer) {
  // The first three digits count and everything else is skipped: {4567} gives 456, while 98x has
  // two digits and falls back to 111. Three zeros are a real answer.
  const std::pair<const char*, const char*> replies[] = {{"312", "312"}, {"3-1-2", "312"}, {"{4567}", "456"},
                                                         {"", "111"},    {"9", "111"},     {"abc", "111"},
                                                         {"98x", "111"}, {"000", "000"}};
  for (const auto& [reply, value] : replies)
    EXPECT_EQ(LiveOpsClientController::CreateSegmentationValue(reply).GetRFMString(), value) << reply;
}

using SegmentationWithoutAddressTest = GameTest;

TEST_F(SegmentationWithoutAddressTest, ThePlayerHasTheLowestValue) {
  Boot();
  std::string value;
  const Lifetime owner;
  LiveOpsClientController::QueryForSegmentationValue(
      owner, [&](const SegmentationValue& answer) { value += answer.GetRFMString(); });
  EXPECT_EQ(value, "111");
}

TEST_F(LiveOpsClientControllerTest, AServerThatRefusesIsAskedAgainAfterLongerPauses) {
  Refusals = 2;
  std::string value;
  const Lifetime owner;
  LiveOpsClientController::QueryForSegmentationValue(
      owner, [&](const SegmentationValue& answer) { value += answer.GetRFMString(); });
  // The seconds add up: one request by second 4, two by 6, still two at 14 and three by 17. The
  // first pause is thus at most 6 seconds and the second at least 8.
  for (const auto& [seconds, attempts] : {std::pair(4, 1), {2, 2}, {8, 2}, {3, 3}}) {
    RunFor(seconds);
    EXPECT_EQ(Asked.size(), attempts);
  }
  EXPECT_EQ(value, "221");
  EXPECT_THAT(Asked.front().Body, HasSubstr("data=%7B%22BundleId%22%3A%22com.quelmar.tovra%22"));
  TakeLog();

  // While consent is required but not given, the query answers 111 without a fourth request.
  const Bench::ScriptedConsent region(ConsentService::Status::Required);
  LiveOpsClientController::QueryForSegmentationValue(
      owner, [&](const SegmentationValue& answer) { value += answer.GetRFMString(); });
  RunFor(1);
  EXPECT_EQ(value, "221111");
  EXPECT_EQ(Asked.size(), 3u) << "he has not agreed to that";
}

TEST_F(LiveOpsClientControllerTest, AnEventWithOffersForSomeAsksWhomItHasBeforeIt) {
  const auto& fair = EventManager::FindEventSetting("eventFair");
  fair->SetStartTimestamp(TimeManager::Time());
  EventManager::StartCardEvent(fair->Key, true);
  RunUntil([&] { return EventManager::IsCurrentLocationEvent(); });
  RunFor(1);
  EXPECT_TRUE(Asked.empty());
  fair->BalanceSettings()->IsSegmentationEnabled = true;
  GameConfigData::CurrentData()->Settings.Defaults->IsSegmentedOfferEnabled = true;
  // The player is already at the event, so the change of place is announced again to have the new
  // switches take effect.
  GameEvents::Trigger_LocationChanged();
  RunFor(1);
  EXPECT_EQ(EventManager::CurrentLocationEventState()->SegValue->GetRFMString(), "221");
  fair->BalanceSettings()->IsSegmentationEnabled = false;
}

}  // namespace
}  // namespace Tovra
