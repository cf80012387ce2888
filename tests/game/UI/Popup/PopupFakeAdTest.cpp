/*
 * Watches the game's own video spots from loading to reward and checks how they end, which one
 * comes next and how long their pictures are held. Two ways lead in: the popup's Load and Show, or
 * the AdManager, which is asked once it reports a video. Game time is run by hand, so a spot can
 * be left or finished at an exact moment.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "bench/samples/Absence.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Clips/ClipPlayer.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Scene/Search.h"
#include "engine/Sound/Audio.h"
#include "game/Ads/AdManager.h"
#include "game/Core/BaseComponent.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Popup/Prompts/PopupFakeAd.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

using namespace Engine;

class PopupFakeAdTest : public testing::Test {
 protected:
  ~PopupFakeAdTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  // Runs the game until the screen exists, which it need not do right after a start. Callers fetch
  // it again after Restart.
  PopupFakeAd& Screen() {
    played.RunUntil([] { return static_cast<bool>(PopupFakeAd::Instance()); });
    return *PopupFakeAd::Instance();
  }

  Bench::PlayedGame played;
  CapturedLog log{Log::Level::Warning};
};

TEST_F(PopupFakeAdTest, EverySpotPlaysInFullAndComesBackOnlyAfterSixOthersAlsoAcrossARestart) {
  constexpr int Videos = 20;
  constexpr std::size_t Others = 6;
  std::vector<std::string> seen;
  for (int video = 0; video < Videos; video++) {
    if (video == Videos / 2) played.Restart(60);
    PopupFakeAd& screen = Screen();
    // Longer than the 10 seconds a spot may last, so the reward shows that the spot's own length
    // ends the video.
    screen.Seconds = 60;
    bool isRewarded = false;
    screen.Load([](const auto& error) { EXPECT_FALSE(error); });
    screen.Show([&](const AdEvent& event) { isRewarded |= event.What == AdEvent::Kind::Rewarded; });
    SCOPED_TRACE(screen.CurrentSpot());
    // At first there are fewer than six to look back on: the third video is compared with two, the
    // tenth with six.
    const std::size_t recent = std::min(seen.size(), Others);
    EXPECT_EQ(std::count(seen.end() - static_cast<std::ptrdiff_t>(recent), seen.end(), screen.CurrentSpot()),
              0);
    seen.push_back(screen.CurrentSpot());

    played.game.RunFor(0.5);
    const Ref<ClipPlayer> spot = FindBelow<ClipPlayer>(*FindNamed(screen.Object(), "Stage"));
    ASSERT_TRUE(spot);
    EXPECT_GT(spot->Time(), 0);
    EXPECT_GE(spot->Length(), 6);
    EXPECT_LE(spot->Length(), 10);
    for (const ClipMoment& moment : spot->CurrentClip()->Moments) {
      EXPECT_TRUE(Audio::Current().Has(moment.Name)) << moment.Name;
    }

    const bool leavesEarly = video % 3 == 1;
    // Half a second has already run. A spot of 8 seconds is left at 7.8 or watched until 8.1, just
    // past its end.
    played.game.RunFor(spot->Length() - 0.5 - (leavesEarly ? 0.2 : -0.1));
    if (leavesEarly) screen.Hide();
    EXPECT_EQ(isRewarded, !leavesEarly);
    EXPECT_FALSE(spot) << "It is given back.";
  }
  EXPECT_THAT(seen, testing::IsSupersetOf(Screen().Spots));
}

TEST_F(PopupFakeAdTest, ASpotPlaysHalfASecondAfterTheTapAndNoneOfItsPicturesIsHeldAMinuteLater) {
  SpriteLibrary& sprites = SpriteLibrary::Current();
  sprites.LoadAhead({"Spot-"});
  // A name in the library does not prove that the picture is in memory, so its page is asked as
  // well.
  const auto holdsPictures = [&] {
    return std::ranges::any_of(sprites.Names(), [&](const std::string& name) {
      return name.starts_with("Spot-") && sprites.Get(name).Page->IsReady();
    });
  };
  played.RunUntil(AdManager::HasRewardedVideoAd);
  AdManager::ShowRewardedVideo("test", Screen(), {});
  played.game.RunFor(0.5);
  const Ref<ClipPlayer> spot = FindBelow<ClipPlayer>(*FindNamed(Screen().Object(), "Stage"));
  ASSERT_TRUE(spot);
  EXPECT_GT(spot->Time(), 0);
  played.game.Capture();
  EXPECT_TRUE(holdsPictures());
  played.game.RunFor(60);
  EXPECT_FALSE(holdsPictures());
}

TEST_F(PopupFakeAdTest, ACallInTheMiddleOfAVideoCostsNeitherTheVideoNorItsReward) {
  played.RunUntil(AdManager::HasRewardedVideoAd);
  std::vector<bool> answers;
  AdManager::ShowRewardedVideo(
      "test", Screen(), [&](bool isPaid) { answers.push_back(isPaid); }, MakePtr<AdRewardInfo>());
  played.game.RunFor(1);
  // The absence begins one second into the video. The 10 seconds after it cover even the longest
  // spot, and a single true must be the answer.
  Bench::StayAway(played, 7200);
  played.game.RunFor(10);
  EXPECT_THAT(answers, testing::ElementsAre(true));
}

TEST_F(PopupFakeAdTest, WhoeverWatchesManyInADayIsOfferedWhatIsForKeenViewers) {
  SavedCommerce& commerce = *BaseComponent::gameState()->Commerce;
  // Each row is a day: the number of videos, keen before the last one, keen after it. The fifth
  // video makes a viewer keen. A day of four does not take that away at once; the first video of
  // the next day does.
  const std::tuple<int, bool, bool> days[] = {
      {5, false, true}, {5, true, true}, {4, true, true}, {1, true, false}};
  for (const auto& [videos, isKeen, staysKeen] : days) {
    commerce.TotalAdsViewedLast24 = 0;
    for (int video = 1; video <= videos; video++) {
      played.RunUntil(AdManager::HasRewardedVideoAd);
      AdManager::ShowRewardedVideo("test", Screen(), {});
      played.RunUntil([&] { return commerce.TotalAdsViewedLast24 == video; });
      EXPECT_EQ(commerce.IsHighValueViewer, video < videos ? isKeen : staysKeen) << videos << " " << video;
    }
  }
}

}  // namespace
}  // namespace Tovra
