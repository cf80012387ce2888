/*
 * Serves the side gigs that teams play together: joining, showing the room, issuing and upgrading
 * bats, scoring hits and grabbing candy. Every path goes through Answer, which finds the bash and
 * then the team inside one Together block and runs a single deed on them. The deeds leave the
 * rules to Bats and TeamLog and turn their results into JSON. A TeamRefusal thrown anywhere on
 * that way becomes a normal reply with an error code, so the helpers that throw one belong inside
 * Answer.
 */
#include "engine/Core/ParseNumber.h"
#include "engine/Records/Json.h"
#include "server/Call.h"
#include "server/People/Names.h"
#include "server/People/People.h"
#include "server/People/PlainText.h"
#include "server/Pinatas/Bats.h"
#include "server/Pinatas/TeamLog.h"

namespace Server {
namespace {

using Engine::JsonValue;

// Cuts the fraction off toward zero, so 12.9 candies are told as 12. The cast needs a value that
// fits into 64 bits.
JsonValue Number(double value) {
  return {JsonValue::Kind::Number, std::to_string(static_cast<std::int64_t>(value))};
}

JsonValue Truth(bool value) { return {JsonValue::Kind::Bool, value ? "true" : "false"}; }

template <class Element>
JsonValue List(const std::vector<Element>& elements) {
  return {JsonValue::Kind::Array, Engine::Json::Write(elements)};
}

struct RosterRow {
  void Fields(Engine::FieldList& f) {
    f("playerId", Player);
    f("nickname", Name);
    f("avatar", Avatar);
    f("contribution", Candy);
  }

  std::string Player, Name, Avatar;
  std::int64_t Candy = 0;
};

struct Value {
  void Fields(Engine::FieldList& f) { f("points", Points); }

  std::int64_t Points = 0;
};

// What the game is told of a bat. The level is 1 for a golden bat and 0 for a plain one, and the
// values keep the order of the bat's candy.
struct Charge {
  void Fields(Engine::FieldList& f) {
    f("chargeId", Id);
    f("level", Level);
    f("values", Values);
  }

