/*
 * Collects the keys of texts together with the English stated beside them and the place where they
 * stand. FindStatedTexts picks the reader by file extension: layouts are walked as an XML tree,
 * anything else is scanned as C++. The scanner moves one position, _at, through the source and
 * shares it among its methods, so each of them must leave it behind what it has consumed.
 */
#include "tools/bundle/StatedTexts.h"

#include <algorithm>
#include <cctype>
#include <optional>
#include <utility>

#include "engine/Storage/Files.h"
#include "engine/Storage/XmlFile.h"

namespace Tools {
namespace {

using Path = std::filesystem::path;
// Where an argument is more than plain text, it is none.
using Argument = std::optional<std::string>;

// Finds calls and their plain texts in C++ without understanding the rest.
class SourceReader {
 public:
  explicit SourceReader(const Path& file) : _file(file), _text(Engine::Files::Read(file)) {}

  // Blanks, comments and literals go first, so that a call named inside them does not count. Words
  // are taken whole, which keeps a name such as "SayMore" from passing for "Say". The result is
  // moved out, so a reader serves for one call.
  std::vector<StatedText> Read() {
    while (_at < _text.size()) {
      if (SkipBlank() || TakeLiteral()) continue;
      const std::string_view word = TakeWord();
      if (word.empty()) {
        _at++;
      } else if (word == "Lookup" || word == "Say" || word == "LookupPlural" || word == "Text") {
        ReadCall(word);
      }
    }
    return std::move(_found);
  }

 private:
  static bool IsWordPart(char letter) {
    return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_';
  }

  bool StartsWith(std::string_view start) const {
    return std::string_view(_text).substr(_at).starts_with(start);
  }

  // Without an end in sight, the rest of the text is skipped.
  void SkipPast(std::string_view end) {
    const std::size_t found = _text.find(end, _at);
    _at = found == std::string::npos ? _text.size() : found + end.size();
  }

  // Answers whether it moved. One call may stop before further blanks, so callers repeat it until
  // it answers false.
  bool SkipBlank() {
    const std::size_t before = _at;
    while (_at < _text.size() && std::isspace(static_cast<unsigned char>(_text[_at]))) _at++;
    if (StartsWith("//")) SkipPast("\n");
    if (StartsWith("/*")) SkipPast("*/");
    return _at > before;
  }

  std::string_view TakeWord() {
    const std::size_t start = _at;
    // An apostrophe inside a number such as 1'000 belongs to it. Otherwise it would be taken for
    // the start of a letter literal and swallow the code after it.
    const auto isInNumber = [&] {
      return _text[_at] == '\'' && _at > start && std::isdigit(static_cast<unsigned char>(_text[start]));
    };
    while (_at < _text.size() && (IsWordPart(_text[_at]) || isInNumber())) _at++;
    return std::string_view(_text).substr(start, _at - start);
  }

  // A text or a single letter, as it stands in the source.
  Argument TakeLiteral() {
    // Must be tried before words, or the R would be taken as one. The end skipped is two
    // characters long, hence the 2 taken off the length.
    if (StartsWith("R\"(")) {
      const std::size_t start = _at + 3;
      SkipPast(")\"");
      return _text.substr(start, _at - 2 - start);
    }
    if (!StartsWith("\"") && !StartsWith("'")) return std::nullopt;
    const char quote = _text[_at++];
    std::string text;
    for (; _at < _text.size() && _text[_at] != quote; _at++) {
      const bool isEscaped = _text[_at] == '\\';
      if (isEscaped) _at++;
      // Only \n is translated; for other escapes the character after the backslash stands for
      // itself, so \" gives a quote.
      text += isEscaped && _text[_at] == 'n' ? '\n' : _text[_at];
    }
    _at++;
    return text;
  }

