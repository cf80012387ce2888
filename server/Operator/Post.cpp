/*
 * Carries out the commands that send gifts, messages and coupons to players or tell about a
 * player. Gifts and messages become a link first, and Post then takes the reason and the audience,
 * notes the deed and sends. A coupon goes its own way, since it is stored under a code and sending
 * it is optional. Options are checked before the deed is noted, so a mistyped one leaves no
 * record.
 */
#include "server/Operator/Post.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>

#include "engine/Core/Utf8.h"
#include "server/Operator/Deeds.h"
#include "server/Operator/Goods.h"
#include "server/People/Coupons.h"
#include "server/People/Links.h"
#include "server/People/People.h"
#include "server/People/PlainText.h"

namespace Server::Operator {
namespace {

using Engine::Arguments;

constexpr std::string_view Everybody = "all";
constexpr double SecondsADay = 86'400;
constexpr std::size_t MostCodeLetters = 40;
constexpr double MostUses = 1e6;

// Gives nothing where the option is absent, and leaves it to the caller whether that is an error:
// Post accepts it, AddCoupon does not.
std::optional<double> TakeDays(Arguments& arguments, std::string_view option) {
  constexpr double Most = 3660;
  const auto days = arguments.TakeNumber(option);
  // Put as a negation so that NaN, which fails every comparison, is refused too.
  if (days && !(*days > 0 && *days <= Most))
    throw std::invalid_argument(std::string(option) + " needs a number of days up to 3660");
  return days;
}

// A missing option counts as empty text. Letters are counted as UTF-8 characters and not as bytes,
// so a text in another script has the same room on the screen.
std::string TakeShortText(Arguments& arguments, std::string_view option, std::size_t mostLetters) {
  std::string text = arguments.TakeText(option).value_or("");
  std::size_t letters = 0;
  for (std::string_view rest = text; !rest.empty(); letters++) Engine::TakeCharacter(rest);
  if (letters > mostLetters)
    throw std::invalid_argument(std::string(option) + " has " + std::to_string(mostLetters) +
                                " letters at most");
  return text;
}

// One player, all who are here, or everybody who comes within a time.
struct Audience {
  // Days matters only for everybody: without it the link goes out by SendToAll, with it whoever
  // comes until the end gets it. Seven days end 7 * 86400 = 604800 seconds from now.
  void Send(DataFolder& data, const std::string& link) const {
    if (Whom != Everybody) return data.Letters.Send(Whom, link, Now());
    if (!Days) return data.Letters.SendToAll(link, Now());
    data.Letters.SendToWhoComes(link, Now(), Now() + *Days * SecondsADay);
  }

