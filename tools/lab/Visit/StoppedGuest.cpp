/*
 * Kills the guest's game at awkward moments of a visit and checks that he gets home with his
 * business whole. The games are told apart by their gems alone, so the scenarios note the gems at
 * home and, where he plays there, those at the host's, and compare them after each start. The
 * host's part is played by raising the event that a saved game was replaced, which sends the guest
 * back to the start.
 */
#include "tools/lab/Visit/StoppedGuest.h"

#include <algorithm>
#include <cstdio>

#include "bench/samples/Furnishing.h"
#include "engine/Storage/Preferences.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Managers/GameStateManager.h"
#include "game/Online/Whereabouts.h"
#include "game/Saving/BackupFile.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Expect.h"
#include "tools/lab/Phone.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Visit/Neighbourhood.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// The preloader must be gone as well, since the game's scene alone doesn't mean that the start is
// over.
bool IsPlaying() { return GameScene::Instance() && !PreloaderScene::Instance(); }

void Restart(Phone& guest) {
  guest.Kill();
  guest.TurnOn();
}

// His gems at home and on the host's server, where he is.
std::pair<int, int> PlayThere(Phone& guest) {
  guest.ForgetServer();
  guest.TurnOn();
  ::Bench::BuildBusiness({});
  const int atHome = State().Gems();
  AcceptInvitation(guest, Neighbourhood::Host, "HOSTIL");
  guest.RunUntil("he plays there", IsPlaying);
  guest.RunFor(2);
  // Sets the game there apart from the one at home: if both began with 20 gems, there would be 797
  // against 20.
  State().AddGems(777, false, "test");
  const int there = State().Gems();
  // Off and on again, so that the callers begin with a game there that has been saved and loaded.
  guest.TurnOff();
  guest.TurnOn();
  return {atHome, there};
}

// Until he is where that leads, however often he is killed.
void KillAfter(Phone& guest, int frames, const char* button) {
  guest.Touch(button);
  guest.RunFrames(frames);
  Restart(guest);
}

// Files that can't be read as a game are passed over.
bool HasGameWith(int gems) {
  return std::ranges::any_of(OtherGame::All(), [gems](const OtherGame::Path& file) {
    const OtherGame::Found found = OtherGame::Read(file);
    return found.Game && found.Game->Gems() == gems;
  });
}

}  // namespace

void StopANewcomer(int seed) {
  std::puts("The host's game ends the guest's before it is there");
  Neighbourhood servers;
  Phone guest("Gustav", seed, servers.Home);
  guest.ForgetServer();
  guest.TurnOn();
  ::Bench::BuildBusiness({});
  const int gems = State().Gems();
  AcceptInvitation(guest, Neighbourhood::Host, "HOSTIL");
  // AcceptInvitation returns as soon as the meeting place has changed, so this cuts short the
  // first start there.
  Restart(guest);
  // After a start that was cut short, the next one waits at the doorstep before it loads any game.
  Expect(!GameStateManager::Instance(), "nothing that the host has sent is read");
  guest.Tap("Doorstep/Alone");
  guest.RunUntil("he is home", IsPlaying);
  guest.RunFor(3);
  // He never played there, so no second game came about and he must not be asked to choose.
  Expect(State().Gems() == gems && !Screens::IsVisible("PopupOtherGame"),
         "his business is there, and no other to choose");
  guest.TurnOff();
}

void StopAGuest(int framesUntilKilled, int seed) {
  std::printf("The host ends each start, and the guest is killed %d frames after each step home\n",
              framesUntilKilled);
  Neighbourhood servers;
  Phone guest("Gustav", seed, servers.Home);
  const auto [atHome, there] = PlayThere(guest);
  GameEvents::Trigger_SavedGameReplaced();
  // The kill has to fall within the start, because it is an unfinished start that brings up the
  // doorstep.
  guest.RunUntil("the start", [] { return static_cast<bool>(PreloaderScene::Instance()); });
  Restart(guest);
  Expect(!GameStateManager::Instance(), "nothing that the host has sent is read");
  KillAfter(guest, framesUntilKilled, "Doorstep/Alone");
  // After few frames the step home may not have been saved yet. He is then still away, stands at
  // the doorstep again and has to tap once more.
  if (Whereabouts::Current().IsAway()) guest.Tap("Doorstep/Alone");
  guest.RunUntil("he may choose", [] { return Screens::IsVisible("PopupOtherGame"); });
  Expect(State().Gems() == atHome, "his game at home is as it was");

  constexpr const char* Choice = "PopupOtherGame/OtherInfo/Answer";
  KillAfter(guest, framesUntilKilled, Choice);
  // Both outcomes are right, depending on whether the choice was saved before the kill. The copy
  // of there is for compilers that don't let a lambda capture a structured binding directly.
  guest.RunUntil("he plays or is asked again", [&, there = there] {
    return State().Gems() == there || Screens::IsVisible("PopupOtherGame");
  });
  if (State().Gems() != there) {
    Expect(State().Gems() == atHome, "the game before goes on until the other one has");
    guest.Tap(Choice);
  }
  // The chosen game is on trial at first. Waiting until that is over makes the next restart a test
  // of a settled choice.
  guest.RunUntil("his game of the visit goes on", [there = there] {
    return IsPlaying() && State().Gems() == there && !OtherGame::IsOnTrial();
  });
  Restart(guest);
  guest.RunFor(3);
  Expect(State().Gems() == there && !Screens::IsVisible("PopupOtherGame"),
         "it still does after the next start");
  // Choosing the game of the visit must not cost him the other: it still has to be found among the
  // saved ones.
  Expect(HasGameWith(atHome), "the one from home is kept");
  guest.TurnOff();
}

void DamageTheGame(int seed) {
  std::puts("The guest's game on the host's server can't be read any more");
  Neighbourhood servers;
  Phone guest("Gustav", seed, servers.Home);
  const int atHome = PlayThere(guest).first;
  // Which would save it once more.
  GameStateSaveManager::ClearAllPlayerData();
  // Ends within a string, so it can't be parsed as JSON.
  constexpr const char* CutShort = R"({"clid":"1)";
  Engine::Preferences::Current().SetString(LocalCopies::GameDataPrefsKey, CutShort);
  // Both copies are damaged, as a sound backup could otherwise stand in for the broken one.
  BackupFile::Current().Write(CutShort);
  GameEvents::Trigger_SavedGameReplaced();
  // No start was killed here, so the way home is offered by the preloader itself and not by the
  // doorstep.
  guest.Tap("PreloaderScene/Alone");
  guest.RunUntil("he is home", IsPlaying);
  guest.RunFor(5);
  Expect(State().Gems() == atHome && !Screens::IsVisible("PopupOtherGame"),
         "his business is there, and no other to choose");
  guest.TurnOff();
}

}  // namespace Tools::Lab
