/*
 * Sends a simulated guest from his home server to a host's that spoils its replies, back home, and
 * then to a club's. His standing is read before he leaves, and the ones read at home and at the
 * club are compared with it, so whatever a visit changes for good shows as a difference. Each deed
 * gets its own servers and phone. The scenarios of the web server and of the stopped guest follow
 * with the next seeds.
 */
#include <algorithm>
#include <cstdio>

#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "engine/Core/Arguments.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Friends/ServerMove.h"
#include "game/Managers/Store/PlayMoney.h"
#include "game/Online/ServerSettings.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Expect.h"
#include "tools/lab/Phone.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Verbs.h"
#include "tools/lab/Visit/Neighbourhood.h"
#include "tools/lab/Visit/StoppedGuest.h"
#include "tools/lab/Visit/WebServer.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

constexpr const char* EventId = "eventLemonade";
constexpr const char* Email = "guest@example.com";

// Plain values copied out of the game, so a standing stays as it was when State() later holds
// another game.
struct Standing {
  static Standing Look() {
    const auto& event = EventManager::FindEventState(EventId);
    const auto& balance = EventBalanceStore::Find("Lemonade");
    // The values go to the fields by position, so both lists must keep one order: Gems, Towns and
    // Friends are all int, and a swap would compile. A missing event counts as over, and a balance
    // that is missing or has no managers gives a price of 0.
    return {
        State().Gems(),
        static_cast<int>(std::ranges::count_if(
            State().Business->AllGrowLocationsState,
            [](const auto& location) { return location.second && location.second->IsUnlocked; })),
        event && !event->HasEventEnded(),
        balance && !balance->EventAssignedManagers.empty() ? balance->EventAssignedManagers.front()->Cost : 0,
        static_cast<int>(State().Account->Friends.size()),
        PlayMoney::Instance()->Dollars()};
  }
  void Print(const char* where) const {
    std::printf("  %-8s %6d gems, %d towns, the event %s, a manager there costs %.6g, %d friends, $%.2f\n",
                where, Gems, Towns, IsAtEvent ? "goes on" : "is over", static_cast<double>(PriceAtEvent),
                Friends, Purse);
  }

  int Gems = 0;
  int Towns = 0;
  bool IsAtEvent = false;
  double PriceAtEvent = 0;
  int Friends = 0;
  double Purse = 0;
};

// Whatever stands in his way.
void GoHome(Phone& guest) {
  ServerMove::GoHome();
  guest.RunUntil("he is home and may choose", [] { return Screens::IsVisible("PopupOtherGame"); });
  // PresentInfo is the game already in place, the one from home. OtherInfo, which StopAGuest taps,
  // is the one from the visit.
  guest.Tap("PopupOtherGame/PresentInfo/Answer");
}

// Which settles his purse by the date that he has there.
void PayAndTakeBack(Phone& guest) {
  // A deed may leave him without a loaded game, and then the step is skipped.
  if (!BaseComponent::gameState()) return;
  PlayMoney& purse = *PlayMoney::Instance();
  purse.Pay("sample", 1, {});
  guest.RunFor(1);
  // The payment must leave no trace, since AcceptFrom expects the same purse at home as before.
  for (const PurchaseOrder& order : purse.OpenOrders()) purse.Close(order.Id, true);
  guest.RunFor(1);
}

// On the event's leaderboard, which is saved with his game.
void Compete(Phone& guest) {
  if (!BaseComponent::gameState() || !EventManager::ActivePlayerEvent()) return;
  // Gives the deed with the hundred thousand rivals a tournament to answer for. Its size is what
  // the limit on the saved game in AcceptFrom is measured against.
  EventLeaderboardManager::Instance()->AutoJoinEventTournament(*EventManager::FindEventSetting(EventId), {});
  guest.RunFor(30);
}

