/*
 * Checks gifts given as JSON text and coupons answered by the server, up to the booking of their
 * rewards. AdminGift::Give books the good rows at once and returns nothing if none is left, so
 * Reveal adds nothing to the balance. A coupon takes more steps: Begin keeps a claim in the saved
 * inbox, TakeReply stores its rewards, and Collect books them and drops the claim. The log and the
 * fake services show what was refused or reported.
 */
#include "game/Managers/Rewards/AdminGift.h"
#include "game/Managers/Rewards/CouponClaims.h"
#include "game/Online/ApiResponse.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeScreens.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

struct AdminGiftTest : EconomyTest {
  AdminGiftTest() { StandAt("1"); }

  int Tokins() { return state->GetTokinsAtLocation("1"); }

  FakeServices services;
  FakeScreens screens;
};

TEST_F(AdminGiftTest, EveryRowIsGivenOnceInItsQuantityAndAtHome) {
  state->FindOrCreateCountryState("1");
  // The player stands in the event while the gift arrives, so the rewards have to find their way
  // to the previous location, where the checks look for them.
  state->Business->PreviousLocationId = "1";
  JoinEvent("eventFair");
  StandAt("eventFair");
  // Quantities may be strings or numbers, and the 2.5 tokins come out as 2. The card row has a qty
  // of 1, so its 7 comes from the front of val.
  const auto gift = AdminGift::Give(R"([{"reward": "Gems", "qty": "100"}, {"reward": "Gems", "qty": 50},
      {"reward": "Tokins", "qty": "2.5"}, {"reward": "Cash", "qty": "1e30"}, {"reward": "Crate1", "qty": "2"},
      {"reward": "boost_profit_2x_1h", "qty": "3"}, {"reward": "Card", "qty": "1", "val": "7:Strains_C"}])");
  ASSERT_TRUE(gift);
  EXPECT_THAT(gift->Rows(), SizeIs(7));
  EXPECT_EQ(state->Gems(), 150);
  EXPECT_EQ(Tokins(), 2);
  EXPECT_EQ(state->FindCountryState("1")->Cash(), 1e30);
  EXPECT_EQ(InventoryManager::CountItemAtLocation("chest-Crate1", "1"), 2);
  EXPECT_EQ(InventoryManager::CountItemAtLocation("boost_profit_2x_1h", "1"), 3);
  EXPECT_EQ(gift->Rows().back().Quantity, 7);
  // The two gem rows are reported as one sum, 100 + 50.
  EXPECT_EQ(std::get<double>(services.LastParameters["Gems_awarded"]), 150);
  // Revealing twice must not book the gems again.
  gift->Reveal();
  gift->Reveal();
  EXPECT_EQ(state->Gems(), 150);
  EXPECT_THAT(screens.Seen, IsEmpty()) << "the event's balance gets none of the cash";
}

TEST_F(AdminGiftTest, AllButItsCardsFliesToWhereItIsKept) {
  AdminGift::Give(R"([{"reward": "Gems", "qty": "5"}, {"reward": "SkillPoints", "qty": "3"}])")->Reveal();
  EXPECT_THAT(screens.Flown, testing::ElementsAre("Gems", "SkillPoints"));
}

