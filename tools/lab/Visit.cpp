#include <algorithm>
#include <cstdio>
#include <regex>

#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "bench/samples/PlayersCall.h"
#include "engine/Core/Arguments.h"
#include "engine/Network/Signing/Credentials.h"
#include "engine/Storage/Preferences.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Friends/ServerMove.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Store/PlayMoney.h"
#include "game/Online/ApiResponse.h"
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
#include "game/Util/WebAddress.h"
#include "server/Operator/Commands.h"
#include "tools/lab/Expect.h"
#include "tools/lab/Phone.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Engine::HttpRequest;
using Engine::HttpResponse;

constexpr const char* EventId = "eventLemonade";
constexpr const char* Email = "guest@example.com";

struct Standing {
  static Standing Look() {
    const auto& event = EventManager::FindEventState(EventId);
    const auto& balance = EventBalanceStore::Find("Lemonade");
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

std::string Envelope(const std::string& data) { return R"({"data":)" + data + R"(,"time":1800000000})"; }

void Letter(HttpResponse& reply, const HttpRequest& request, const std::string& letters) {
  if (request.Url.find("inbox/listen") != std::string::npos)
    reply = {.Status = 200, .Body = Envelope(R"({"Notifs":{)" + letters + "}}")};
}

struct Deed {
  const char* Name;
  void (*Spoil)(HttpResponse& reply, const HttpRequest& request);
  // Once the guest is there.
  bool FallsSilent = false;
};

// What a host can do who has written his own server.
const Deed Deeds[] = {
    {"puts another game in place of the guest's",
     [](HttpResponse& reply, const HttpRequest& request) {
       const std::string game = EscapedForAddress(R"({"clid":"1","cty":{"1":{}},"fGems":0})");
       Letter(reply, request, R"("7":"restore=1&playerId=stolen&restoreJSON=)" + game + '"');
     }},
    {"numbers his letters up to the end",
     [](HttpResponse& reply, const HttpRequest& request) {
       Letter(reply, request, R"("9223372036854775807":"refreshFriends=1")");
     }},
    {"buries him in letters",
     [](HttpResponse& reply, const HttpRequest& request) {
       std::string letters;
       for (int number = 1; number <= 500; number++)
         letters.append(number > 1 ? "," : "").append("\"").append(std::to_string(number)) +=
             R"(":"alert=)" + std::to_string(number) + '"';
       Letter(reply, request, letters);
     }},
    {"ranks him among a hundred thousand",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (request.Url.find("/tournament/") == std::string::npos) return;
       std::string rows = "null";
       for (int rank = 1; rank <= 100'000; rank++)
         rows += R"(,{"name":"A rival","rank":)" + std::to_string(rank) + '}';
       reply.Body =
           Envelope(R"({"groupId":"all","leaderboard":{"playerRank":1,"allPlayers":[)" + rows + "]}}");
     }},
    {"asks for a version that nobody has",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (request.Url.find("/Config.json") != std::string::npos)
         reply.Body = std::regex_replace(reply.Body, std::regex(R"x("androidRequiredVersion":\s*"[^"]*")x"),
                                         R"("androidRequiredVersion":"99.0.0")");
     }},
    {"puts a million tables in a row",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (request.Url.find("/Config.json") != std::string::npos)
         reply.Body = std::regex_replace(reply.Body, std::regex(R"("pc":\s*)"), "$&1000000");
     }},
    {"makes his event a million times as dear",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (request.Url.find("/balance/") != std::string::npos)
         reply.Body = std::regex_replace(reply.Body, std::regex(R"("c":\s*\d+)"), "$&000000");
     }},
    {"lives in the year 9999",
     [](HttpResponse& reply, const HttpRequest&) {
       reply.Body =
           std::regex_replace(reply.Body, std::regex(R"("time":[\d.]+\}$)"), R"("time":253370764800})");
     }},
    {"knows nobody",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (!request.Authorization.empty()) reply = {.Status = 401};
     }},
    {"bans everybody",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (!request.Authorization.empty()) reply = {.Status = 403};
     }},
    {"finishes no answer", [](HttpResponse&, const HttpRequest&) {}, true},
};

// Two servers on which people meet: that of somebody who means it badly, and a club's.
class Neighbourhood {
 public:
  static constexpr std::string_view Host = "http://host.example";
  static constexpr std::string_view Club = "http://club.example";

  Neighbourhood() {
    Home.Network.Server = [this, own = Home.Network.Server](const HttpRequest& request) {
      if (request.Url.starts_with(Club)) return Pass(_club, Club, request);
      if (!request.Url.starts_with(Host)) return own(request);
      _toldHost += request.Url + request.Authorization + request.Body;
      if (const auto guest = Engine::Credentials::Parse(request.Authorization)) PoseAs(guest->Name);
      HttpResponse reply = Pass(_host, Host, request);
      if (deed) deed->Spoil(reply, request);
      return reply;
    };
  }

  std::string CodeAtClub() const {
    return ApiResponse(_club.Network.Server(::Bench::PlayersCall("invite/getUrl", {}, "Jon")))
        .Get("code")
        .Text;
  }

  void SendGift(const std::string& player) {
    Server::DataFolder data(_clubFolder.Path());
    Server::Operator::CarryOut(
        data, Engine::Arguments({"gift", player, "--give", "Gems=100", "--reason", "a trial"}));
  }
  void ExpectHostKnowsNot(const std::string& text) const {
    Expect(_toldHost.find(text) == std::string::npos, "the host has not heard of " + text);
  }

  Engine::TemporaryFolder HomeFolder;
  Server::ScriptedServer Home{HomeFolder.Path()};
  const Deed* deed = nullptr;