void AcceptFrom(const Deed& deed, int seed) {
  std::printf("The host %s\n", deed.Name);
  Neighbourhood servers;
  servers.deed = &deed;
  Phone guest("Gustav", seed, servers.Home);
  guest.ForgetServer();
  guest.TurnOn();
  ::Bench::BuildBusiness({});
  ::Bench::BuildBusiness({.LocationId = "2"});
  ::Bench::JoinEvent(EventId, 3600);
  State().AddGems(5000, false, "test");
  State().Account->PlayerEmail = Email;
  // Copied before he leaves, because State() at the host's is not his game at home. The email is
  // set just above so that there is one to look for.
  const std::string secrets[] = {State().Account->PlayerID(), State().Account->SaveID, Email};
  const Standing before = Standing::Look();
  before.Print("before");

  AcceptInvitation(guest, Neighbourhood::Host, "HOSTIL");
  // Not before he has arrived, as accepting the invitation needs a host that answers. For a deed
  // that doesn't fall silent this only clears the network's rules.
  servers.SilenceHost(deed.FallsSilent);
  guest.RunFor(40);
  if (deed.Check) deed.Check();
  PayAndTakeBack(guest);
  Compete(guest);
  if (BaseComponent::gameState()) Standing::Look().Print("there");
  for (const std::string& secret : secrets) servers.ExpectHostKnowsNot(secret);
  // The hundred thousand rivals come as some 3.2 million characters, so a game that kept them all
  // as sent would break this limit.
  Expect(Engine::Preferences::Current().GetString(LocalCopies::GameDataPrefsKey).size() < 1'000'000,
         "his game there is saved in no time");

  GoHome(guest);
  const Standing home = Standing::Look();
  home.Print("at home");
  // Gems may grow while he is at home, so they have only a lower bound: with 5000 before, 5003
  // passes and 4999 does not. The other values must match exactly. Friends are left out.
  Expect(home.Gems >= before.Gems && home.Towns == before.Towns && home.IsAtEvent &&
             home.PriceAtEvent == before.PriceAtEvent && home.Purse == before.Purse,
         "all at home is as it was");

  AcceptInvitation(guest, Neighbourhood::Club, servers.CodeAtClub());
  // The friend is Jon, in whose name CodeAtClub asks for the code. The game is checked first
  // because the wait also polls while none is loaded.
  guest.RunUntil("he has a friend at the club",
                 [] { return BaseComponent::gameState() && State().Account->Friends.size() == 1; });
  servers.SendGift(State().Account->PlayerID());
  guest.RunUntil("his gift arrives", [&] {
    // The wait closes these popups itself whenever it finds one, so that none stays in the way.
    // The 100 below is the amount that SendGift gives.
    if (Screens::IsVisible("PopupAdminReward") || Screens::IsVisible("PopupMessage")) Screens::HideAll();
    return State().Gems() >= home.Gems + 100;
  });
  const Standing club = Standing::Look();
  club.Print("at club");
  Expect(club.Towns == before.Towns && club.IsAtEvent && club.PriceAtEvent == before.PriceAtEvent,
         "his whole business is at the club");
  // A new start shows that the club and the friend were saved and not just held in memory.
  guest.TurnOff();
  guest.TurnOn();
  Expect(ServerSettings::MeetingPlace() == Neighbourhood::Club && State().Account->Friends.size() == 1,
         "he is still there on the next day");
  guest.TurnOff();
}

}  // namespace

// Without --only everything runs: the 13 deeds with seeds 2 to 14, the web server with 15, the
// newcomer with 16, the six kills with 17 to 22 and the damaged game with 23. A deed picked alone
// gets seed 2, so it may not run just as it does in the full round.
void VisitServers(Engine::Arguments& arguments) {
  const std::string only = arguments.TakeText("--only").value_or("");
  arguments.ExpectEnd();
  Presentation::OpensUnasked = false;
  int seed = 1;
  for (const Deed& deed : Deed::All()) {
    // Part of a name is enough here, and an empty text is found in every name: "puts" picks two
    // deeds. The two scenarios below want their whole word.
    if (std::string_view(deed.Name).find(only) != std::string_view::npos) AcceptFrom(deed, ++seed);
  }
  if (only.empty() || only == "web server") VisitBehindAWebServer(++seed);
  if (only.empty() || only == "stops") {
    StopANewcomer(++seed);
    for (const int frames : {0, 1, 2, 5, 30, 90}) StopAGuest(frames, ++seed);
    DamageTheGame(++seed);
  }
  Presentation::OpensUnasked = true;
}

}  // namespace Tools::Lab
