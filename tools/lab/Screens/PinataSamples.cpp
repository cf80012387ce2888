/*
 * Opens the pinata popups, nearly all of them on a freshly made bash. Begin builds the team's
 * room, files it as the sample answer to the state request, and writes a matching record into the
 * game state. It then has the type handler set up a controller and refresh the roster, and returns
 * the id under which the popup is shown. Sample wraps this for the popups that need nothing more;
 * the news sample switches to another tab afterwards, and the travel popup needs no bash at all.
 */
#include "engine/Scene/Search.h"
#include "game/Core/BaseComponent.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/SideGigs/SideGigRoomResponse.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/SideGigs/PinataSideGigManagerState.h"
#include "game/State/SideGigs/PinataSideGigState.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/SideGigs/PinataSheets.h"
#include "game/UI/Widgets/UITabController.h"
#include "game/Util/JsonHelper.h"
#include "tools/lab/Screens/SampleAnswers.h"
#include "tools/lab/Screens/SamplePlayers.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Words/MarkedLanguage.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Engine::MakePtr;

constexpr std::int64_t Hour = 3600;
// An invited player gets no team id, and an ended bash has an end time that has passed; in
// between, the player has a team and time left.
enum class Standing { Invited, Playing, Ended };

// Ten in a team, of whom two have burst a pinata.
SideGigRoomResponse MakeRoom(bool isLong) {
  const char* const* names = isLong ? LongNames : ShortNames;
  const std::int64_t now = TimeManager::Time();
  SideGigRoomResponse room;
  room.Result = "ok";
  room.UpdatedTs = now * 1000;
  room.TeamId = "sample";
  room.Pool = isLong ? 7'499 : 4'460;
  // The player is the second in the roster. There are five names and avatars for ten places, so
  // place 7 looks like place 2 but has its own id. The contributions fall by whole-number
  // division: 1210, 605, 403 and so on down to 121 in the short variant.
  for (int place = 0; place < 10; place++) {
    auto& member = *room.Roster.emplace_back(MakePtr<SideGigTeamMemberResponse>());
    member.PlayerId =
        place == 1 ? BaseComponent::gameState()->Account->PlayerID() : "mate-" + std::to_string(place);
    member.Nickname = MarkedLanguage::MadeUp(names[place % 5]);
    member.Avatar = Avatars[place % 5];
    member.Contribution = (isLong ? 123'456 : 1'210) / (place + 1);
  }
  for (int bat = 0; bat < (isLong ? 6 : 4); bat++) {
    auto& charge = *room.Charges.emplace_back(MakePtr<SideGigCharge>());
    charge.ChargeId = std::to_string(bat);
    // Only the last of the four bats in the short variant gets level 1; the six of the long one
    // all stay at 0.
    charge.Level = bat == 3 && !isLong;
    for (const int points : {10, 15, 20})
      charge.Values.emplace_back(MakePtr<SideGigChargeValue>())->Points = points;
  }
  for (int news = 0; news < 12; news++) {
    // The roster has ten members and the log twelve entries, so entries 10 and 11 start over with
    // the first two. Each third entry is a burst: 2, 5, 8 and 11, the last of which is the
    // player's own.
    const SideGigTeamMemberResponse& member = *room.Roster[news % 10];
    auto& entry = *room.LogPage.emplace_back(MakePtr<SideGigLogEntryResponse>());
    const bool isBurst = news % 3 == 2;
    entry.EntryId = std::to_string(news);
    entry.Type = isBurst ? SideGigLogEntryResponse::ObjectiveType : SideGigLogEntryResponse::ScoreType;
    entry.PlayerId = member.PlayerId;
    entry.Nickname = member.Nickname;
    entry.Avatar = member.Avatar;
    // The gaps widen with the square: entry 1 is ten minutes old, entry 2 forty, and entry 11 a
    // little over twenty hours. The entries thus run from the newest to the oldest.
    entry.Ts = now - news * news * 600;
    entry.Amount = isLong ? 12'345 : 65;
    entry.SessionId = std::to_string(news);
    entry.ObjectiveId = isLong ? "star" : "hen";
    entry.GrabSlots = 5;
    entry.GrabAmount = isLong ? 15 : 10;
    entry.GrabCap = 1;
  }
  return room;
}

