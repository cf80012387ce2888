/*
 * Draws film strips of rewards being revealed in a played game and pastes them below each other.
 * Each strip is made by a callback that lets the game run on and captures a frame; both crates and
 * the summary share one game, so a reveal is hidden before the next begins.
 */
#include "tools/lab/RevealPictures.h"

#include "bench/samples/PlayedGame.h"
#include "bench/samples/SampleRewards.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"
#include "tools/lab/FilmStrip.h"

namespace Tools::Lab {

using namespace Engine;
using namespace Tovra;

Picture DrawRevealFilm(PixelSize size, bool isNear) {
  using enum PopupRewards::Moment;
  constexpr double CommonSeconds = 0.85;
  constexpr double LegendarySeconds = 1;
  constexpr double SecondsToDeal = 1.9;
  ::Bench::PlayedGame played(size);
  const auto open = [&](const RewardsSource& crate, double seconds) {
    RewardManager::GiveRewards(crate);
    PopupRewards& reveal = *PopupRewards::Instance();
    Picture strip = DrawFilmStrip(size, [&] {
      // From near the steps are four times finer: 0.2125 seconds instead of 0.85 for the common
      // crate.
      played.game.RunFor(isNear ? seconds / 4 : seconds);
      Picture picture = Application::Current().Capture();
      const PopupRewards::Moment moment = reveal.CurrentMoment();
      // Tapped only after the capture, so the frame still shows the moment before. A waiting crate
      // is tapped only from near.
      if (moment == CardRests || (isNear && moment == CrateWaits)) reveal.Tapped();
      return picture;
    });
    reveal.Hide();
    // What it has shown flies off.
    played.game.RunFor(2);
    return strip;
  };
  const auto deal = [&] {
    RewardManager::GiveRewards(::Bench::SampleRewards(10));
    PopupRewards::Instance()->Skip();
    return DrawFilmStrip(size, [&] {
      played.game.RunFor(SecondsToDeal / FramesOfFilmStrip);
      return Application::Current().Capture();
    });
  };
  const Picture common = open(::Bench::SampleCrate("crate1", false), CommonSeconds);
  const Picture legendary = open(::Bench::SampleCrate("crate6", true), LegendarySeconds);
  // From near there is no summary; the empty picture adds no height to the film.
  const Picture last = isNear ? Picture() : deal();
  Picture film({common.Size().Width, common.Size().Height + legendary.Size().Height + last.Size().Height});
  Paste(common, film, 0, 0);
  Paste(legendary, film, 0, common.Size().Height);
  if (!isNear) Paste(last, film, 0, common.Size().Height + legendary.Size().Height);
  return film;
}

}  // namespace Tools::Lab
