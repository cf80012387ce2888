#include "server/People/Inbox.h"

#include "engine/Core/ParseNumber.h"

namespace Server {
namespace {

constexpr double NumbersASecond = 1e6;
constexpr std::size_t MostLinkBytes = 16 << 10;
constexpr double MostAtOnce = 20;
// Beyond what operators send, so that nobody's friends fill the disk or bury him in notes.
constexpr double MostWaiting = 100;

}  // namespace

void Inbox::Add(const std::string& player, std::string_view link, double now, double end) {
  if (link.size() > MostLinkBytes) throw std::invalid_argument("that is too long to be sent");
  _database.Together([&] {
    _database.Run("DELETE FROM links WHERE ends > 0 AND ends < ?", {now});
    // The same note twice tells nothing new. Two gifts differ by their numbers alone.
    if (link.starts_with("refreshFriends"))
      _database.Run("DELETE FROM links WHERE player = ? AND link = ?", {player, link});
    // Never below one that is gone, or its reader would miss it.
    _database.Run(
        "INSERT INTO links VALUES (max(CAST(?1 AS INTEGER), 1 + coalesce((SELECT max(seq) FROM "
        "sqlite_sequence WHERE name = 'links'), 0)), ?2, ?3, ?4)",
        {now * NumbersASecond, player, link, end});
    _database.Afterwards([this, player] {
      if (_bell) _bell(player);
    });
  });
}

std::vector<Inbox::Letter> Inbox::Read(const std::string& player, std::int64_t last, double now) {
  std::vector<Letter> letters;
  for (auto& row : _database.Read(
           "SELECT number, link FROM links WHERE number > ?1 AND (player = ?2 OR (player = '' AND (ends > ?3 "
           "OR (ends = 0 AND number > ?4 * (SELECT met FROM people WHERE player = ?2))))) ORDER BY number "
           "LIMIT ?5",
           {static_cast<double>(last), player, now, NumbersASecond, MostAtOnce})) {
    letters.push_back({Engine::ParseNumber<std::int64_t>(row.at(0)).value_or(0), std::move(row.at(1))});
  }
  return letters;
}

void Inbox::Remove(const std::string& player, std::int64_t last) {
  const auto number = static_cast<double>(last);
  // Most often there is none, and looking costs no turn.
  if (!_database.Read("SELECT 1 FROM links WHERE player = ? AND number <= ? LIMIT 1", {player, number})
           .empty())
    _database.Run("DELETE FROM links WHERE player = ? AND number <= ?", {player, number});
}

bool Inbox::IsFull(const std::string& player) {
  return !_database.Read("SELECT 1 FROM links WHERE player = ? LIMIT 1 OFFSET ?", {player, MostWaiting})
              .empty();
}

}  // namespace Server
