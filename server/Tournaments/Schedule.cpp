/*
 * Answers which contest or bash an id means by looking it up in maps built from JSON documents.
 * Find and FindBash take the mutex, let Refresh reread the documents if their stamp has changed,
 * and have FindRound split the id into a row and a round. They return a copy of that row's first
 * round, moved on by whole periods. Load fills the maps from one document, with GoalsOf, TiersOf
 * and BashOf working out what a row only refers to.
 */
#include "server/Tournaments/Schedule.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Guarded.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Records/Json.h"

namespace Server {
namespace {

constexpr std::string_view MainDocument = "Config/LocalGameConfig.json";
constexpr std::string_view GroupDocuments = "Config/Groups";
// Stands between an event's id and the track of a test group.
constexpr std::string_view GroupSign = "__";
constexpr std::uint32_t MostRounds = 999'999;
constexpr int MostInATeam = 50;

// Start and End are in seconds, while Days and RepeatDays are in days, which Load multiplies by
// SecondsADay.
struct EventRow {
  void Fields(Engine::FieldList& f) {
    f("k", Key);
    f("sts", Start);
    f("ets", End);
    f("dd", Days);
    f("rep", RepeatDays);
    f("l", Track);
    f("bka", OtherTrack);
    f("lrg", RewardGroup);
  }

  std::string Key, Track, OtherTrack, RewardGroup;
  double Start = 0, End = 0, Days = 0, RepeatDays = 0;
};

struct TournamentRow {
  void Fields(Engine::FieldList& f) {
    f("k", Key);
    f("sts", Start);
    f("ets", End);
    f("rep", RepeatDays);
    f("erg", RewardGroup);
  }

  std::string Key, RewardGroup;
  double Start = 0, End = 0, RepeatDays = 0;
};

struct RewardRow {
  void Fields(Engine::FieldList& f) {
    f("g", Group);
    f("t", Tier);
  }

  std::string Group, Tier;
};

struct Tunables {
  void Fields(Engine::FieldList& f) { f("starterEventId", StarterEvent); }

  std::string StarterEvent;
};

struct GoalRow {
  void Fields(Engine::FieldList& f) {
    f("gt", Cash);
    f("tr", Tier);
  }

  std::string Tier;
  double Cash = 0;
};

struct EventWorld {
  void Fields(Engine::FieldList& f) { f("eventRewards", Goals); }

  std::vector<GoalRow> Goals;
};

struct SideGigRow {
  void Fields(Engine::FieldList& f) {
    f("k", Key);
    f("sgbid", Balance);
    f("t", Type);
    f("sts", Start);
    f("ets", End);
    f("rep", RepeatDays);
  }

  std::string Key, Balance, Type;
  double Start = 0, End = 0, RepeatDays = 0;
};

struct SettingsRow {
  void Fields(Engine::FieldList& f) {
    f("events", Events);
    f("tournaments", Tournaments);
    f("tournamentRewards", Rewards);
    f("sideGigs", SideGigs);
    f("pinataSideGigs", Bashes);
    f("pinataSideGigStats", Pinatas);
    f("defaults", Defaults);
  }

  std::vector<EventRow> Events;
  std::vector<TournamentRow> Tournaments;
  std::vector<RewardRow> Rewards;
  std::vector<SideGigRow> SideGigs;
  std::vector<BashRules> Bashes;
  std::vector<Pinata> Pinatas;
  Tunables Defaults;
};

struct Document {
  void Fields(Engine::FieldList& f) { f("Settings", Settings); }

