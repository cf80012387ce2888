/*
 * Drives the reward reveal in a booted game: rewards go in through RewardManager, frames run until
 * the screen reaches a given moment, and labels and parts are then read from the scene. The
 * balance grows as soon as rewards are given, while RewardManager keeps a cached amount until
 * their reveal has ended, so the tests watch both. A reveal ends by Hide, by taps or by
 * Screens::HideAll, and countHidden records how often its callback ran.
 */
#include "bench/samples/Allocations.h"
#include "bench/samples/SampleRewards.h"
#include "engine/Core/RandomGenerator.h"
#include "engine/Interface/Label.h"
#include "engine/Sound/Audio.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"
#include "game/UI/Popup/Rewards/PopupRewardsModel.h"
#include "game/UI/Popup/Rewards/PopupRewardsSummaryCardWidget.h"
#include "tests/support/GameTest.h"

namespace Tovra {
namespace {

using enum PopupRewards::Moment;

class PopupRewardsTest : public GameTest {
 protected:
  PopupRewardsTest() { Boot(); }

  static GameState& State() { return *BaseComponent::gameState(); }
  static PopupRewards& Reveal() { return *PopupRewards::Instance(); }
  static bool IsOpen() { return Screens::IsVisible("PopupRewards"); }
  // Gems the state already counts but whose reveal has not ended. Waiting reveals are included, so
  // 1 and 2 shown in a row give 3.
  static double Held() { return RewardManager::GetCachedAmount(ERewardType::Gems); }
  // Finds inactive parts too, which the check for a hidden Banner needs. The name must exist, as
  // the result is dereferenced at once.
  static Engine::SceneObject& Part(std::string_view name) {
    return *Engine::FindNamed(Reveal().Object(), name, Engine::Among::All);
  }
  static const std::string& Text(std::string_view name) {
    return Engine::FindBelow<Engine::Label>(Part(name), Engine::Among::All)->Text();
  }
  static RewardsSource Gems(int amount) {
    return RewardsSource(ERewardSourceType::DAILY_REWARD, "test").Add(ERewardType::Gems, amount);
  }
  void RunTo(PopupRewards::Moment moment) {
    RunUntil([&] { return Reveal().CurrentMoment() == moment; });
  }

