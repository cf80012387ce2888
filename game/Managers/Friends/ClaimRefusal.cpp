/*
 * Turns the server's English refusal of a friend code into a text in the player's language. The
 * message is compared with a table of known phrases from the top, and a name or code in it is
 * carried over into the translation.
 */
#include "game/Managers/Friends/ClaimRefusal.h"

#include "game/Setting/Language.h"
#include "game/Util/Strings.h"
#include "game/Util/Untagged.h"

namespace Tovra {
namespace {

using Language::Text;

// Phrase may stand anywhere in the message. A phrase contained in a longer one must come after it,
// or the longer one is never reached.
struct Refusal {
  std::string_view Phrase;
  Text Shown;
  // What follows this is a name or a code.
  std::string_view Prefix{};
};

// The first that fits holds.
constexpr Refusal Refusals[] = {
    {"Already friends with", Text{"friend-server-error-already-friends", "Already friends with {code}"},
     "Already friends with "},
    {"Player not found for invite code",
     Text{"friend-server-error-not-found", "Player not found for invite code: {code}"},
     "Player not found for invite code: "},
    {"Player not found for", Text{"friend-server-error-not-found-2", "Player not found for {code}"},
     "Player not found for "},
    {"error querying for player data", Text{"friend-server-error-query", "error querying for player data"}},
    {"Cannot claim own invitation", Text{"friend-server-error-own-invite", "Cannot claim own invitation"}},
    {"No room for another friend who comes by himself",
     Text{"friend-server-error-their-turn", "This time your friend has to enter your code"}},
    {"No room for another friend",
     Text{"friend-server-error-full", "One of you has no room for another friend"}},
    {"", Text{"friend-server-error-friend-info", "error getting friend info"}}};

}  // namespace

std::string ClaimRefusalText(std::string_view message) {
  // The loop has no bound of its own: the table must end with a row that fits whatever comes.
  const Refusal* refusal = Refusals;
  while (message.find(refusal->Phrase) == message.npos) refusal++;
  const std::string text = Language::Lookup(refusal->Shown);
  if (refusal->Prefix.empty()) return text;
  // From "Player not found for invite code: AB12" the prefix is cut, and AB12 takes the place of
  // {code}.
  return Strings::ReplaceAll(text, "{code}", Untagged(Strings::ReplaceAll(message, refusal->Prefix, "")));
}

}  // namespace Tovra
