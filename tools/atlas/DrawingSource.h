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
  // Table.xml, whose attributes replace placeholders such as {Face} in the file's name and text. The table's
  // root holds what a member leaves out, and several tables give every combination of their members.
  // data-shapes="Hats Hair" adds the <defs> that are Hats.xml and Hair.xml, or that Hair.txt outlines.
  static std::vector<DrawingSource> Read(const std::filesystem::path& file,
                                         const std::filesystem::path& tableFolder);
};

}  // namespace Tools