  int hidden = 0;
  const std::function<void()> countHidden = [this] { hidden++; };
};

// Both gifts are in the state before the first card turns, so the count is 5 + 2 + 3 = 10 from the
// start. The reveal has to work out its own running totals: 5 to 7 on the first card, 7 to 10 on
// the second.
TEST_F(PopupRewardsTest, EachCardCountsUpToWhatThePlayerOwnsByThen) {
  const std::string key = GameSettingsManager::Settings().Strains.at(5)->Key;
  StrainState& card = *State().FindOrCreateStrainState(key);
  card.AwardCards(5, "test");
  RewardManager::GiveRewards(RewardsSource(ERewardSourceType::TRADE, "test")
                                 .Add({key, ERewardType::StrainCard, 2})
                                 .Add({key, ERewardType::StrainCard, 3}));
  EXPECT_EQ(card.CardCount(), 10);
  for (const auto& [before, after] : {std::pair("5/", "7/"), {"7/", "10/"}}) {
    RunTo(CardTurns);
    EXPECT_THAT(Text("BlueBar"), testing::StartsWith(before));
    RunTo(CardRests);
    RunFor(1.1);
    EXPECT_THAT(Text("BlueBar"), testing::StartsWith(after));
    Reveal().Tapped();
  }
  RunTo(Summary);
  RunFor(1);
  std::vector<std::string> summary;
  // A dealt card keeps the total of its own turn, so the first stays at 7 although 10 are owned by
  // now.
  for (const auto& dealt : Engine::FindAllBelow<PopupRewardsSummaryCardWidget>(Reveal().Object()))
    summary.push_back(
        Engine::FindBelow<Engine::Label>(*Engine::FindNamed(dealt->Object(), "BlueBar", Engine::Among::All),
                                         Engine::Among::All)
            ->Text());
  EXPECT_THAT(summary, testing::ElementsAre(testing::StartsWith("7/"), testing::StartsWith("10/")));
}

// The number owned cannot tell what is new: the second round starts with no cards in the
// inventory, just like the first, and must still show no banner.
TEST_F(PopupRewardsTest, OnlyWhatIsNewIsCalledNewEvenWhenAllCardsWereSpent) {
  const std::string key = GameSettingsManager::Settings().Strains.at(5)->Key;
  for (const bool isNew : {true, false}) {
    RewardManager::GiveRewards(
        RewardsSource(ERewardSourceType::TRADE, "test").Add({key, ERewardType::StrainCard, 3}));
    RunTo(CardRests);
    EXPECT_EQ(Part("Banner").IsActiveInTree(), isNew);
    Reveal().Hide();
    State().Business->InventoryState.Erase("sc" + key);
  }
}

TEST_F(PopupRewardsTest, ItMayCloseAtAnyMomentAndChangesNoBalance) {
  // Closes after 0, 23, 46 and so on up to 391 frames. Taps come 50 frames apart, so the closes
  // fall at changing distances from a tap, and round 0 closes before a single frame has run.
  for (int frame = 0; frame < 400; frame += 23) {
    const int gems = State().Gems();
    const auto crate = Bench::SampleCrate("crate1", true);
    RewardManager::GiveRewards(crate);
    EXPECT_EQ(State().Gems(), gems + 25);
    EXPECT_EQ(Held(), 25);
    for (int passed = 0; passed < frame; passed++) {
      if (passed % 50 == 49) Reveal().Tapped();
      RunFrames();
    }
    Reveal().Hide();
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(Held(), 0);
    EXPECT_EQ(State().Gems(), gems + 25);
  }
}

TEST_F(PopupRewardsTest, OneThatComesMeanwhileWaitsForItsTurnUnlessAllScreensClose) {
  const auto show = [&](int gems) { RewardManager::ShowPopupForRewards(Gems(gems), countHidden); };
  show(1);
  show(2);
  EXPECT_EQ(Held(), 3);
  EXPECT_TRUE(Engine::Audio::Current().IsMusicPaused());
  Reveal().Hide();
  EXPECT_EQ(hidden, 1);
  EXPECT_EQ(Held(), 2);
  RunTo(CardRests);
  EXPECT_TRUE(IsOpen());
  EXPECT_TRUE(Engine::Audio::Current().IsMusicPaused());

  show(4);
  Screens::HideAll();
  // One from the first reveal, one from the second, which was showing, and one from the third,
  // which never got its turn: HideAll empties the queue as well.
  EXPECT_EQ(hidden, 3);
  EXPECT_EQ(Held(), 0);
  EXPECT_FALSE(IsOpen());
  RunFrames(2);
  EXPECT_FALSE(Engine::Audio::Current().IsMusicPaused());

  // The callback asks for a new reveal while the old one is being hidden. The new one must survive
  // that closing, with its 8 gems held and the 1 released.
  RewardManager::ShowPopupForRewards(Gems(1), [&] { show(8); });
  Reveal().Hide();
  EXPECT_TRUE(IsOpen());
  EXPECT_EQ(Held(), 8);
}

TEST_F(PopupRewardsTest, WhatAMessageTellsOfComesAfterIt) {
  for (const bool closesAll : {false, true}) {
    Screens::Show("PopupMessage", {.Title = "Welcome back!"});
    RewardManager::ShowPopupForRewards(Gems(1), countHidden);
    RunFrames(2);
    EXPECT_FALSE(IsOpen());
    closesAll ? Screens::HideAll() : Screens::Hide("PopupMessage");
    EXPECT_EQ(IsOpen(), !closesAll);
    Reveal().Hide();
    // After HideAll the reveal is gone already, and the Hide above must not run the callback a
    // second time. Zero is put back for the next round.
    EXPECT_EQ(std::exchange(hidden, 0), 1);
    EXPECT_EQ(Held(), 0);
  }
}

TEST_F(PopupRewardsTest, FranticTapsLeadToTheSummaryAndOutOfIt) {
  RewardManager::ShowPopupForRewards(Bench::SampleCrate("crate6", true), countHidden);
  Engine::RandomGenerator random(3);
  const Engine::Vector2 middle = Reveal().transform().WorldBounds().Center();
  for (int tap = 0; tap < 600 && IsOpen(); tap++) {
    finger.Tap(middle + Engine::Vector2{random.Range(-900.0f, 900.0f), random.Range(-500.0f, 500.0f)});
  }
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(hidden, 1);
}

TEST_F(PopupRewardsTest, AMissingStrainHasNoCardAndHoldsUpNothing) {
  RewardsSource source(ERewardSourceType::TRADE, "test");
  source.Add({"Nobody", ERewardType::StrainCard, 2});
  // With no card to show, the callback runs before the call returns, so whoever waits for it is
  // not left waiting.
  RewardManager::ShowPopupForRewards(source, countHidden);
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(hidden, 1);
  RewardManager::ShowPopupForRewards(source.Add(ERewardType::Gems, 4));
  RunTo(CardRests);
  EXPECT_EQ(Text("Title"), "Gems");
  Reveal().Tapped();
  RunTo(Summary);
}

TEST_F(PopupRewardsTest, TheStoresGemsComeAsCardsOfGemsAloneWithoutASummary) {
  const RewardsSource source = Gems(4).Add(ERewardType::Tokins, 2);
  Reveal().ShowForModel(std::make_unique<PopupRewardsModel>(PopupRewardsModel::OfStoreGems(source)));
  for (const char* amount : {"x4", "x2"}) {
    RunTo(CardRests);
    EXPECT_EQ(Text("Title"), "Gems");
    EXPECT_EQ(Text("Amount"), amount);
    Reveal().Tapped();
  }
  RunTo(Summary);
  RunFor(1);
  EXPECT_THAT(Engine::FindAllBelow<PopupRewardsSummaryCardWidget>(Reveal().Object()), testing::IsEmpty());
  EXPECT_TRUE(Part("CloseButton").IsActiveInTree());
}

TEST_F(PopupRewardsTest, TheSummaryIsDealtCardByCardUnlessATapHurriesIt) {
  constexpr int Cards = 6;
  const auto landed = [] {
    return std::ranges::count_if(
        Engine::FindAllBelow<PopupRewardsSummaryCardWidget>(Reveal().Object()), [](const auto& card) {
          return Engine::FindNamed(card->Object(), "Sheet")->transform().Scale().X > 0;
        });
  };
  const auto deal = [&] {
    RewardManager::ShowPopupForRewards(Bench::SampleRewards(Cards), countHidden);
    Reveal().Skip();
    RunFrames(3);
    EXPECT_EQ(landed(), 1);
  };
  deal();
  RunFor(0.4);
  EXPECT_GT(landed(), 1);
  EXPECT_LT(landed(), Cards);
  RunFor(1.5);
  EXPECT_EQ(landed(), Cards);
  Reveal().Hide();

  deal();
  Reveal().Tapped();
  // No frame has run since the tap, so the tap itself must land all six.
  EXPECT_EQ(landed(), Cards);
  EXPECT_TRUE(IsOpen());
  EXPECT_EQ(hidden, 1);
}

TEST_F(PopupRewardsTest, OnceItHasRunItsCardsNeedNoMemory) {
  // Taps come at least 40 frames apart, so 1200 frames turn at most 30 cards. That is fewer than
  // the 36 given, and the cards cannot run out before the jump to the summary.
  constexpr int Frames = 1200;
  constexpr int FramesOfSummary = 120;
  constexpr int FramesPerCard = 40;
  const auto countFrames = [&] {
    RewardManager::ShowPopupForRewards(Bench::SampleRewards(36));
    RunFrames(2);
    int allocating = 0;
    for (int frame = 0; frame < Frames + FramesOfSummary; frame++) {
      if (Reveal().CurrentMoment() == CardRests && frame % FramesPerCard == 0) Reveal().Tapped();
      if (frame == Frames) {
        Reveal().Skip();
        RunFrames(2);
      }
      if (AllocationsDuring([&] { RunFrames(); }) > 0) allocating++;
    }
    Reveal().Hide();
    RunFor(5);
    return allocating;
  };
  // The first run may allocate what is kept for later, so its count is dropped. The second must
  // stay below 1200 / 40 = 30, about what one allocating frame per card would come to.
  countFrames();
  // The floor below it goes on, saves the game and lets birds fly past.
  EXPECT_LT(countFrames(), Frames / FramesPerCard) << "each card needs memory of its own";
}

}  // namespace
}  // namespace Tovra
