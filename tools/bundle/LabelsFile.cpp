/*
 * Joins the texts of many files into one labels document with a row for each key. Texts from JSON
 * files and English ones stated in sources gather in one table, by key and then by language, where
 * clashes are refused. Keys stated without a text wait until all files are read, since a later
 * file may supply it. Rows are made last, when the English text is there to compare placeholders
 * with.
 */
#include "tools/bundle/LabelsFile.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "engine/Core/Placeholders.h"
#include "engine/Records/JsonValue.h"
#include "game/Setting/LanguageCodes.h"
#include "tools/bundle/JsonFile.h"
#include "tools/bundle/StatedTexts.h"

namespace Tools {
namespace {

using Engine::JsonValue;
using Path = std::filesystem::path;
using Row = Engine::OrderedMap<std::string, std::string>;

constexpr std::string_view English = "en";

struct Text {
  std::string Place;
  std::string Key;
  std::string Body;
  // By a source or a layout, of which several may ask for the same text.
  bool IsStated = false;
};

using TextsByLanguage = std::map<std::string_view, Text>;
using Labels = Engine::OrderedMap<std::string, TextsByLanguage>;

struct Document {
  void Fields(Engine::FieldList& f) {
    f("settingID", SettingId);
    f("labels", Labels);
  }

  std::string SettingId = "built-in";
  std::vector<Row> Labels;
};

[[noreturn]] void Refuse(const Text& text, const std::string& reason) {
  throw std::runtime_error(text.Place + ": \"" + text.Key + "\" " + reason);
}

std::string_view LanguageOf(const Path& file) {
  std::string names;
  for (const auto& [name, code] : Tovra::LanguageCodes) {
    // The stem of "Topic.Language.json" is "Topic.Language", whose own extension is ".Language".
    // Case matters here.
    if (file.stem().extension() == '.' + std::string(name)) return code;
    names += ' ' + std::string(name);
  }
  throw std::runtime_error(file.string() + ": the name must be Topic.Language.json, with one of" + names);
}

// The game finds a key without regard to case.
std::string InLowerCase(std::string key) {
  // Taken as unsigned, because std::tolower is undefined for negative values, which bytes beyond
  // ASCII can be.
  std::ranges::transform(key, key.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return key;
}

Row MakeRow(const TextsByLanguage& texts) {
  // A key enters the table together with its first text, so there is one to report.
  if (!texts.contains(English)) Refuse(texts.begin()->second, "has no English text");
  const Text& english = texts.at(English);
  const std::string wanted = Engine::PlaceholdersOf(english.Body);
  // The row keeps the key as the English text spells it, not in lower case.
  Row row{{"k", english.Key}};
  for (const auto& [language, text] : texts) {
    const std::string found = Engine::PlaceholdersOf(text.Body);
    if (found != wanted) Refuse(text, "has other placeholders than in English: " + found + " for " + wanted);
    row.Set(language, text.Body);
  }
  return row;
}

void Add(Labels& labels, std::string_view language, const Text& text) {
  // An entry already there is left alone, so that the text which came first can be named in the
  // complaint.
  const auto [first, isNew] = labels.FindOrAdd(InLowerCase(text.Key)).try_emplace(language, text);
  const Text& other = first->second;
  // Two sources may state the same words for a key. Once a JSON file is one of the two, even equal
  // words are refused as given twice.
  if (isNew || (text.IsStated && other.IsStated && text.Body == other.Body)) return;
  if (text.Body == other.Body) Refuse(text, "is given twice, first in " + other.Place);
  Refuse(text, "reads \"" + text.Body + "\" here, but \"" + other.Body + "\" in " + other.Place);
}

void AddFile(Labels& labels, const Path& file) {
  const std::string_view language = LanguageOf(file);
  for (const auto& [key, value] : ReadJsonFile<Engine::OrderedMap<std::string, JsonValue>>(file)) {
    // Made before the checks, so that a refusal can name file and key.
    const Text text{file.string(), key, value.Text};
    if (key.empty()) Refuse(text, "is no key");
    if (value.kind != JsonValue::Kind::String || value.Text.empty()) Refuse(text, "has no text");
    Add(labels, language, text);
  }
}

}  // namespace

std::string JoinLabels(std::span<const Path> files) {
  Labels labels;
  std::vector<Text> keysAlone;
  for (const Path& file : files) {
    if (file.extension() == ".json") {
      AddFile(labels, file);
      continue;
    }
    for (const StatedText& stated : FindStatedTexts(file)) {
      const Text text{stated.Place, stated.Key, stated.English, true};
      text.Body.empty() ? keysAlone.push_back(text) : Add(labels, English, text);
    }
  }
  // Any language satisfies this check. A key that has texts but no English one is refused when its
  // row is made.
  for (const Text& text : keysAlone) {
    if (!labels.Find(InLowerCase(text.Key))) Refuse(text, "has no English text");
  }
  Document document;
  for (const auto& [key, texts] : labels) document.Labels.push_back(MakeRow(texts));
  return Engine::Json::Write(document);
}

}  // namespace Tools
