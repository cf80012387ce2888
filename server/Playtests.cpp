/*
 * Keeps recordings in the database as sheets that hold rows of text. Begin makes a sheet and gives
 * its name, AddRow appends to it only what IsRow accepts, and ListSheets and Read turn what is
 * stored into text for an operator.
 */
#include "server/Playtests.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

#include "server/People/PlainText.h"

namespace Server {
namespace {

// Spreadsheets carry out what begins like this and is no number.
bool IsFormula(std::string_view cell) {
  // A cell such as -3.5 passes, being made of these characters alone, while -A1 does not. An empty
  // cell passes too.
  return cell.find_first_of("=+-@") == 0 &&
         cell.find_first_not_of("+-.,0123456789") != std::string_view::npos;
}

// An operator reads it on a terminal or in a spreadsheet, and neither must take it for commands.
bool IsRow(std::string_view text) {
  std::string columns(text);
  for (const auto cell : std::views::split(text, '\t'))
    if (IsFormula({cell.begin(), cell.end()})) return false;
  // Tabs are allowed, so a bar stands in for each before the row is compared with its plain text.
  std::ranges::replace(columns, '\t', '|');
  return PlainText(columns, columns.size()) == columns;
}

}  // namespace

// Takes the number after the highest in either table: if the last sheet is 4 but rows of 6 remain,
// the new one is 7. With both tables empty it is 1.
std::string Playtests::Begin(const std::string& player, const std::string& balance, double now) {
  // Rows may have outlived the record of their sheet, and are not this one's.
  return _database
      .Run(
          "INSERT INTO playtests (number, player, balance, began, sheet) "
          "SELECT next, ?1, ?2, ?3, ?2 || '-' || next FROM (SELECT coalesce(max(number), 0) + 1 AS next FROM "
          "(SELECT number FROM playtests UNION ALL SELECT max(playtest) FROM playtestRows)) RETURNING sheet",
          {player, balance, now})
      .at(0)
      .at(0);
}

bool Playtests::AddRow(const std::string& player, const std::string& balance, std::string_view sheet,
                       std::string_view row) {
  if (!IsRow(row)) return false;
  // Player, balance and sheet must all match; otherwise the SELECT gives nothing to insert, and
  // RETURNING stays empty.
  return !_database
              .Run(
                  "INSERT INTO playtestRows (playtest, row) SELECT number, ?4 FROM playtests "
                  "WHERE player = ?1 AND balance = ?2 AND sheet = ?3 RETURNING 1",
                  {player, balance, sheet, row})
              .empty();
}

std::string Playtests::ListSheets() {
  std::string text;
  // The LEFT JOIN keeps sheets without rows, which count as 0.
  for (const auto& sheet :
       _database.Read("SELECT sheet, datetime(began, 'unixepoch'), count(row) FROM playtests "
                      "LEFT JOIN playtestRows ON playtest = playtests.number GROUP BY playtests.number"))
    text += sheet.at(0) + '\t' + sheet.at(1) + '\t' + sheet.at(2) + " rows\n";
  return text;
}

std::string Playtests::Read(std::string_view sheet) {
  std::string text;
  for (const auto& row : _database.Read(
           "SELECT row FROM playtestRows JOIN playtests ON playtest = playtests.number WHERE sheet = ? "
           "ORDER BY playtestRows.number",
           {sheet}))
    text += row.at(0) + '\n';
  if (text.empty()) throw std::invalid_argument("there are no rows of a sheet " + std::string(sheet));
  return text;
}

}  // namespace Server
