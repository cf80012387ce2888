/*
 * Sends the side gig calls to the server and turns each response into a typed reply and a verdict.
 * The public functions only name the call and its fields; Send does the rest for all of them: it
 * leaves out empty fields, reads the body, cuts overlong lists and calls back. Nothing is kept
 * between calls, and a failed one is not sent again here.
 */
#include "game/Managers/SideGigs/SideGigApi.h"

#include <algorithm>

#include "game/Online/ApiRequest.h"
#include "game/Util/JsonHelper.h"

namespace Tovra::SideGigApi {
namespace {

using Fields = std::initializer_list<std::pair<std::string_view, std::string>>;

// Far more than a server of the game has. Screens make a row of each person and of each entry of the log, and
// every save writes all bats.
constexpr std::size_t MostRows = 50;
constexpr std::size_t MostBats = 1000;

template <class Row>
void Shorten(std::vector<Row>& list, std::size_t most) {
  // Only ever shortens: 60 rows become 50, while 12 stay 12.
  list.resize(std::min(list.size(), most));
}

// Taken for replies without an overload of their own, such as those to a score or a grab. A new
// reply with lists needs its own, placed before Send, or its lists stay uncut without any warning.
void Bound(const SideGigResponse&) {}

void Bound(SideGigChargesResponse& reply) { Shorten(reply.Charges, MostBats); }

void Bound(SideGigRoomResponse& room) {
  Shorten(room.Roster, MostRows);
  Shorten(room.LogPage, MostRows);
  Shorten(room.Charges, MostBats);
}

// Fields without a text are left out.
template <class Reply>
void Send(const Engine::Mortal& owner, std::string_view what, const Fields& fields,
          Callback<Reply> onResult) {
  ApiRequest request(std::string("players/sidegig/").append(what));
  for (const auto& [name, text] : fields) {
    if (!text.empty()) request.AddField(name, text);
  }
  request.SetCallback([onResult = std::move(onResult)](const ApiResponse& response) {
    // With nobody to tell, the body is not even read.
    if (!onResult) return;
    if (!response.Success()) return onResult(nullptr, ESideGigApiFailure::NoResponse);
    // An empty or unreadable body gives a null reply and Rejected; a readable one that is not ok
    // gives Rejected together with the reply, so that the caller can look at its error code. None
    // always comes with a reply.
    const auto reply = response.Body().empty() ? nullptr : JsonHelper::Deserialize<Reply>(response.Body());
    if (reply) Bound(*reply);
    onResult(reply, reply && reply->IsOk() ? ESideGigApiFailure::None : ESideGigApiFailure::Rejected);
  });
  request.Send(owner);
}

}  // namespace

void Join(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view nickname,
          std::string_view avatar, Callback<SideGigRoomResponse> onResult) {
  Send(owner, "join",
       {{"sideGigId", std::string(sideGigId)},
        {"nickname", std::string(nickname)},
        {"avatar", std::string(avatar)}},
       std::move(onResult));
}

// An empty cursor is not sent at all, which asks for the newest page.
void State(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view cursor,
           Callback<SideGigRoomResponse> onResult) {
  Send(owner, "state", {{"sideGigId", std::string(sideGigId)}, {"cursor", std::string(cursor)}},
       std::move(onResult));
}

void Issue(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view requestId, int count,
           Callback<SideGigChargesResponse> onResult) {
  Send(owner, "issue",
       {{"sideGigId", std::string(sideGigId)},
        {"requestId", std::string(requestId)},
        {"count", count == 1 ? "" : std::to_string(count)}},
       std::move(onResult));
}

void Upgrade(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view requestId,
             Callback<SideGigChargesResponse> onResult) {
  Send(owner, "upgrade", {{"sideGigId", std::string(sideGigId)}, {"requestId", std::string(requestId)}},
       std::move(onResult));
}

// Numbers are always sent, even a grade of 0, as "0" is not an empty text. The objective is left
// out when it is empty.
void Score(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view chargeId, int grade,
           std::int64_t sessionId, std::string_view objectiveId, Callback<SideGigScoreResponse> onResult) {
  Send(owner, "score",
       {{"sideGigId", std::string(sideGigId)},
        {"chargeId", std::string(chargeId)},
        {"grade", std::to_string(grade)},
        {"sessionId", std::to_string(sessionId)},
        {"objectiveId", std::string(objectiveId)}},
       std::move(onResult));
}

void Grab(const Engine::Mortal& owner, std::string_view sideGigId, std::string_view entryId,
          Callback<SideGigGrabResponse> onResult) {
  Send(owner, "grab", {{"sideGigId", std::string(sideGigId)}, {"entryId", std::string(entryId)}},
       std::move(onResult));
}

}  // namespace Tovra::SideGigApi
