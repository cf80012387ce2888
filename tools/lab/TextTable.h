#pragma once

#include <string>
#include <vector>

namespace Tools::Lab {

// Lines of text in aligned columns, parted by headings.
class TextTable {
 public:
  // A title that begins with ">" makes its column stand to the right.
  explicit TextTable(std::vector<std::string> titles);

  void AddHeading(std::string heading);
  void AddRow(std::vector<std::string> cells);
  void Print() const;

 private:
  struct Line {
    std::string Heading;
    std::vector<std::string> Cells;
  };

  std::vector<Line> _lines;
  std::vector<std::size_t> _widths;
  std::vector<bool> _standsRight;
};

// As players read it.
std::string Amount(double value);

}  // namespace Tools::Lab