  std::string Id;
  int Level = 0;
  std::vector<Value> Values;
};

JsonValue Charges(const std::vector<Bat>& bats) {
  std::vector<Charge> charges;
  for (const Bat& bat : bats) {
    Charge& charge = charges.emplace_back(Charge{bat.Id(), bat.IsGolden ? 1 : 0});
    for (const double candy : bat.Candy) charge.Values.push_back({static_cast<std::int64_t>(candy)});
  }
  return List(charges);
}

// Gives back a field that must be there. A value that PlainText would alter is refused instead of
// mended, so that two different ids can never become the same one. It throws a TeamRefusal, which
// only Answer turns into a reply.
std::string Needed(const Call& call, std::string_view name) {
  std::string value(call.Field(name));
  // Or a stranger could leave long ones here.
  if (value.empty() || PlainText(value, MostKeyCharacters) != value)
    throw TeamRefusal(TeamRefusal::MissingField, "the field " + std::string(name) + " is missing, or no key");
  return value;
}

Data TellRoom(const Call& call, Team& team) {
  const std::string_view cursor = call.Field("cursor");
  // The game takes nothing but the log from a further page.
  if (cursor.empty()) Bats(team).FillUp();
  // Everything from here on is read after the filling up, so that a first page shows the new bats
  // among the charges.
  std::vector<RosterRow> roster;
  for (const TeamMember& member : team.Members())
    roster.push_back({member.Id, member.Name, member.Avatar, static_cast<std::int64_t>(member.Candy)});
  const TeamLog::Page page = TeamLog(team).Read(cursor);
  return {{"sideGigId", Text(team.bash().Id)},     {"teamId", Text(Number(team.Id()).Text)},
          {"pool", Number(team.Pool())},           {"roster", List(roster)},
          {"charges", Charges(Bats(team).Held())}, {"logPage", List(page.Rows)},
          {"nextCursor", Text(page.Cursor)},       {"endsAt", Number(team.End())}};
}

Data IssueBats(const Call& call, Team& team) {
  const std::string_view count = call.Field("count");
  // No count means one bat, while one that is no number becomes 0: an empty field gives 1, "3"
  // gives 3 and "x" gives 0.
  const auto issued = Bats(team).Issue(Needed(call, "requestId"),
                                       count.empty() ? 1 : Engine::ParseNumber<int>(count).value_or(0));
  return {{"charges", Charges(issued.New)}, {"replayed", Truth(issued.IsRepeated)}};
}

Data UpgradeBat(const Call& call, Team& team) {
  // The id goes into just one of the two lists: into "issued" when the upgrade made a new bat,
  // into "upgraded" when it changed one that was there. The other list stays empty but is sent all
  // the same. The charges are all that the team's player holds afterwards.
  const auto upgrade = Bats(team).Gild(Needed(call, "requestId"));
  const std::vector<std::string> bat{upgrade.Id};
  return {{"charges", Charges(Bats(team).Held())},
          {"upgraded", List(upgrade.IsNew ? std::vector<std::string>() : bat)},
          {"issued", List(upgrade.IsNew ? bat : std::vector<std::string>())},
          {"replayed", Truth(upgrade.IsRepeated)}};
}

// Called after the deed, so that pool and contribution are read as the deed left them.
void AddTotals(Data& reply, Team& team) {
  reply.Set("pool", Number(team.Pool()));
  reply.Set("contribution", Number(team.Player().Candy));
}

Data ScoreHit(const Call& call, Team& team) {
  const std::string bat = Needed(call, "chargeId");
  // A missing grade is refused by Needed, but one that is no number goes on as -1, for Score to
  // judge. The objective may be missing and is passed on as it came.
  const int grade = Engine::ParseNumber<int>(Needed(call, "grade")).value_or(-1);
  const auto hit = Bats(team).Score(bat, grade, Needed(call, "sessionId"), call.Field("objectiveId"));
  Data reply{
      {"grade", Number(hit.Grade)}, {"points", Number(hit.Candy)}, {"replayed", Truth(hit.IsRepeated)}};
  AddTotals(reply, team);
  return reply;
}

Data GrabCandy(const Call& call, Team& team) {
  TeamLog log(team);
  const TeamLog::Row burst = log.Grab(Needed(call, "entryId"));
  // The value of "mine" is read straight from the caller's entry among the grabbers, so Grab has
  // to return a row that lists him.
  Data reply{{"granted", Number(burst.GrabCandy)},
             {"counter", Number(burst.Grabs)},
             {"slots", Number(burst.Slots)},
             {"mine", Number(*burst.Grabbers.Find(team.Player().Id))}};
  AddTotals(reply, team);
  return reply;
}

using Deed = Data (*)(const Call&, Team&);
using Finder = std::function<std::optional<Team>(const Bash&)>;

// What is refused is an answer, too. The mates have played all the same, so the team's stamp holds.
Data Answer(const Call& call, const Finder& find, Deed deed) {
  Data reply;
  // The refusal is caught within the block, so it does not leave Together as an exception. Other
  // exceptions are not caught here and do leave it.
  call.leaderboards.Together([&] {
    std::optional<Bash> bash;
    // Declared outside the try, so that a deed refused after the team was found can still send the
    // team's stamp.
    std::optional<Team> team;
    try {
      bash = call.schedule.FindBash(Needed(call, "sideGigId"));
      if (!bash) throw TeamRefusal(TeamRefusal::UnknownSideGig, "there is no such side gig");
      team = find(*bash);
      if (!team) throw TeamRefusal(TeamRefusal::NotJoined, "the player is in no team");
      reply = deed(call, *team);
      reply.Set("result", Text("ok"));
    } catch (const TeamRefusal& refusal) {
      // Replaces the whole reply, so a refusal carries nothing of the deed but the code, the text
      // and perhaps the stamp.
      reply = {{"result", Text("refused")},
               {"errorCode", Number(refusal.reason)},
               {"errorMessage", Text(refusal.what())}};
    }
    // Without a bash or a team there is no stamp to tell, and the field is left out.
    if (team) reply.Set("updatedTs", Number(team->Stamp()));
  });
  return reply;
}

// Makes a plain function of each deed, which the table of paths can hold. The finder looks for a
// team that the caller is in already; only JoinTeam puts him into one.
template <Deed deed>
Data InTeam(const Call& call) {
  return Answer(
      call, [&](const Bash& bash) { return Team::Find(call.leaderboards, bash, call.Sender, call.Now); },
      deed);
}

Data JoinTeam(const Call& call) {
  Team::Newcomer newcomer{.Id = call.Sender,
                          .Name = Names::Shown(call.Field("nickname"), call.Sender),
                          .Avatar = PlainText(call.Field("avatar"), MostKeyCharacters)};
  for (Person& person : People(call.database).FriendsOf(call.Sender))
    newcomer.Friends.push_back(std::move(person.Id));
  // Looks at the field as it was sent, because the newcomer's name has been through Names::Shown
  // by now. It throws here rather than at the start of JoinTeam, so that Answer can catch it and
  // reply with the code.
  const auto join = [&](const Bash& bash) {
    if (call.Field("nickname").empty())
      throw TeamRefusal(TeamRefusal::InvalidNickname, "the player has no name");
    return Team::Join(call.leaderboards, bash, newcomer, call.Now);
  };
  return Answer(call, join, TellRoom);
}

constexpr auto ByPlayers = PathRegistration::Caller::Player;
// Their replies tell that a call has come again, and how the team stands by now.
constexpr auto Ours = PathRegistration::Repeats::LeftToTheHandler;

const PathRegistration SideGigPaths[] = {
    {"players/sidegig/join", JoinTeam, ByPlayers, Ours},
    {"players/sidegig/state", InTeam<TellRoom>, ByPlayers, Ours},
    {"players/sidegig/issue", InTeam<IssueBats>, ByPlayers, Ours},
    {"players/sidegig/upgrade", InTeam<UpgradeBat>, ByPlayers, Ours},
    {"players/sidegig/score", InTeam<ScoreHit>, ByPlayers, Ours},
    {"players/sidegig/grab", InTeam<GrabCandy>, ByPlayers, Ours},
};

}  // namespace
}  // namespace Server