  void ReadCall(std::string_view name) {
    const auto skipBlanks = [this] {
      while (SkipBlank()) {
      }
    };
    skipBlanks();
    // A constant has a name of its own.
    if (name == "Text" && !TakeWord().empty()) skipBlanks();
    // A name without its opening bracket is no call.
    if (!StartsWith(name == "Text" ? "{" : "(")) return;
    const std::size_t start = ++_at;
    std::vector<Argument> arguments = TakeArguments();
    // Further calls may stand among the arguments.
    _at = start;
    // Missing arguments become empty ones, so that the indexes up to 4 below exist.
    arguments.resize(std::max<std::size_t>(arguments.size(), 5));
    // Two keys come first and their two texts stand in fourth and fifth place.
    if (name == "LookupPlural") {
      Add(arguments[0], arguments[3]);
      Add(arguments[1], arguments[4]);
    } else if (name != "Say" || arguments[1]) {
      // Say also takes a text without a key.
      Add(arguments[0], arguments[1]);
    }
  }

  // Starts behind the opening bracket and stops behind the one that closes it. Neighbouring
  // literals join, so "a" "b" gives "ab", while any other sign makes the argument none. In ("k",
  // f(1, 2)) the inner comma is at depth 1 and does not split, which leaves two arguments.
  std::vector<Argument> TakeArguments() {
    std::vector<Argument> arguments;
    Argument argument;
    bool isPlain = true;
    const auto end = [&] { arguments.push_back(isPlain ? std::exchange(argument, {}) : std::nullopt); };
    for (int depth = 0; _at < _text.size();) {
      if (SkipBlank()) continue;
      if (const Argument part = TakeLiteral()) {
        argument = argument.value_or("") + *part;
        continue;
      }
      const char sign = _text[_at++];
      if (sign == '(' || sign == '[' || sign == '{') depth++;
      if ((sign == ')' || sign == ']' || sign == '}') && depth-- == 0) {
        end();
        break;
      }
      if (sign == ',' && depth == 0) {
        end();
        isPlain = true;
      } else {
        isPlain = false;
      }
    }
    return arguments;
  }

  void Add(const Argument& key, const Argument& english) {
    // A call whose key is computed cannot be listed. A missing text is kept as an empty one.
    if (!key || key->empty()) return;
    // ReadCall has set _at back to the opening bracket, so this is the line of the call and not of
    // its end.
    const auto line = 1 + std::count(_text.begin(), _text.begin() + static_cast<std::ptrdiff_t>(_at), '\n');
    _found.push_back({*key, english.value_or(""), _file.string() + ':' + std::to_string(line)});
  }

  const Path& _file;
  std::string _text;
  std::size_t _at = 0;
  std::vector<StatedText> _found;
};

// The first attribute that exists decides, even if it is empty.
std::string TextOn(const pugi::xml_node& element) {
  for (const char* name : {"text", "title", "hint", "caption"}) {
    if (const pugi::xml_attribute text = element.attribute(name)) return text.value();
  }
  return {};
}

// A label's own text, or that of the element around it whose label a fragment brings.
std::string TextAround(pugi::xml_node element) {
  // What the element passes on under "with" goes before its own text and that of its parents.
  for (const pugi::xml_node& added : element.child("with").children()) {
    if (std::string text = TextOn(added); !text.empty()) return text;
  }
  for (; element; element = element.parent()) {
    if (std::string text = TextOn(element); !text.empty()) return text;
  }
  return {};
}

// Goes through the tree depth first. Unlike calls in C++, a key without any text is left out here.
void ReadElement(const Engine::XmlFile& file, const pugi::xml_node& element, std::vector<StatedText>& found) {
  for (const char* name : {"key", "labelKey"}) {
    const std::string_view key = element.attribute(name).value();
    // A fragment hands its own parameters on.
    if (key.empty() || key.find('{') != key.npos) continue;
    // "key" takes a text from the same element only, whereas "labelKey" may find it further out.
    std::string text = name == std::string_view("key") ? TextOn(element) : TextAround(element);
    if (!text.empty()) found.push_back({std::string(key), std::move(text), file.Place(element)});
  }
  for (const pugi::xml_node& child : element.children()) ReadElement(file, child, found);
}

}  // namespace

std::vector<StatedText> FindStatedTexts(const Path& file) {
  if (file.extension() != ".xml") return SourceReader(file).Read();
  const Engine::XmlFile layout(file.string(), Engine::Files::Read(file));
  std::vector<StatedText> found;
  ReadElement(layout, layout.Root(), found);
  return found;
}

}  // namespace Tools
