#include "server/Operator/Deeds.h"

#include <stdexcept>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Timestamp.h"
#include "server/People/People.h"

namespace Server::Operator {

using Kind = PlayerFiles::Kind;

double Now() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

std::string TakeReason(Engine::Arguments& arguments) {
  auto reason = arguments.TakeText("--reason");
  if (!reason) throw std::invalid_argument("--reason is missing");
  return std::move(*reason);
}

std::string FindPlayer(DataFolder& data, const std::string& word) {
  data.Main.Open();
  for (const Kind kind : {Kind::Account, Kind::Save})
    if (data.Players.Read(word, kind).condition != PlayerFiles::Condition::Missing) return word;
  if (const auto person = People(data.Main).FindByCode(word)) return person->Id;
  throw std::invalid_argument("there is no player " + word);
}

void Note(DataFolder& data, std::string_view deed, std::string_view whom, std::string_view reason) {
  data.Main.Run("INSERT INTO deeds VALUES (NULL, ?, ?, ?, ?)", {Now(), deed, whom, reason});
}

std::string DeedsDone(DataFolder& data, std::string_view whom) {
  std::string list;
  for (const auto& deed : data.Main.Read(
           "SELECT done, deed, player, reason FROM deeds WHERE ?1 IN ('', player) ORDER BY number", {whom})) {
    const double time = Engine::ParseNumber<double>(deed.at(0)).value_or(0);
    list += TimeText(time) + "  " + deed.at(1) + ' ' + deed.at(2) + ": " + deed.at(3) + '\n';
  }
  return list;
}

std::string TimeText(double time) {
  return Engine::TimestampText(Engine::Timestamp(
      std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::duration<double>(time))));
}

}  // namespace Server::Operator
