/*
 * Turns the word an operator types into a player's id, and writes and reads the table of deeds.
 * Commands take their reason and player here and then call Note, whose rows DeedsDone prints in
 * order of their number. Times are seconds since 1970 as a double, from Now through the table to
 * TimeText.
 */
#include "server/Operator/Deeds.h"

#include <stdexcept>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Timestamp.h"
#include "server/People/People.h"
#include "server/People/PlainText.h"

namespace Server::Operator {

double Now() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

std::string TakeReason(Engine::Arguments& arguments) {
  auto reason = arguments.TakeText("--reason");
  if (!reason) throw std::invalid_argument("--reason is missing");
  return std::move(*reason);
}

// Gives two ids where the word is one player's code and another's id, the code's owner first, so
// FindPlayer settles on him.
std::vector<std::string> FindPlayers(DataFolder& data, const std::string& word) {
  data.Main.Open();
  std::vector<std::string> players;
  // Codes come first: they are drawn here, while an id is whatever a caller has sent, even another's code.
  if (const auto person = People(data.Main).FindByCode(word)) players.push_back(person->Id);
  if (data.Players.Has(word)) players.push_back(word);
  return players;
}

std::string FindPlayer(DataFolder& data, const std::string& word) {
  const auto players = FindPlayers(data, word);
  if (players.empty()) throw std::invalid_argument("there is no player " + word);
  return players.front();
}

void Note(DataFolder& data, std::string_view deed, std::string_view whom, std::string_view reason) {
  data.Main.Run("INSERT INTO deeds VALUES (NULL, ?, ?, ?, ?)", {Now(), deed, whom, reason});
}

std::string DeedsDone(DataFolder& data, std::string_view whom) {
  std::string list;
  // An empty whom equals the '' in the list and lets every row through. Otherwise the player
  // column must hold that very text, which for a coupon is its code.
  for (const auto& deed : data.Main.Read(
           "SELECT done, deed, player, reason FROM deeds WHERE ?1 IN ('', player) ORDER BY number", {whom})) {
    const double time = Engine::ParseNumber<double>(deed.at(0)).value_or(0);
    list += TimeText(time) + "  " + deed.at(1) + ' ' + ShownId(deed.at(2)) + ": " + deed.at(3) + '\n';
  }
  return list;
}

std::string ShownId(std::string_view player) {
  // The limit is the length in bytes, which the count of letters cannot exceed, so nothing is cut
  // for length here.
  const std::string plain = PlainText(player, player.size());
  return plain == player ? plain : plain + " (with hidden letters: name him by his code)";
}

std::string TimeText(double time) {
  return Engine::TimestampText(Engine::Timestamp(
      std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::duration<double>(time))));
}

}  // namespace Server::Operator
