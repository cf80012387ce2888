/*
 * Opens the profile, name and avatar popups for players who have come more or less far.
 * ComeAsFarAs derives the whole progress from a number of towns, WinAvatars hands out avatars, and
 * Become sets the name and the picture. They overwrite the one running game, so they must be
 * called before the popup is shown. For a friend's profile the game takes on another identity for
 * a moment, sends its state to the server, and then returns to its own player id.
 */
#include "game/Core/BaseComponent.h"
#include "game/Core/RateMarks.h"
#include "game/Online/ApiRequest.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// W is among the widest letters, so this tries the width of a name field as well as its length.
constexpr const char* LongestName = "WWWWWWWWWWWWWWWWWWWW";

GameState& Game() { return *BaseComponent::gameState(); }

// With so many towns, and the share of the cards that belongs to them.
void ComeAsFarAs(int towns) {
  const GameSettings& settings = GameSettingsManager::Settings();
  // Counts down over the towns of all countries in their order. With 2 towns the first two are
  // unlocked and all later ones locked again, so a call can also take progress back. The tutorial
  // is passed over and uses up nothing.
  int left = towns;
  for (const auto& country : settings.Countries) {
    const auto& record = Game().FindOrCreateCountryState(country->Id);
    // A country earns only if towns are left when its turn comes. The sum is divided by the first
    // digit of its id, so country 3 gets about 1.4e15; the lower bound of 1 keeps an id of 0 from
    // dividing by zero.
    record->LifeTimeEarning = left > 0 ? 4.21e15 / std::max<std::size_t>(country->Id.front() - '0', 1) : 0;
    for (const std::string& id : country->Locations) {
      if (id != "Tutorial") Game().FindOrCreateLocationState(id)->IsUnlocked = left-- > 0;
    }
  }
  // The comparison yields level 1 or 0. With 16 towns the limit is 960, which the first 28 strains
  // stay under, as 27 times 35 is 945; for the managers it is 768, enough for 22. With no towns
  // nobody has a card.
  for (std::size_t index = 0; index < settings.Strains.size(); index++)
    Game().FindOrCreateStrainState(settings.Strains[index]->Key)->Level = index * 35 < towns * 60u;
  for (std::size_t index = 0; index < settings.Managers.size(); index++)
    Game().FindOrCreateManagerState(settings.Managers[index]->Key)->Level = index * 35 < towns * 48u;
  // Cleared first, or the trophies of a player who had come further would remain.
  Game().Challenges->AllEventCompletedState.clear();
  for (int cup = 0; cup < towns; cup++) {
    Game().Challenges->FindOrCreateEventCompletedState("event" + std::to_string(cup),
                                                       "Trophy" + std::to_string(cup % 4 + 1));
  }
  Game().Totals->TimeSpentInGame = towns * 65'432.0;
  Game().Business->SkillPoints = towns * 5;
  RateMarks::EverythingChanged();
}

void WinAvatars(std::size_t count) {
  Game().Account->PlayerAvatars.clear();
  for (const auto& avatar : GameSettingsManager::Settings().AvatarSettings) {
    // The size is checked anew for each avatar, so adding stops at the count, or earlier if the
    // settings run out. Keys that end in " Manager" are passed over, and a count of 0 only empties
    // the list.
    if (Game().Account->PlayerAvatars.size() < count && !avatar->Key.ends_with(" Manager"))
      Game().Account->CreateAvatarState(avatar->Key);
  }
}

void Become(const std::string& name, const std::string& avatar) {
  Game().Account->SetPlayerName(MarkedLanguage::MadeUp(name), false);
  Game().Account->AvatarSelection = avatar;
}

void ShowOwn(bool isLong) {
  ComeAsFarAs(isLong ? 35 : 16);
  WinAvatars(isLong ? 18 : 6);
  Become(isLong ? LongestName : "BuddLeaf", isLong ? "Outfit-Manager20" : "avatar-cat");
  Screens::Show("PopupProfile");
}

// Somebody else tells the server of his game from this one, and is then looked up.
void ShowFriend(bool isLong) {
  const std::string own = Game().Account->PlayerID();
  const std::string id = isLong ? "a-friend-of-long-standing" : "a-friend";
  // From here until the own id is put back, the game is the friend. The state is saved into the
  // request within that stretch, so it carries the friend's id, towns and name.
  Game().Account->SetPlayerID(id);
  ComeAsFarAs(isLong ? 35 : 22);
  Become(isLong ? LongestName : "LuckyToad", "avatar-frog");
  ApiRequest request("players/avatar/set");
  request.AddField("avatar", Game().Account->AvatarSelection);
  request.AddField("state", GameStateSaveManager::Instance()->Save());
  // The id is captured by copy, as the answer may come after this function has returned. The
  // profile is opened only then, when the server has been told of the friend.
  request.SetCallback([id](const ApiResponse&) { Screens::Show("PopupProfile", {.Key = id}); });
  request.Send();
  Game().Account->SetPlayerID(own);
  // The earlier progress isn't kept, only the id; the player goes on with 14 towns and a fixed
  // name and avatar.
  ComeAsFarAs(14);
  Become("BuddLeaf", "avatar-cat");
}

const ScreenSampleRegistration ProfileSamples[] = {
    {"PopupProfile", ShowOwn, "friends"},
    {"PopupProfile beginner",
     [](bool isLong) {
       ComeAsFarAs(isLong ? 1 : 0);
       Become(isLong ? LongestName : "Mo", "Female Manager 2");
       Screens::Show("PopupProfile");
     },
     "friends"},
    {"PopupProfile friend", ShowFriend, "friends"},
    {"PopupProfile nobody", [](bool) { Screens::Show("PopupProfile", {.Key = "nobody"}); }, "friends"},
    {"PopupChooseName",
     [](bool isLong) {
       Become(isLong ? LongestName : "BuddLeaf", isLong ? "Outfit-Manager20" : "avatar-cat");
       Screens::Show("PopupChooseName");
     },
     "friends"},
    {"PopupChooseName first",
     [](bool) {
       // The name is set directly here, since Become would pass false for the second argument.
       Game().Account->SetPlayerName("", true);
       Screens::Show("PopupChooseName");
     },
     "friends"},
    {"PopupAvatar",
     [](bool isLong) {
       ComeAsFarAs(isLong ? 35 : 8);
       WinAvatars(isLong ? 18 : 6);
       Become("BuddLeaf", isLong ? "Outfit-Manager20" : "avatar-cat");
       Screens::Show("PopupAvatar");
     },
     "friends"},
    {"PopupAvatar beginner",
     [](bool) {
       ComeAsFarAs(1);
       WinAvatars(0);
       Become("BuddLeaf", "Male Manager 1");
       Screens::Show("PopupAvatar");
     },
     "friends"},
};

}  // namespace
}  // namespace Tools::Lab
