/*
 * Watches a video at each place that offers one, under many kinds of trouble, and checks that the
 * reward comes exactly when it is owed and not twice. A Trial measures the player's wealth, starts
 * the video and later compares what came with what was promised. GoWrong goes through the mishaps
 * of a scripted ad network, BeKilled ends the game at a chosen second, and BeKilledDuringSpot does
 * so during the game's own ads. Videos runs them all for each placement, prints one table and
 * throws if any row is wrong.
 */
#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "bench/samples/ScriptedAds.h"
#include "engine/Core/Arguments.h"
#include "engine/Records/EnumNames.h"
#include "game/Ads/AdManager.h"
#include "game/Ads/AdNetwork.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Widgets/VideoReward.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"
#include "tools/lab/Videos/Outsiders.h"
#include "tools/lab/Videos/VideoPlacement.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using ::Bench::PlayedGame;
using ::Bench::ScriptedAds;

// Whoever has watched for so long is paid whatever happens.
constexpr int SecondsThatCount = 20;
constexpr int SecondsOfVideo = 30;
constexpr int SecondsToRestart = 1;
constexpr int SecondsOfAnAbsence = 20 * 3600;

// One video from the tap to the reckoning. What was owned before is kept here and not in the game,
// so a Trial can be reported again after restarts and still compares with the same start.
class Trial {
 public:
  Trial(PlayedGame& played, const VideoPlacement& placement) : _played(played), _placement(placement) {
    Screens::HideAll();
    // The trials of a placement share one game, and what earlier ones have run up must not weigh
    // on this one.
    State().Commerce->TotalAdFailRewardsLast24 = 0;
    const auto button = placement.Offer(played);
    if (!button) throw std::runtime_error(std::string(placement.Name) + " has no button");
    // Offer may set the very cash or count that is measured, so this is read after it, and before
    // the video can pay.
    _before = placement.Wealth();
    _promised = placement.Promised();
    // Twice, as an eager finger might.
    button->Play();
    button->Play();
  }

  void Await() {
    for (int second = 0; AdManager::IsWaitingForRewardedVideo(); second++) {
      // The limit is in simulated seconds. Without it, a video that is never answered would keep
      // this loop running.
      if (second > 200) throw std::runtime_error("a video is never answered");
      _played.game.RunFor(1);
    }
  }

  // False unless all that was owed came, and came once.
  bool Report(TextTable& table, const std::string& how, bool isOwed, bool mayCome) const {
    const double came = _placement.Wealth() - _before;
    const double tolerance = _promised * 0.02;
    const bool hasCome = std::abs(came - _promised) <= tolerance;
    // With 20 promised, the tolerance is 0.4. If owed, 19.8 is right, while 0 and a double 40 are
    // wrong. If not owed, about 0 is right, and about 20 as well when mayCome is set. A part such
    // as 10 is wrong in any case.
    const bool isRight = isOwed ? hasCome : std::abs(came) <= tolerance || (mayCome && hasCome);
    table.AddRow(
        {_placement.Name, how, Amount(isOwed ? _promised : 0), Amount(came), isRight ? "" : "WRONG"});
    return isRight;
  }

 private:
  PlayedGame& _played;
  const VideoPlacement& _placement;
  double _before = 0;
  double _promised = 0;
};

bool GoWrong(PlayedGame& played, const VideoPlacement& placement, TextTable& table) {
  bool isRight = true;
  // Counts through the enum's values, so AnswersOnAThread has to remain the last and the values
  // must have no gaps, or some mishap would not be tried.
  for (int way = 0; way <= static_cast<int>(ScriptedAds::Mishap::AnswersOnAThread); way++) {
    const auto mishap = static_cast<ScriptedAds::Mishap>(way);
    ScriptedAds ads(mishap);
    Trial trial(played, placement);
    trial.Await();
    // What comes too late changes nothing.
    played.game.RunFor(12);
    // &= evaluates its right side even after a failure, so the row still reaches the table.
    isRight &=
        trial.Report(table, std::string(Engine::EnumName(mishap)), ScriptedAds::OwesReward(mishap), false);
    if (GameStateManager::LostFocusReason != GameStateManager::AppBackgroundReason::Unknown)
      throw std::runtime_error("the game believes that it is still away for a video");
  }
  return isRight;
}

