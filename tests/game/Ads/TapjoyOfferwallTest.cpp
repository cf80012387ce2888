/*
 * Puts a scripted offerwall in the place of the real one and plays its events to the game, to
 * check how the game asks for pages, explains the player's absence, answers requests and pays out
 * gems. The game connects during the boot and hands over its listener; from then on a test speaks
 * through that listener and reads the counters that the scripted wall keeps.
 */
#include "game/Ads/Consent/Consent.h"
#include "game/Ads/Offerwall/OfferwallService.h"
#include "game/Ads/Offerwall/TapjoyOfferwall.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using Kind = OfferwallEvent::Kind;
using LeaveReason = GameStateManager::AppBackgroundReason;

// Replacement holds one pointer, set here and cleared on destruction, so just one of these may
// live at a time, and it has to exist before the boot in which the game connects.
struct ScriptedOfferwall final : OfferwallService {
  ScriptedOfferwall() { Replacement = this; }
  ~ScriptedOfferwall() override { Replacement = nullptr; }

  void Connect(const std::string& appKey, const std::string&, Listener listener) override {
    Key = appKey;
    Tell = std::move(listener);
  }
  void RequestContent(std::string_view) override { Requests++; }
  void ShowContent() override { Openings++; }
  // Appends instead of overwriting, so the order of the answers and an answer given twice would
  // both show.
  void Complete(const std::string& request) override { Completed += request; }

  std::string Key;
  Listener Tell;
  int Requests = 0;
  int Openings = 0;
  std::string Completed;
};

class TapjoyOfferwallTest : public GameTest {
 protected:
  void Start(const std::string& liveConfig) {
    // The key has to lie in the data folder before the boot reads it, while the switch is set on
    // the configuration in force afterwards.
    dataFolder.Write("LiveConfig.txt", liveConfig);
    Boot();
    GameConfigData::CurrentData()->Settings.Defaults->IsOfferwallEnabled = true;
  }
  void Tell(Kind what, const std::string& text = {}) {
    service.Tell({what, text});
    RunFrames(2);
  }

  ScriptedOfferwall service;
};

TEST_F(TapjoyOfferwallTest, WithoutAKeyThereIsNoWall) {
  Start("");
  // An empty listener means that Connect was never called.
  EXPECT_FALSE(service.Tell);
  EXPECT_FALSE(TapjoyOfferwall::HasOfferwallAvailable());
  TapjoyOfferwall::ShowOfferwall();
  EXPECT_EQ(service.Requests, 0);
}

TEST_F(TapjoyOfferwallTest, OnlyAnOpenWallCountsAsAwayOnItsBehalf) {
  Start("offerwallKey=a-key");
  EXPECT_EQ(service.Key, "a-key");
  Tell(Kind::Ready);
  EXPECT_EQ(service.Openings, 0) << "nobody has asked for it";
  // In the first pass the wall reports that it is shown, and the absence counts as its own beyond
  // eleven seconds, until it is dismissed. In the second pass that report never comes, and within
  // the same eleven seconds the reason falls back to Unknown.
  for (const bool opens : {true, false}) {
    TapjoyOfferwall::ShowOfferwall();
    Tell(Kind::Ready);
    EXPECT_EQ(GameStateManager::LostFocusReason, LeaveReason::IAP);
    if (opens) Tell(Kind::Shown);
    RunFor(11);
    EXPECT_EQ(GameStateManager::LostFocusReason, opens ? LeaveReason::IAP : LeaveReason::Unknown);
    if (!opens) break;
    Tell(Kind::Dismissed);
    EXPECT_EQ(GameStateManager::LostFocusReason, LeaveReason::Unknown);
    EXPECT_FALSE(TapjoyOfferwall::HasOfferwallAvailable()) << "until the next page is there";
    // Dismissing used up the page, so the second pass needs a new one.
    Tell(Kind::Ready);
  }
  EXPECT_EQ(service.Openings, 2);
  TapjoyOfferwall::ShowOfferwall();
  Tell(Kind::Failed, "no connection");
  EXPECT_FALSE(TapjoyOfferwall::HasOfferwallAvailable());
}

TEST_F(TapjoyOfferwallTest, WhatItsPageSellsOrGivesIsAnswered) {
  Start("offerwallKey=a-key");
  Tell(Kind::Sells, "sold ");
  // A sale is answered without asking for a new page; a gift, below, asks for one.
  EXPECT_EQ(service.Requests, 0);
  Tell(Kind::Gives, "given");
  EXPECT_EQ(service.Requests, 1) << "the next page";
  EXPECT_EQ(service.Completed, "sold given");
  Consent::Choose(false);
  Tell(Kind::Gives);
  EXPECT_EQ(service.Requests, 1) << "he no longer wants to be known there";
}

TEST_F(TapjoyOfferwallTest, WhatItCreditsIsPaidInGems) {
  Start("offerwallKey=a-key");
  // The amount may come as a number or as text. Whatever is not a positive whole number within
  // range pays nothing: 99999999999, for one, is beyond the 2147483647 that a 32-bit int can hold.
  const std::pair<const char*, int> reports[] = {{R"({"credits": "25"})", 25},
                                                 {R"({"credits": 7, "id": "x"})", 7},
                                                 {R"({"credits": "abc"})", 0},
                                                 {R"({"credits": -5})", 0},
                                                 {R"({"credits": null})", 0},
                                                 {R"({"credits": 99999999999})", 0},
                                                 {"{}", 0},
                                                 {"", 0}};
  for (const auto& [report, gems] : reports) {
    // Payments add up over the loop, so only the difference belongs to this report.
    const int before = GameStateManager::State()->Gems();
    Tell(Kind::Credited, report);
    EXPECT_EQ(GameStateManager::State()->Gems() - before, gems) << report;
  }
  TakeLog();
}

}  // namespace
}  // namespace Tovra
