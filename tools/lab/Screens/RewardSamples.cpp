/*
 * Registers samples of the rewards window, each halted at a chosen moment. An opener takes a
 * source of rewards from the bench or fills one itself, and passes it to Reveal. That gives the
 * rewards and then drives the window with taps and short runs of the application until the wanted
 * moment has come.
 */
#include "bench/samples/SampleRewards.h"
#include "engine/Application/Application.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/StrainSetting.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using enum PopupRewards::Moment;

// Goes on to that card, or to the end.
void Reveal(const RewardsSource& source, PopupRewards::Moment moment, int cards = 1) {
  RewardManager::GiveRewards(source);
  PopupRewards& reveal = *PopupRewards::Instance();
  // `shown` grows only on a check that finds the wanted moment, because `||` stops at a true left
  // side. With two cards, the first match makes it 1, which is below 2, so the loop taps and runs
  // on; the second makes it 2 and ends it. This counts cards only as long as a tap leaves
  // CardRests before the next check.
  for (int shown = 0; reveal.CurrentMoment() != moment || ++shown < cards;) {
    // Only a resting card is tapped; through the other moments the window advances by running time
    // alone.
    if (reveal.CurrentMoment() == CardRests) reveal.Tapped();
    Engine::Application::Current().RunFor(0.05);
  }
  Engine::Application::Current().RunFor(1.2);
}

const ScreenSampleRegistration RewardReveals[] = {
    {"PopupRewards crate",
     [](bool isLong) {
       Reveal(::Bench::SampleCrate(isLong ? "managers2" : "crate1", false), isLong ? CrateOpens : CrateWaits);
     }},
    {"PopupRewards card",
     [](bool isLong) { Reveal(::Bench::SampleCrate("crate3", false), CardRests, isLong ? 3 : 2); }},
    {"PopupRewards rare card",
     [](bool isLong) { Reveal(::Bench::SampleCrate("crate6", true), CardRests, isLong ? 3 : 2); }},
    {"PopupRewards event",
     [](bool) {
       // Tied to the first event's key, where the other sources built here pass "1". The settings
       // must hold at least one event, since front() of an empty list is undefined.
       RewardsSource source(ERewardSourceType::DAILY_REWARD, "sample", ERewardDisplayType::POPUP,
                            GameSettingsManager::Settings().Events.front()->Key);
       Reveal(source.Add(ERewardType::Gems, 12), CardRests);
     }},
    {"PopupRewards avatar",
     [](bool isLong) {
       const auto& avatars = GameSettingsManager::Settings().AvatarSettings;
       RewardsSource source(ERewardSourceType::DAILY_REWARD, "sample", ERewardDisplayType::POPUP, "1");
       Reveal(source.Add({.Id = (isLong ? avatars.front() : avatars.back())->Key,
                          .RewardType = ERewardType::Avatar,
                          .Amount = 1,
                          .HasUnlocked = !isLong}),
              CardRests);
     }},
    {"PopupRewards event end",
     [](bool isLong) {
       const GameSettings& settings = GameSettingsManager::Settings();
       RewardsSource source(ERewardSourceType::EVENT_LEADERBOARD, "sample", ERewardDisplayType::POPUP, "1");
       // This entry and the next share their id and type and differ in amount and flags: 640
       // converted, 150 from the leaderboard.
       source.Add({.Id = "Tokins", .RewardType = ERewardType::Tokins, .Amount = 640, .IsConverted = true});
       source.Add(
           {.Id = "Tokins", .RewardType = ERewardType::Tokins, .Amount = 150, .IsFromLeaderboard = true});
       source.Add({settings.ConsumableBoosts.front()->Key, ERewardType::Boost, 2});
       source.Add({settings.Strains.front()->Key, ERewardType::StrainCard, 40});
       // The short form stops at the first card, while the long one taps through the cards up to
       // the summary.
       Reveal(source, isLong ? Summary : CardRests);
     }},
    {"PopupRewards summary", [](bool isLong) { Reveal(::Bench::SampleRewards(isLong ? 36 : 4), Summary); }},
};

}  // namespace
}  // namespace Tools::Lab
