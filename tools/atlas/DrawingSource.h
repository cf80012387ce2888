#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Tools {

// The SVG text of one sprite.
struct DrawingSource {
  std::filesystem::path File;
  std::string Name;
  std::string Text;

  // The file as it stands, or, when its root says data-family="Table", one source for each <Member> of
  // Table.xml, whose attributes replace placeholders such as {Face} in the file's name and text.
  static std::vector<DrawingSource> Read(const std::filesystem::path& file,
                                         const std::filesystem::path& tableFolder);
};

}  // namespace Tools
