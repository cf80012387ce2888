#include "tools/atlas/DrawingSource.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "engine/Storage/Files.h"
#include "engine/Storage/XmlFile.h"

namespace Tools {
namespace {

using namespace Engine;

// Braces around anything but one word belong to a style sheet.
bool IsWord(std::string_view text) {
  return !text.empty() && std::ranges::all_of(text, [](unsigned char letter) {
    return std::isalnum(letter) || letter == '_' || letter == '-';
  });
}

std::string FillIn(std::string text, const std::filesystem::path& file, const XmlFile& table,
                   pugi::xml_node member) {
  for (std::size_t open = text.find('{'); open != text.npos; open = text.find('{', open)) {
    const std::size_t close = text.find('}', open);
    const std::string word = close == text.npos ? "" : text.substr(open + 1, close - open - 1);
    if (!IsWord(word)) {
      open++;
      continue;
    }
    const pugi::xml_attribute attribute = member.attribute(word.c_str());
    if (!attribute) table.Fail(member, "the member has nothing for {" + word + "} of " + file.string());
    const std::string_view value = attribute.value();
    text.replace(open, close + 1 - open, value);
    open += value.size();
  }
  return text;
}

}  // namespace

std::vector<DrawingSource> DrawingSource::Read(const std::filesystem::path& file,
                                               const std::filesystem::path& tableFolder) {
  const DrawingSource whole{file, file.stem().string(), Files::Read(file)};
  const XmlFile svg(file.string(), whole.Text);
  const std::string family = svg.Root().attribute("data-family").value();
  if (family.empty()) {
    if (whole.Name.find('{') != std::string::npos) svg.Fail(svg.Root(), "a placeholder needs data-family");
    return {whole};
  }

  const std::filesystem::path tableFile = tableFolder / (family + ".xml");
  if (!std::filesystem::exists(tableFile)) svg.Fail(svg.Root(), "there is no table " + tableFile.string());
  const XmlFile table(tableFile.string(), Files::Read(tableFile));
  std::vector<DrawingSource> sources;
  for (const pugi::xml_node member : table.Root().children("Member")) {
    sources.push_back(
        {file, FillIn(whole.Name, file, table, member), FillIn(whole.Text, file, table, member)});
  }
  if (sources.empty()) table.Fail(table.Root(), "the family has no member");
  return sources;
}

}  // namespace Tools
