/*
 * Gathers headings and rows first and lines them up in Print, since a column's width is known only
 * after its last row. The titles are the first row and fix how many columns there are.
 */
#include "tools/lab/TextTable.h"

#include <algorithm>
#include <cstdio>

#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tools::Lab {
namespace {

// Counts characters, not the bytes of UTF-8.
std::size_t Width(const std::string& text) {
  return std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
}

}  // namespace

TextTable::TextTable(std::vector<std::string> titles) : _widths(titles.size()) {
  for (std::string& title : titles) {
    _standsRight.push_back(title.starts_with('>'));
    // The mark goes before the title is measured, or it would widen the column.
    if (_standsRight.back()) title.erase(0, 1);
  }
  AddRow(std::move(titles));
}

void TextTable::AddHeading(std::string heading) { _lines.push_back({std::move(heading), {}}); }

void TextTable::AddRow(std::vector<std::string> cells) {
  // A row longer than the titles makes at() throw before the line is kept; a shorter one just ends
  // early.
  for (std::size_t i = 0; i < cells.size(); i++) _widths.at(i) = std::max(_widths.at(i), Width(cells[i]));
  _lines.push_back({{}, std::move(cells)});
}

void TextTable::Print() const {
  for (const Line& line : _lines) {
    std::string text = line.Heading;
    for (std::size_t i = 0; i < line.Cells.size(); i++) {
      // Never negative, as AddRow has widened the column to its widest cell.
      const std::string padding(_widths[i] - Width(line.Cells[i]), ' ');
      text += "  " + (_standsRight[i] ? padding + line.Cells[i] : line.Cells[i] + padding);
    }
    text.erase(text.find_last_not_of(' ') + 1);
    std::puts(text.c_str());
  }
}

std::string Amount(double value) {
  return std::string(Tovra::Strings::Trim(Tovra::NumberFormat::LetterSuffix(value)));
}

}  // namespace Tools::Lab