  std::string Whom;
  std::optional<double> Days;
};

std::string FindAudience(DataFolder& data, const std::string& word) {
  return word == Everybody ? word : FindPlayer(data, word);
}

// Takes the rest of the command line, notes the deed and sends the link.
std::string Post(const std::string& deed, const std::string& link, DataFolder& data, Arguments& arguments) {
  const std::string reason = TakeReason(arguments);
  const auto days = TakeDays(arguments, "--within");
  const Audience audience{FindAudience(data, arguments.TakeWord("player, or all")), days};
  arguments.ExpectEnd();
  // Must stay ahead of Note, and is needed because Send would ignore the days for a single player.
  if (days && audience.Whom != Everybody) throw std::invalid_argument("--within is for all");
  Note(data, deed, audience.Whom, reason);
  audience.Send(data, link);
  return "";
}

// Someone found by his id alone may have no entry in People; then the text starts with the id and
// leaves out name, code and friends.
std::string Describe(DataFolder& data, const std::string& player) {
  std::string text = "id " + ShownId(player);
  if (const auto person = People(data.Main).Find(player)) {
    text = person->Name + ", " + text + "\n  code " + person->Code + ", here since " + TimeText(person->Met) +
           ", " + std::to_string(People(data.Main).FriendsOf(player).size()) + " friends";
    if (!person->HighestLocation.empty()) text += ", as far as place " + person->HighestLocation;
  }
  const auto ban = data.Players.Read(player, PlayerFiles::Kind::Ban);
  // Asks for anything but Missing, so a ban whose file is damaged is still shown as a ban.
  if (ban.condition != PlayerFiles::Condition::Missing) text += "\n  banned: " + ban.Text;
  return text + '\n' + DeedsDone(data, player);
}

}  // namespace

std::string SendGift(DataFolder& data, Arguments& arguments) {
  const std::string given = arguments.TakeText("--give").value_or("");
  // Goods throws on an empty text, so a missing --give ends here with its message.
  const std::string rows = Goods(given).ForGift();
  const std::string message = TakeShortText(arguments, "--message", MostLettersWithGift);
  const std::string link = message.empty()
                               ? Link({{"adminReward", "1"}, {"reward", rows}})
                               : Link({{"adminReward", "1"}, {"reward", rows}, {"message", message}});
  return Post("gift " + given, link, data, arguments);
}

std::string SendMessage(DataFolder& data, Arguments& arguments) {
  const std::string text = TakeShortText(arguments, "--text", MostLettersOfMessage);
  const std::string title = TakeShortText(arguments, "--title", MostLettersOfTitle);
  if (text.empty()) throw std::invalid_argument("--text is missing");
  return Post("message", title.empty() ? Link({{"alert", text}}) : Link({{"alert", text}, {"title", title}}),
              data, arguments);
}

std::string AddCoupon(DataFolder& data, Arguments& arguments) {
  const std::string given = arguments.TakeText("--give").value_or("");
  const std::string rewards = Goods(given).ForCoupon();
  const double uses = arguments.TakeNumber("--uses").value_or(0);
  // NaN fails both comparisons and is refused, as is the 0 that stands for a missing option. Since
  // uses is at least 1, rounding down below still leaves one: 2.5 becomes 2.
  if (!(uses >= 1 && uses <= MostUses)) throw std::invalid_argument("--uses needs a number of players");
  const auto days = TakeDays(arguments, "--days");
  if (!days) throw std::invalid_argument("--days is missing");
  const std::string reason = TakeReason(arguments);
  const auto whom = arguments.TakeText("--to");
  // Days stays empty, so "--to all" goes through SendToAll; --days limits the coupon and not the
  // letter. Without --to the audience is never used.
  const Audience audience{whom ? FindAudience(data, *whom) : "", {}};
  const std::string code = arguments.TakeWord("code");
  arguments.ExpectEnd();
  // Any change that PlainText would make refuses the code, so the coupon is stored under exactly
  // what the operator typed.
  if (PlainText(code, MostCodeLetters) != code) throw std::invalid_argument("the code is too long");

  Note(data, "coupon " + given, code, reason);
  if (!Coupons(data.Main).Add(code, rewards, std::floor(uses), Now() + *days * SecondsADay))
    throw std::invalid_argument("there is a coupon " + code + " already");
  const std::string link = Link({{"coupon", "1"}, {"code", code}});
  if (whom) audience.Send(data, link);
  return "tovra://?" + link + '\n';
}

// A name may belong to several players, so all who fit are described, those found by code or id
// first. Someone found both ways appears once.
std::string TellWhoItIs(DataFolder& data, Arguments& arguments) {
  const std::string reason = TakeReason(arguments);
  const std::string word = arguments.TakeWord("player");
  arguments.ExpectEnd();
  std::vector<std::string> players = FindPlayers(data, word);
  for (const Person& person : People(data.Main).FindByName(word))
    if (!std::ranges::count(players, person.Id)) players.push_back(person.Id);
  if (players.empty()) throw std::invalid_argument("there is no player " + word);
  std::string text;
  for (const std::string& player : players) {
    text += Describe(data, player);
    // Noted after Describe, so the list of deeds he is shown with does not yet hold this look-up,
    // but before the text is returned, so the operator reads nothing if noting throws.
    Note(data, "who", player, reason);
  }
  return text;
}

}  // namespace Server::Operator
