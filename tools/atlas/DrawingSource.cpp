/*
 * Expands one SVG file into the texts that are to be drawn. The shapes that its root names are put
 * into the text first, so that placeholders within them are filled as well. Then each family table
 * in turn multiplies the list of sources by its members, filling names and texts alike. Without a
 * table the list keeps its single source.
 */
#include "tools/atlas/DrawingSource.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "engine/Core/Words.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/XmlFile.h"
#include "tools/atlas/Outlines.h"

namespace Tools {
namespace {

using namespace Engine;

// Braces around anything but one word belong to a style sheet.
bool IsWord(std::string_view text) {
  return !text.empty() && std::ranges::all_of(text, [](unsigned char letter) {
    return std::isalnum(letter) || letter == '_' || letter == '-';
  });
}

// With a later table to come, what this one lacks is left for it.
std::string FillIn(std::string text, const std::filesystem::path& file, const XmlFile& table,
                   pugi::xml_node member, bool isLastTable) {
  // The search goes on from where the last step left off. A member's own attribute wins over the
  // one of the table's root.
  for (std::size_t open = text.find('{'); open != text.npos; open = text.find('{', open)) {
    const std::size_t close = text.find('}', open);
    const std::string word = close == text.npos ? "" : text.substr(open + 1, close - open - 1);
    pugi::xml_attribute attribute = member.attribute(word.c_str());
    if (!attribute) attribute = table.Root().attribute(word.c_str());
    if (!IsWord(word) || (!attribute && !isLastTable)) {
      // Passes the opening brace alone, so that a placeholder inside other braces is still found:
      // in "{a {Face}}" the first brace is skipped and {Face} is filled next.
      open++;
      continue;
    }
    if (!attribute) table.Fail(member, "the member has nothing for {" + word + "} of " + file.string());
    const std::string_view value = attribute.value();
    text.replace(open, close + 1 - open, value);
    // Continues behind the value, so that braces within it are not filled from this same table. A
    // later table does see them.
    open += value.size();
  }
  return text;
}

// Two tables of 3 and 4 members turn one source into 3 and then 12.
std::vector<DrawingSource> Multiply(const std::vector<DrawingSource>& sources, const XmlFile& table,
                                    bool isLastTable) {
  std::vector<DrawingSource> members;
  for (const auto& [file, name, text] : sources) {
    for (const pugi::xml_node member : table.Root().children("Member")) {
      members.push_back({file, FillIn(name, file, table, member, isLastTable),
                         FillIn(text, file, table, member, isLastTable)});
    }
  }
  // There is at least one source at this point, so an empty result means a table without members.
  if (members.empty()) table.Fail(table.Root(), "the family has no member");
  return members;
}

// The files that an attribute of the drawing's root names.
std::vector<std::filesystem::path> FilesNamedBy(const XmlFile& svg, const char* attribute,
                                                const std::filesystem::path& folder) {
  std::vector<std::filesystem::path> files;
  std::string_view names = svg.Root().attribute(attribute).value();
  // A missing attribute reads as empty text and thus names no files.
  for (std::string_view name = TakeWord(names); !name.empty(); name = TakeWord(names)) {
    files.push_back(folder / (std::string(name) + ".xml"));
    // The .xml file is preferred, and the .txt one is taken when that does not exist.
    if (!std::filesystem::exists(files.back())) files.back().replace_extension(".txt");
    if (!std::filesystem::exists(files.back()))
      svg.Fail(svg.Root(), "there is no table " + files.back().string());
  }
  return files;
}

std::string ReadShapes(const std::filesystem::path& file) {
  const std::string text = Files::Read(file);
  if (file.extension() != ".txt") return text;
  try {
    return DrawOutlines(text);
  } catch (const std::exception& fault) {
    throw std::runtime_error(file.string() + ": " + fault.what());
  }
}

}  // namespace

std::vector<DrawingSource> DrawingSource::Read(const std::filesystem::path& file,
                                               const std::filesystem::path& tableFolder) {
  DrawingSource whole{file, file.stem().string(), Files::Read(file)};
  const XmlFile svg(file.string(), whole.Text);
  for (const std::filesystem::path& shapesFile : FilesNamedBy(svg, "data-shapes", tableFolder)) {
    const std::string shapes = ReadShapes(shapesFile);
    // Parsed by itself, so that a fault is reported with its own file and line.
    const XmlFile checked(shapesFile.string(), shapes);
    // The last closing tag is the root's own. Each insertion lands right before it, behind the
    // shapes of the files before.
    const std::size_t end = whole.Text.rfind("</svg>");
    if (end != whole.Text.npos) whole.Text.insert(end, shapes);
  }

  const std::vector<std::filesystem::path> tables = FilesNamedBy(svg, "data-family", tableFolder);
  if (tables.empty() && whole.Name.find('{') != std::string::npos) {
    svg.Fail(svg.Root(), "a placeholder needs data-family");
  }
  std::vector<DrawingSource> sources{whole};
  for (const std::filesystem::path& table : tables) {
    // Compares addresses, not paths, so that a table named twice counts as the last one just once.
    sources = Multiply(sources, XmlFile(table.string(), Files::Read(table)), &table == &tables.back());
  }
  return sources;
}

}  // namespace Tools