TEST_F(AdminGiftTest, WhatIsNoAmountOrNoThingIsRefusedAndTheRestGiven) {
  const std::pair<const char*, const char*> cases[] = {
      {R"("reward": "Gems", "qty": "1000000000")", "so many"},
      {R"("reward": "Gems", "qty": "NaN")", "quantity"},
      {R"("reward": "Cash", "qty": "inf")", "quantity"},
      {R"("reward": "Gems", "qty": "0")", "quantity"},
      {R"("reward": "Gems", "qty": "-5")", "quantity"},
      {R"("reward": "Gems")", "quantity"},
      {R"("qty": "5")", "no such thing"},
      {R"("reward": "boost_none", "qty": "5")", "no such thing"},
      {R"("reward": "Card", "qty": "5", "val": "Strains_C")", "no cards"},
      {R"("reward": "Card", "qty": "5", "val": "2000000000:Strains_C")", "so many"},
      {R"("reward": "GoldenChicken", "qty": "1")", "no country"}};
  int gems = 0;
  for (const auto& [row, reason] : cases) {
    // Beside a good row the bad one costs one log entry and nothing else; alone it leaves no gift.
    // The running count of gems would show a refused amount that was booked after all.
    EXPECT_TRUE(AdminGift::Give(std::string("[{") + row + R"(}, {"reward": "Gems", "qty": "1"}])")) << row;
    EXPECT_EQ(state->Gems(), ++gems) << row;
    EXPECT_THAT(TakeLog(), testing::ElementsAre(HasSubstr(reason))) << row;
    EXPECT_FALSE(AdminGift::Give(std::string("[{") + row + "}]")) << row;
    // Drops the entries of the second call, because the next round expects exactly one.
    TakeLog();
  }
  // Empty text, an empty list, broken JSON and a row that is no object all yield no gift.
  for (const char* text : {"", "[]", "{", "[1]"}) EXPECT_FALSE(AdminGift::Give(text)) << text;
  EXPECT_EQ(services.Calls.back(), "admin_reward_fail");
  EXPECT_EQ(state->Gems(), gems);
  TakeLog();
}

struct CouponClaimsTest : AdminGiftTest {
  static ApiResponse Reply(const std::string& data, int status = 200) {
    return ApiResponse({.Status = status, .Body = R"({"time": 1, "data": )" + data + "}"});
  }
  const std::vector<CouponClaims::Claim>& Kept() { return state->Account->Inbox->Coupons; }
};

TEST_F(CouponClaimsTest, ACouponIsKeptUntilItsRewardsAreTheres) {
  const auto claim = CouponClaims::Begin("SUMMER");
  EXPECT_FALSE(claim->RequestId.empty());
  // Asking again for the same code gives back the pending claim, not a second one.
  EXPECT_EQ(CouponClaims::Begin("SUMMER"), claim);
  // A timeout or a 503 does not settle whether the coupon was spent, so the claim stays for
  // another try.
  EXPECT_FALSE(CouponClaims::TakeReply(
      claim, ApiResponse(Engine::HttpResponse::Failed(Engine::HttpFailure::TimedOut, "late"))));
  EXPECT_FALSE(CouponClaims::TakeReply(claim, Reply("{}", 503)));
  EXPECT_THAT(Kept(), SizeIs(1)) << "the server may have spent it";
  // Only the gems survive out of four rewards; a refused one does not spoil the rest of the reply.
  EXPECT_TRUE(
      CouponClaims::TakeReply(claim, Reply(R"({"code": "SUMMER", "rewards": [{"t": "Gems", "v": "250"},
      {"t": "Buds", "v": "2000000000"}, {"t": "Boost", "v": "none"}, {"t": "Unheard", "v": "1"}]})")));
  EXPECT_THAT(CouponClaims::RewardsOf(claim), SizeIs(1));
  EXPECT_EQ(state->Gems(), 0);
  // The rewards are booked here and not when the reply is taken. The second call finds the claim
  // used and adds nothing.
  CouponClaims::Collect(claim);
  CouponClaims::Collect(claim);
  EXPECT_EQ(state->Gems(), 250);
  EXPECT_EQ(Tokins(), 0);
  EXPECT_THAT(Kept(), IsEmpty());
  EXPECT_EQ(services.Calls.back(), "local save");
  EXPECT_THAT(TakeLog(), testing::Each(HasSubstr("was refused")));
}

TEST_F(CouponClaimsTest, WhatTheServerRefusesIsOver) {
  // An error inside a 200 reply and a plain 400 are both final, unlike the 503 above, so the claim
  // is dropped and the next Begin starts anew.
  for (const auto& reply : {Reply(R"({"error": "This coupon is used up"})"), Reply("{}", 400)}) {
    EXPECT_FALSE(CouponClaims::TakeReply(CouponClaims::Begin("SUMMER"), reply));
    EXPECT_THAT(Kept(), IsEmpty());
  }
}

}  // namespace
}  // namespace Tovra