// The next start pays, and the one after that does not pay again.
bool BeKilled(PlayedGame& played, const VideoPlacement& placement, int second, int secondsAway,
              TextTable& table) {
  ScriptedAds ads;
  ads.VideoSeconds = SecondsOfVideo;
  const Trial trial(played, placement);
  played.game.RunFor(second);
  played.Restart(secondsAway, true);
  played.game.RunFor(5);
  Screens::HideAll();
  // Before these 20 seconds a reward may come or stay away, as mayCome is passed below, but it
  // must come whole and once.
  const bool isOwed = second >= SecondsThatCount;
  const std::string how =
      "killed after " + std::to_string(second) + " s, away for " + std::to_string(secondsAway);
  const bool isRight = trial.Report(table, how, isOwed, true);
  played.Restart(SecondsToRestart);
  played.game.RunFor(5);
  // Compares with the wealth from before the video, so a second payment would show as twice the
  // promise. Report stands before && so that its row is added even if the first one was wrong.
  return trial.Report(table, "and started again", isOwed, true) && isRight;
}

// The game's own spots are seen by the game, so only what was seen counts, however long the player is gone.
bool BeKilledDuringSpot(PlayedGame& played, const VideoPlacement& placement, TextTable& table) {
  // Away for longer than the spot lasts: a game that took the absence for watching would pay at 5
  // % and be marked as wrong.
  constexpr int SecondsLongerThanAnySpot = 36;
  bool isRight = true;
  for (const auto& [percent, isOwed] : {std::pair(5, false), {95, true}}) {
    const Trial trial(played, placement);
    played.RunUntil([] { return Screens::IsVisible("PopupFakeAd"); });
    // Multiplied before it is divided, since percent / 100 would be 0 in whole numbers. Of a spot
    // of 20 seconds, 5 % is 1 second and 95 % is 19.
    played.game.RunFor(AdNetwork::Current()->VideoSeconds() * percent / 100);
    played.Restart(SecondsLongerThanAnySpot, true);
    played.game.RunFor(5);
    Screens::HideAll();
    isRight &= trial.Report(table, "killed at " + std::to_string(percent) + " % of a spot", isOwed, false);
  }
  return isRight;
}

}  // namespace

void Videos(Engine::Arguments& arguments) {
  if (arguments.TakeFlag("--partners")) {
    arguments.ExpectEnd();
    if (!HearOnlyOfWhoeverConsents()) throw std::runtime_error("partners hear what they must not");
    return;
  }
  const std::string only = arguments.TakeText("--only").value_or("");
  // At least 1, or the loop over the seconds below would not advance.
  const int step = std::max(1, static_cast<int>(arguments.TakeNumber("--every").value_or(1)));
  arguments.ExpectEnd();
  TextTable table({"offer", "what goes wrong", ">promised", ">came", ""});
  bool isRight = true;
  for (const VideoPlacement& placement : VideoPlacement::All()) {
    if (std::string_view(placement.Name).find(only) == std::string_view::npos) continue;
    PlayedGame played;
    ::Bench::Furnish(played, {.Rooms = 1, .Level = 30});
    isRight &= GoWrong(played, placement, table);
    // The bound lies one step past the video's end, so the last kill comes when all of it has run:
    // in steps of 7 the kills fall at 7, 14, 21, 28 and 35 seconds.
    for (int second = step; second < SecondsOfVideo + step; second += step)
      isRight &= BeKilled(played, placement, second, SecondsToRestart, table);
    isRight &= BeKilled(played, placement, SecondsThatCount, SecondsOfAnAbsence, table);
    isRight &= BeKilledDuringSpot(played, placement, table);
  }
  // Printed before the throw, so the rows marked as wrong can be read when the verb fails.
  table.Print();
  if (!isRight) throw std::runtime_error("not every video keeps its promise");
}

}  // namespace Tools::Lab