  SettingsRow Settings;
};

// Each tier once, in the order in which the group's rows first name it: 1, 2, 1 gives 1, 2. A
// group without rows gives none, and then Contest::TierNamed answers "1" to whatever it is asked.
std::vector<std::string> TiersOf(const std::vector<RewardRow>& rewards, const std::string& group) {
  std::vector<std::string> tiers;
  for (const RewardRow& row : rewards) {
    if (row.Group == group && std::ranges::count(tiers, row.Tier) == 0) tiers.push_back(row.Tier);
  }
  return tiers;
}

// Without any pinata where the configuration makes no sense.
Bash BashOf(const SideGigRow& row, const SettingsRow& settings) {
  Bash bash{.Start = row.Start, .Duration = row.End - row.Start};
  const auto rules = std::ranges::find(settings.Bashes, row.Balance, &BashRules::Key);
  if (rules == settings.Bashes.end()) return bash;
  bash.Rules = *rules;
  // A size of 0 or 1 becomes 2, and 80 becomes 50.
  bash.Rules.TeamSize = std::clamp(bash.Rules.TeamSize, 2, MostInATeam);
  // Keys that no pinata has, and pinatas with less than one hit point, are passed over. A key that
  // is listed twice gives two pinatas.
  for (const std::string& key : rules->Order) {
    const auto pinata = std::ranges::find(settings.Pinatas, key, &Pinata::Key);
    if (pinata != settings.Pinatas.end() && pinata->HitPoints >= 1) bash.Pinatas.push_back(*pinata);
  }
  return bash;
}

// The row that an id means, if any, and which of its rounds.
template <class Row>
std::pair<const Row*, std::uint32_t> FindRound(const std::map<std::string, Row, std::less<>>& rows,
                                               std::string_view id) {
  // The whole id is tried first, so that a key may contain a dash itself: with a row "a-2", that
  // id means its round 0 and not round 2 of "a". The pointer leads into the map and holds only
  // until Refresh replaces it, so the caller must keep the lock while using it.
  if (const auto row = rows.find(id); row != rows.end()) return {&row->second, 0};
  const std::size_t dash = id.rfind('-');
  if (dash == std::string_view::npos) return {};
  const std::string_view digits = id.substr(dash + 1);
  // Text that is no number becomes 0, which is refused below. So is "07", since no number is
  // written that way by to_string.
  const auto round = Engine::ParseNumber<std::uint32_t>(digits).value_or(0);
  const auto row = rows.find(id.substr(0, dash));
  // Each round has one name only.
  if (row == rows.end() || row->second.Period <= 0 || round < 1 || round > MostRounds ||
      std::to_string(round) != digits)
    return {};
  return {&row->second, round};
}

}  // namespace

std::optional<Contest> Schedule::Find(std::string_view id) {
  const std::lock_guard lock(_mutex);
  Refresh();
  // Without a sign, find gives npos, the greatest size, and min turns it into the length, so that
  // substr takes the whole id. In "spring-2__b" the sign is at 8, which leaves "spring-2" for
  // FindRound and "b" as the track.
  const std::size_t sign = std::min(id.find(GroupSign), id.size());
  const auto [found, round] = FindRound(_series.Contests, id.substr(0, sign));
  if (!found) return {};

  const Series& series = *found;
  Contest contest = series.First;
  // Round 0 is the configured one. With a period of 7 days, round 2 starts 1,209,600 seconds
  // later.
  contest.Start += round * series.Period;
  if (sign < id.size()) {
    // Without the test for an empty track, an id that merely ends in the sign would match a row
    // that has no other track.
    if (series.OtherTrack.empty() || id.substr(sign + GroupSign.size()) != series.OtherTrack) return {};
    contest.Goals = series.OtherGoals;
  }
  // Nobody plays an event without its files.
  if (contest.IsOfCash && contest.Goals.empty()) return {};
  return contest;
}

std::optional<Bash> Schedule::FindBash(std::string_view id) {
  const std::lock_guard lock(_mutex);
  Refresh();
  const auto [series, round] = FindRound(_series.Bashes, id);
  if (!series) return {};
  Bash bash = series->First;
  // The id as it was asked for, round included, so that the rounds of one row stay apart.
  bash.Id = id;
  bash.Start += round * series->Period;
  return bash;
}

// Needs the mutex, which both callers hold. The time of the check is noted before anything is
// read, so files that fail are not tried again with each lookup, but only after
// _timeBetweenChecks.
void Schedule::Refresh() {
  const auto now = std::chrono::steady_clock::now();
  if (_checked && now - *_checked < _timeBetweenChecks) return;
  _checked = now;
  Engine::Guarded("the server's calendar of events", [&] {
    // Taken before the documents are read: if one changes meanwhile, the stamp kept is the older
    // one, and the next check reads them again.
    std::string stamp = StampOfFiles();
    if (stamp == _stamp) return;
    // Built from nothing, so that rows which have left the configuration vanish. If a document
    // throws, _series and _stamp both stay as they were.
    AllSeries series;
    for (const std::string& document : _content.List(GroupDocuments)) Load(document, series);
    // What all players have goes before what a group has.
    if (_content.Has(MainDocument)) Load(std::string(MainDocument), series);
    _series = std::move(series);
    // Only now, or one that was half written would count as read.
    _stamp = std::move(stamp);
  });
}

// Names and times of change stand for the contents, so an unchanged configuration costs no
// parsing. A file that is added, removed or renamed changes the text, too.
std::string Schedule::StampOfFiles() const {
  std::string stamp;
  for (const std::string_view folder : {"Config", "Event-Balance"}) {
    for (const std::string& file : _content.List(folder))
      stamp += file + ' ' + std::to_string(_content.ModifiedTime(file).time_since_epoch().count()) + '\n';
  }
  return stamp;
}

// Rows are assigned by key, so a later document replaces what an earlier one said, and a
// tournament replaces an event with the same key.
void Schedule::Load(const std::string& document, AllSeries& series) const {
  const SettingsRow settings = Engine::Json::Parse<Document>(_content.Read(document)).Settings;
  const bool isFree = _dates == Dates::OfEachPlayer;
  for (const EventRow& row : settings.Events) {
    if (row.RewardGroup.empty()) continue;
    // Half a day gives 43,200 seconds. Below one second, as when the field is absent, the time
    // between start and end counts instead.
    const double duration = std::floor(row.Days * SecondsADay);
    series.Contests[row.Key] = {
        .First = {.IsOfCash = true,
                  .IsOfEachPlayer = isFree || row.Key == settings.Defaults.StarterEvent,
                  .Start = row.Start,
                  .Duration = duration < 1 ? row.End - row.Start : duration,
                  .Tiers = TiersOf(settings.Rewards, row.RewardGroup),
                  .Goals = GoalsOf(row.Track)},
        .Period = row.RepeatDays * SecondsADay,
        .OtherTrack = row.OtherTrack,
        .OtherGoals = GoalsOf(row.OtherTrack)};
  }
  // IsOfCash stays false here, so these are scored by points, and Find does not ask for goals.
  for (const TournamentRow& row : settings.Tournaments) {
    series.Contests[row.Key] = {.First = {.IsOfEachPlayer = isFree,
                                          .Start = row.Start,
                                          .Duration = row.End - row.Start,
                                          .Tiers = TiersOf(settings.Rewards, row.RewardGroup)},
                                .Period = row.RepeatDays * SecondsADay};
  }
  for (const SideGigRow& row : settings.SideGigs) {
    Bash bash = BashOf(row, settings);
    bash.IsOfEachPlayer = isFree;
    if (row.Type == "Pinata" && !bash.Pinatas.empty())
      series.Bashes[row.Key] = {std::move(bash), row.RepeatDays * SecondsADay};
  }
}

// Empty for a track without a file. Find then gives no contest of cash, which matters because
// Contest::MostScore and the pace of the rivals read the last goal unasked.
std::vector<double> Schedule::GoalsOf(const std::string& track) const {
  std::vector<double> goals;
  for (const char* ending : {".json", ".txt"}) {
    const std::string name = "Event-Balance/" + track + ending;
    if (track.empty() || !_content.Has(name)) continue;
    const auto world = Engine::Json::Parse<EventWorld>(_content.Read(name));
    // Each tier of players has the same goals, and other rewards.
    for (const GoalRow& row : world.Goals) {
      // Only the tier of the first row counts, and only amounts above the last one kept: 100, 250,
      // 250, 200, 400 gives 100, 250, 400. CashAt relies on goals that rise from above 0.
      if (row.Tier == world.Goals.front().Tier && row.Cash > (goals.empty() ? 0 : goals.back()))
        goals.push_back(row.Cash);
    }
    break;
  }
  return goals;
}

}  // namespace Server