// Each in a bash of its own, so that none has to clean up after another.
std::string Begin(Standing standing, bool isLong) {
  // Counts on through the whole run of the program, which gives sample-1, sample-2 and so on.
  static int count = 0;
  const std::string id = "sample-" + std::to_string(++count);
  // Filed before the roster is refreshed at the end, so the answer is in place by then.
  SampleAnswers["players/sidegig/state"] = JsonHelper::Serialize(MakeRoom(isLong));
  const bool hasEnded = standing == Standing::Ended;
  const std::int64_t end = TimeManager::Time() + (hasEnded ? -3600 : 32 * 3600);
  auto& bashes = BaseComponent::gameState()->Challenges->PinataSideGigs;
  // A game that has never had a bash may lack this record.
  if (!bashes) bashes = MakePtr<PinataSideGigManagerState>();
  const auto record = MakePtr<PinataSideGigState>();
  bashes->States.Set(id, record);
  if (standing != Standing::Invited) record->Team->TeamId = "sample";
  record->Team->TeamCandies = 4'460;
  record->Team->PlayerCandies = 940;
  record->Pinata->CurrentPinataIndex = isLong ? 4 : 1;
  record->Pinata->DamageDone = 75;
  record->Pinata->PersonalBustCount = isLong && hasEnded ? 1 : 6;
  // The claimed rewards are the first ones without a gap: 0 to 3 once the bash has ended, 0 to 6
  // otherwise.
  for (int reward = 0; reward < (hasEnded ? 4 : 7); reward++)
    record->Reward->ClaimedNodeIndexes.push_back(reward);
  record->Bat->GoldenBatCooldownRemaining = isLong ? 0 : 14'280;
  SideGigSetting setting;
  setting.Key = id;
  setting.SideGigBalanceId = "bash";
  setting.TypeRaw = "Pinata";
  setting.EndTimestamp = end;
  PinataSideGigTypeHandler& pinatas = *PinataSideGigTypeHandler::Instance();
  // The controller is set up first, since the calls after it refer to the bash by its id alone.
  pinatas.EnsureController(setting);
  // The help would lie over it.
  pinatas.MarkInfoPopupAsShown(id);
  pinatas.RefreshTeamRoster(id);
  return id;
}

ScreenSampleRegistration Sample(const std::string& screen, Standing standing = Standing::Playing) {
  // Both values are captured by copy because the function is kept and called later. Begin runs at
  // each opening and not while the table is built, so every opening gets a new bash.
  const auto open = [screen, standing](bool isLong) {
    Screens::Show(screen, {.Key = Begin(standing, isLong)});
  };
  return {screen, open, "pinata"};
}

const ScreenSampleRegistration PinataSamples[] = {
    Sample("PopupPinataSideGig"),
    Sample("PopupPinataParticipants"),
    {"PopupPinataParticipants news",
     [](bool isLong) {
       Screens::Show("PopupPinataParticipants", {.Key = Begin(Standing::Playing, isLong)});
       // The tabs are looked for below the popup's object, so it has to be shown first.
       Engine::FindBelow<UITabController>(PopupPinataParticipants::Instance()->Object())->SelectTab("Log");
     },
     "pinata"},
    Sample("PopupPinataRewards"),
    Sample("PopupPinataInfo"),
    Sample("PopupPinataInvitation", Standing::Invited),
    Sample("PopupPinataFullBats"),
    Sample("PopupPinataEnd", Standing::Ended),
    {"PopupPinataTravel",
     [](bool isLong) {
       Screens::Show("PopupPinataTravel",
                     {.Key = isLong ? BaseComponent::gameState()->CurrentLocationId : "",
                      .Text = MarkedLanguage::MadeUp(isLong ? "The Longest Valley of the North"
                                                            : "Grandma's backyard")});
     },
     "pinata"}};

}  // namespace
}  // namespace Tools::Lab
