/*
 * Parses XML and turns every complaint into an exception that names the line. Syntax errors and
 * faulty elements both arrive at FailAt as an offset, which PlaceAt converts by counting line
 * breaks in _text. That is why the text is kept beside the parsed document.
 */
#include "engine/Storage/XmlFile.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Core/ParseNumber.h"

namespace Engine {
namespace {

// For two numbers, "1 2" leaves nothing over and passes, while "1 2 3" leaves "3" and fails.
// Numbers before a faulty word have already been stored by then.
bool ParseNumbers(std::string_view text, std::span<float> numbers) {
  for (float& number : numbers) {
    const std::string_view word = text.substr(0, text.find(' '));
    const auto parsed = ParseNumber<float>(word);
    if (!parsed) return false;
    number = *parsed;
    // The last word has no blank behind it, hence the limit to what is left.
    text.remove_prefix(std::min(word.size() + 1, text.size()));
  }
  return text.empty();
}

}  // namespace

XmlFile::XmlFile(std::string name, std::string text) : _name(std::move(name)), _text(std::move(text)) {
  const pugi::xml_parse_result result = _document.load_buffer(_text.data(), _text.size());
  if (!result) FailAt(result.offset, result.description());
}

void XmlFile::ReadNumbers(pugi::xml_node element, const char* attribute, std::span<float> numbers) const {
  if (!ParseNumbers(element.attribute(attribute).value(), numbers)) {
    Fail(element, std::string(attribute) + " needs " + std::to_string(numbers.size()) + " number(s)");
  }
}

void XmlFile::Fail(pugi::xml_node element, std::string_view reason) const {
  FailAt(element.offset_debug(), reason);
}

std::string XmlFile::PlaceAt(std::ptrdiff_t offset) const {
  const auto end = _text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(_text));
  const auto line = std::count(_text.begin(), end, '\n') + 1;
  return _name + ":" + std::to_string(line);
}

void XmlFile::FailAt(std::ptrdiff_t offset, std::string_view reason) const {
  throw std::runtime_error(PlaceAt(offset) + ": " + std::string(reason));
}

}  // namespace Engine