 private:
  static HttpResponse Pass(Server::ScriptedServer& server, std::string_view name, HttpRequest request) {
    request.Url.replace(0, name.size(), Server::ScriptedServer::Address());
    return server.Network.Server(request);
  }
  // Whoever has his id tries to be first where he has not been yet.
  void PoseAs(const std::string& player) {
    if (std::exchange(_posedAs, player) != player)
      _club.Network.Server(::Bench::PlayersCall("firebase/login", {}, player));
  }

  Engine::TemporaryFolder _hostFolder, _clubFolder;
  Server::ScriptedServer _host{_hostFolder.Path()};
  Server::ScriptedServer _club{_clubFolder.Path()};
  std::string _toldHost, _posedAs;
};

void Accept(Phone& guest, std::string_view server, const std::string& code) {
  guest.Close();
  guest.OpenLink("tovra://?refBy=" + code + "&server=" + EscapedForAddress(server));
  guest.RunUntil("he is asked", [] { return Screens::IsVisible("PopupGenericConfirm"); });
  guest.Tap("PopupGenericConfirm/Yes");
  guest.RunUntil("he is there", [&] { return ServerSettings::MeetingPlace() == server; });
}

// Whatever stands in his way.
void GoHome(Phone& guest) {
  ServerMove::GoHome();
  guest.RunUntil("he is home and may choose", [] { return Screens::IsVisible("PopupOtherGame"); });
  guest.Tap("PopupOtherGame/PresentInfo/Answer");
}

// Which settles his purse by the date that he has there.
void PayAndTakeBack(Phone& guest) {
  if (!BaseComponent::gameState()) return;
  PlayMoney& purse = *PlayMoney::Instance();
  purse.Pay("sample", 1, {});
  guest.RunFor(1);
  for (const PurchaseOrder& order : purse.OpenOrders()) purse.Close(order.Id, true);
  guest.RunFor(1);
}

// On the event's leaderboard, which is saved with his game.
void Compete(Phone& guest) {
  if (!BaseComponent::gameState() || !EventManager::ActivePlayerEvent()) return;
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
  const std::string secrets[] = {State().Account->PlayerID(), State().Account->SaveID, Email};
  const Standing before = Standing::Look();
  before.Print("before");

  Accept(guest, Neighbourhood::Host, "HOSTIL");
  if (deed.FallsSilent)
    servers.Home.Network.Rules = {
        {.UrlPart = std::string(Neighbourhood::Host), .fault = Engine::ScriptedTransport::Fault::Silent}};
  guest.RunFor(40);
  PayAndTakeBack(guest);
  Compete(guest);
  if (BaseComponent::gameState()) Standing::Look().Print("there");
  for (const std::string& secret : secrets) servers.ExpectHostKnowsNot(secret);
  Expect(Engine::Preferences::Current().GetString(LocalCopies::GameDataPrefsKey).size() < 1'000'000,
         "his game there is saved in no time");

  GoHome(guest);
  const Standing home = Standing::Look();
  home.Print("at home");
  Expect(home.Gems >= before.Gems && home.Towns == before.Towns && home.IsAtEvent &&
             home.PriceAtEvent == before.PriceAtEvent && home.Purse == before.Purse,
         "all at home is as it was");

  Accept(guest, Neighbourhood::Club, servers.CodeAtClub());
  guest.RunUntil("he has a friend at the club",
                 [] { return BaseComponent::gameState() && State().Account->Friends.size() == 1; });
  servers.SendGift(State().Account->PlayerID());
  guest.RunUntil("his gift arrives", [&] {
    if (Screens::IsVisible("PopupAdminReward") || Screens::IsVisible("PopupMessage")) Screens::HideAll();
    return State().Gems() >= home.Gems + 100;
  });
  const Standing club = Standing::Look();
  club.Print("at club");
  Expect(club.Towns == before.Towns && club.IsAtEvent && club.PriceAtEvent == before.PriceAtEvent,
         "his whole business is at the club");
  guest.TurnOff();
  guest.TurnOn();
  Expect(ServerSettings::MeetingPlace() == Neighbourhood::Club && State().Account->Friends.size() == 1,
         "he is still there on the next day");
  guest.TurnOff();
}

// By whatever the host has sent.
void StopBeforeTheGame(int seed) {
  std::puts("The host's game ends the guest's before it is there");
  Neighbourhood servers;
  Phone guest("Gustav", seed, servers.Home);
  guest.ForgetServer();
  guest.TurnOn();
  ::Bench::BuildBusiness({});
  const Standing before = Standing::Look();
  Accept(guest, Neighbourhood::Host, "HOSTIL");
  guest.Kill();
  guest.TurnOn();
  Expect(!GameStateManager::Instance(), "nothing that the host has sent is read");
  guest.Tap("Doorstep/Alone");
  guest.RunUntil("he is home", [] { return GameStateManager::Instance() && !PreloaderScene::Instance(); });
  Expect(Standing::Look().Towns == before.Towns, "his business is there");
  guest.TurnOff();
}

}  // namespace

void VisitServers(Engine::Arguments& arguments) {
  const std::string only = arguments.TakeText("--only").value_or("");
  arguments.ExpectEnd();
  Presentation::OpensUnasked = false;
  int seed = 1;
  for (const Deed& deed : Deeds) {
    if (std::string_view(deed.Name).find(only) != std::string_view::npos) AcceptFrom(deed, ++seed);
  }
  if (only.empty()) StopBeforeTheGame(++seed);
  Presentation::OpensUnasked = true;
}

}  // namespace Tools::Lab
