/*
 * Finds texts that would reach players untranslated, outdated or with other placeholders than the
 * English text has. OriginalsOf takes down the English texts of the labels that are complete, and
 * CheckTranslations later compares such a record with the present texts to find the stale ones.
 * CheckNames goes the other way, from the texts of a JSON document to the labels. The functions
 * only read the labels, and an empty list of findings means that nothing was found.
 */
#include "game/Setting/Check/LabelCheck.h"

#include <algorithm>
#include <cctype>
#include <set>

#include "engine/Core/Placeholders.h"
#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "engine/Records/OrderedMap.h"
#include "game/Setting/Check/Place.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LanguageCodes.h"
#include "game/Util/Strings.h"

namespace Tovra::Check {
namespace {

using Engine::JsonValue;

// The keys of a list and of a member of its records, for names and for ids that look like texts.
constexpr std::pair<std::string_view, std::string_view> Untranslated[] = {{"locationSettings", "n"},
                                                                          {"managers", "n"},
                                                                          {"eventAssignedManagers", "n"},
                                                                          {"eventManagerVisuals", "n"},
                                                                          {"avatars", "k"}};

// Tells a text for players from an id by letters on both sides of the first blank. "Grow Room"
// counts, while "GrowRoom" has no blank and "Level 2" has no letter after it.
bool HasSeveralWords(std::string_view text) {
  const std::size_t blank = text.find(' ');
  // std::isalpha is undefined for negative values, so the parameter type makes each char unsigned
  // first.
  const auto isLetter = [](unsigned char sign) { return std::isalpha(sign) != 0; };
  return blank != text.npos && std::ranges::any_of(text.substr(0, blank), isLetter) &&
         std::ranges::any_of(text.substr(blank), isLetter);
}

// Looks texts up as they are written, among both the keys and the English bodies of the labels.
// Title keys are looked up in lower case, so their case does not matter.
class NameCheck {
 public:
  explicit NameCheck(const LabelIndex& labels) {
    for (const auto& label : labels.All()) {
      _texts.insert({label->Key, label->Body_En});
      _keys.insert(Strings::ToLower(label->Key));
    }
  }

  // Goes down one level of JSON at a time. "list" is the key of the nearest array around a value
  // and "key" that of its own member. In {"managers":[{"n":"Green Thumb"}]} the name arrives with
  // the list "managers" and the key "n", which is in Untranslated, so it passes without a label.
  void Walk(const Place& place, const JsonValue& value, std::string_view list = {},
            std::string_view key = {}) {
    if (value.kind == JsonValue::Kind::Object) {
      for (const auto& [name, member] :
           Engine::Json::Parse<Engine::OrderedMap<std::string, JsonValue>>(value.Text))
        Walk(place[name], member, list, name);
    } else if (value.kind == JsonValue::Kind::Array) {
      std::size_t position = 0;
      // The key of the array becomes the list of its elements, which have no key themselves. A
      // text directly in an array is thus never exempt.
      for (const JsonValue& element : Engine::Json::Parse<std::vector<JsonValue>>(value.Text))
        Walk(place.Element(position++), element, key);
    } else if (key == "tk" || key == "stk") {
      // This comes before the test for texts, so that a title key must name a label even if it is
      // a single word.
      place.Expect(_keys.contains(Strings::ToLower(value.Text)), "there is no label " + Quoted(value.Text));
    } else if (value.kind == JsonValue::Kind::String && HasSeveralWords(value.Text) &&
               std::ranges::count(Untranslated, std::pair(list, key)) == 0) {
      place.Expect(_texts.contains(value.Text), "no label translates " + Quoted(value.Text));
    }
  }

 private:
  std::set<std::string, std::less<>> _texts;
  std::set<std::string> _keys;
};

}  // namespace

std::vector<Finding> CheckLabels(const LabelIndex& labels) {
  std::vector<Finding> findings;
  for (const auto& label : labels.All()) {
    const std::string wanted = Engine::PlaceholdersOf(label->Body_En);
    for (const auto& [name, code] : LanguageCodes) {
      const std::string& text = label->BodyForLanguage(name);
      const std::string found = Engine::PlaceholdersOf(text);
      const std::string language(name);
      // An empty text gets only this finding and not a second one about its placeholders.
      if (text.empty())
        findings.push_back({label->Key, "there is no " + language + " text"});
      else if (found != wanted)
        findings.push_back(
            {label->Key, "the " + language + " text has the placeholders " + found + " for " + wanted});
    }
  }
  return findings;
}

Originals OriginalsOf(const LabelIndex& labels) {
  Originals originals;
  for (const auto& label : labels.All()) {
    // One missing language keeps the whole label out, so that it does not count as translated from
    // the present English text.
    if (std::ranges::none_of(LanguageCodes, [&](const auto& language) {
          return label->BodyForLanguage(language.Name).empty();
        }))
      originals.Set(label->Key, label->Body_En);
  }
  return originals;
}

std::vector<Finding> CheckTranslations(const LabelIndex& labels, const Originals& translatedFrom) {
  std::vector<Finding> findings;
  for (const auto& [key, text] : OriginalsOf(labels)) {
    const std::string* original = translatedFrom.Find(key);
    // A key that the record lacks is no finding, since there is no older text to compare with.
    if (original && *original != text)
      findings.push_back({key, "is still translated from " + Quoted(*original)});
  }
  return findings;
}

std::vector<Finding> CheckNames(std::string_view document, const LabelIndex& labels) {
  std::vector<Finding> findings;
  // The text is taken for an object without a test. The place starts with an empty path, so paths
  // begin at the top keys of the document.
  NameCheck(labels).Walk(Place(findings), {JsonValue::Kind::Object, std::string(document)});
  return findings;
}

}  // namespace Tovra::Check
