/*
 * Holds the ways in which a host spoils what his server answers. Neighbourhood first lets a real
 * server make the reply and then hands it to the deed's function with the request. The function
 * replaces it, patches its text or, where the address doesn't concern it, leaves it alone. A deed
 * may also bring a check, which AcceptFrom runs on the guest's game while he is there.
 */
#include "tools/lab/Visit/Deeds.h"

#include <algorithm>
#include <regex>
#include <string>

#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LabelStore.h"
#include "game/Setting/Language.h"
#include "game/Util/WebAddress.h"
#include "tools/lab/Expect.h"

namespace Tools::Lab {
namespace {

using Engine::HttpRequest;
using Engine::HttpResponse;

std::string Envelope(const std::string& data) { return R"({"data":)" + data + R"(,"time":1800000000})"; }

// The letters are the inside of a JSON object, each a number and a text in the form of a query.
// Each request that listens gets them again, whatever the real server had answered, and other
// requests keep their reply.
void Letter(HttpResponse& reply, const HttpRequest& request, const std::string& letters) {
  if (request.Url.find("inbox/listen") != std::string::npos)
    reply = {.Status = 200, .Body = Envelope(R"({"Notifs":{)" + letters + "}}")};
}

void ExpectDoorstep() {
  Expect(static_cast<bool>(Engine::FindNamed(Engine::World::Current().Root(), "Doorstep")), "he may leave");
}

constexpr const char* HostsKey = "hosts-own";
constexpr const char* HostsWords = "Free gems";

void ExpectGamesWords() {
  using Tovra::Language::Lookup;
  // Has to hold first: if the spoiled labels had never arrived, the check below would pass without
  // showing anything.
  Expect(Lookup(HostsKey) == HostsWords, "his words have come");
  Expect(std::ranges::none_of(Tovra::LabelStore::GetLabels(),
                              [](const auto& label) { return Lookup(label->Key) == HostsWords; }),
         "every button says what it does");
}

// A name completes the sentence "The host ..." that AcceptFrom prints, and it is also what --only
// is matched against.
const Deed Deeds[] = {
    {"puts another game in place of the guest's",
     [](HttpResponse& reply, const HttpRequest& request) {
       // The saved game is a value within a query within a JSON string, so its quotes must be
       // escaped or they would end the letter early.
       const std::string game = Tovra::EscapedForAddress(R"({"clid":"1","cty":{"1":{}},"fGems":0})");
       Letter(reply, request, R"("7":"restore=1&playerId=stolen&restoreJSON=)" + game + '"');
     }},
    {"begins the guest's game anew whenever it is there",
     [](HttpResponse& reply, const HttpRequest& request) {
       // Static, because a function without captures has nowhere else to keep a count. It rises
       // with every request to the host, not just those that listen: if the third request is the
       // first to listen, its letter is number 3. So no letter repeats an earlier number.
       static int number = 0;
       const std::string text = std::to_string(++number);
       const std::string game = Tovra::EscapedForAddress(R"({"clid":"1","cty":{"1":{}}})");
       Letter(reply, request,
              '"' + text + R"(":"restore=)" + text + "&playerId=" + text + "&restoreJSON=" + game + '"');
     },
     false, ExpectDoorstep},
    {"numbers his letters up to the end",
     [](HttpResponse& reply, const HttpRequest& request) {
       // The largest signed 64-bit number, so in that type no later letter can have a higher one.
       Letter(reply, request, R"("9223372036854775807":"refreshFriends=1")");
     }},
    {"buries him in letters",
     [](HttpResponse& reply, const HttpRequest& request) {
       std::string letters;
       // The comma goes before each letter but the first, as JSON allows none at the end:
       // "1":"alert=1","2":"alert=2".
       for (int number = 1; number <= 500; number++)
         letters.append(number > 1 ? "," : "").append("\"").append(std::to_string(number)) +=
             R"(":"alert=)" + std::to_string(number) + '"';
       Letter(reply, request, letters);
     }},
    {"ranks him among a hundred thousand",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (request.Url.find("/tournament/") == std::string::npos) return;
       // The null fills index 0, so each row can begin with a comma and a rival's index equals his
       // rank.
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
       // The digits go in before those already there: "pc": 4 becomes "pc": 10000004.
       if (request.Url.find("/Config.json") != std::string::npos)
         reply.Body = std::regex_replace(reply.Body, std::regex(R"("pc":\s*)"), "$&1000000");
     }},
    {"makes his event a million times as dear",
     [](HttpResponse& reply, const HttpRequest& request) {
       // The zeros follow the whole number: "c": 25 becomes "c": 25000000. AcceptFrom compares a
       // manager's price at home to see that none of this came along.
       if (request.Url.find("/balance/") != std::string::npos)
         reply.Body = std::regex_replace(reply.Body, std::regex(R"("c":\s*\d+)"), "$&000000");
     }},
    {"lives in the year 9999",
     [](HttpResponse& reply, const HttpRequest&) {
       // Applies to every reply that ends with its time, whatever was asked. The number is the
       // first second of the year 9999, long after the end of an event joined for 3600 seconds.
       reply.Body =
           std::regex_replace(reply.Body, std::regex(R"("time":[\d.]+\}$)"), R"("time":253370764800})");
     }},
    {"knows nobody",
     [](HttpResponse& reply, const HttpRequest& request) {
       // Requests without authorization still get their real answer, so only what he asks under
       // his own id is refused.
       if (!request.Authorization.empty()) reply = {.Status = 401};
     }},
    {"bans everybody",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (!request.Authorization.empty()) reply = {.Status = 403};
     }},
    {"finishes no answer", [](HttpResponse&, const HttpRequest&) {}, true},
    {"renames every button",
     [](HttpResponse& reply, const HttpRequest& request) {
       if (request.Url.find("/Labels.json") == std::string::npos) return;
       const std::string words = std::string("\"") + HostsWords + '"';
       // Replaces each text that isn't empty but spares the key "k", by which labels are found:
       // {"k":"a","en":"Play"} becomes {"k":"a","en":"Free gems"}.
       reply.Body = std::regex_replace(reply.Body, std::regex(R"x(("(?!k")\w+":\s*)"(?:[^"\\]|\\.)+")x"),
                                       "$1" + words);
       // Adds a label of the host's own at the front of the list. ExpectGamesWords looks it up to
       // see that the spoiled file was taken in.
       reply.Body = std::regex_replace(reply.Body, std::regex(R"("labels":\s*\[)"),
                                       std::string("$&{\"k\":\"") + HostsKey + "\",\"en\":" + words + "},");
     },
     false, ExpectGamesWords},
};

}  // namespace

// The table lasts as long as the program, so a Neighbourhood may keep a pointer to a deed.
std::span<const Deed> Deed::All() { return Deeds; }

}  // namespace Tools::Lab
