/*
 * Turns English label texts into look-alike text in angle quotes and judges whether a shown text
 * holds anything else. Mark rewrites one text, and Teach writes the result into the language
 * bodies of the running game's labels before it announces a new language. HasPlainWords and
 * TextsSideBySide both strip tags first; the one then looks for phrases with plain letters, the
 * other counts opening quotes. Teach does not touch IsSpoken, which only decides what MadeUp
 * returns.
 */
#include "tools/lab/Words/MarkedLanguage.h"

#include <algorithm>
#include <cctype>
#include <cstring>
#include <set>

#include "engine/Core/LetterNumbers.h"
#include "engine/Core/Words.h"
#include "engine/Text/TextTag.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LabelStore.h"

namespace Tools::Lab::MarkedLanguage {
namespace {

using Tovra::LabelSetting;

constexpr std::string_view Opening = "‹";
constexpr std::string_view Closing = "›";
// In the order of a to z, since Mark uses the letter's distance from 'a' as the index. Each takes
// more than one byte, hence texts and not chars.
constexpr std::string_view Letters[] = {"à", "ß", "ç", "ď", "é", "ƒ", "ğ", "ħ", "ì", "ĵ", "ķ", "ł", "µ",
                                        "ñ", "ò", "þ", "¶", "ř", "š", "ť", "ù", "√", "ŵ", "×", "ŷ", "ž"};

// The cast is needed because the bytes of a letter such as "à" are negative where char is signed,
// and std::isalpha is undefined for those.
bool IsLetter(char sign) { return std::isalpha(static_cast<unsigned char>(sign)); }
bool IsDigit(char sign) { return std::isdigit(static_cast<unsigned char>(sign)); }

// The length of what stands at the beginning and is no text, such as "{0}", "<b>" and "\n".
std::size_t LengthOfCode(std::string_view text) {
  if (text.starts_with("\\n")) return 2;
  // A brace that is never closed makes all the rest code: find gives npos, and the minimum falls
  // back to the last sign. For "{0} left" the length is 3.
  if (text.starts_with('{')) return std::min(text.find('}'), text.size() - 1) + 1;
  std::string_view rest = text;
  return text.starts_with('<') && Engine::TakeTag(rest, 1) ? text.size() - rest.size() : 0;
}

std::string WithoutTags(std::string_view text) {
  // What Untagged has made of a stranger's tag.
  constexpr std::string_view NoTag = "<\u200B";
  std::string plain;
  while (!text.empty()) {
    if (text.front() == '<' && Engine::TakeTag(text, 1)) continue;
    // Stops in front of the '>', which is then copied like text. It is no part of a phrase, so it
    // keeps the words on both sides apart.
    if (text.starts_with(NoTag)) text.remove_prefix(std::min(text.find('>'), text.size() - 1));
    plain += text.front();
    text.remove_prefix(1);
  }
  return plain;
}

bool IsPartOfPhrase(char sign) { return IsLetter(sign) || IsDigit(sign) || std::strchr(" .,'&@/:_-", sign); }

// "K7M2QX"
bool IsCode(std::string_view word) {
  int changes = 0;
  // "K7M2QX" changes four times between digit and other sign. "Level5" changes once and is still a
  // word.
  for (std::size_t at = 1; at < word.size(); at++) changes += IsDigit(word[at]) != IsDigit(word[at - 1]);
  return changes > 1;
}

// "server.md", "somebody@example.com"
bool IsAddress(std::string_view word) {
  // It may end a sentence.
  word = word.substr(0, word.find_last_not_of('.') + 1);
  // The last dot or @ needs a letter on both sides, so "server.md" passes and "3.5" does not.
  const std::size_t dot = word.find_last_of(".@");
  return dot != word.npos && dot > 0 && dot + 1 < word.size() && IsLetter(word[dot - 1]) &&
         IsLetter(word[dot + 1]);
}

// "1.5K", "x3", "4s", "v"
bool IsUnit(std::string_view word) {
  static const std::set<std::string, std::less<>> units = [] {
    // The empty text stands for bare numbers: "120" has no letters, so its core is empty.
    std::set<std::string, std::less<>> all{"", "x", "s", "v"};
    for (std::size_t power = 1; power < Engine::LetterNumbers::PowerCount; power++)
      all.insert(Engine::LetterNumbers::SuffixOfPower(power));
    return all;
  }();
  return units.contains(CoreOf(word));
}

bool HasWords(std::string_view phrase) {
  while (!phrase.empty()) {
    std::string_view word = Engine::TakeWord(phrase);
    if (IsCode(word) || IsAddress(word)) continue;
    // Split once more at the slash, so that in "12/s" both the number and the unit are excused.
    while (!word.empty()) {
      if (!IsUnit(Engine::TakeWord(word, "/"))) return true;
    }
  }
  return false;
}

}  // namespace

std::string Mark(std::string_view text) {
  std::string marked(Opening);
  while (!text.empty()) {
    if (const std::size_t length = LengthOfCode(text)) {
      marked += text.substr(0, length);
      text.remove_prefix(length);
      continue;
    }
    const char sign = text.front();
    text.remove_prefix(1);
    if (IsLetter(sign)) {
      // Capitals and small letters share one sign: "Take {0}" becomes "‹ťàķé {0}›".
      marked += Letters[std::tolower(static_cast<unsigned char>(sign)) - 'a'];
    } else {
      marked += sign;
    }
  }
  return marked.append(Closing);
}

void Teach() {
  const auto labels = Tovra::LabelStore::GetLabels();
  // The first label answers for all. Without this, a second call would put quotes around quotes.
  if (labels.empty() || labels.front()->Body_En.starts_with(Opening)) return;
  for (const auto& label : labels) {
    // Made before the loop, which overwrites Body_En first.
    const std::string text = Mark(label->Body_En);
    for (std::string LabelSetting::*body :
         {&LabelSetting::Body_En, &LabelSetting::Body_Fr, &LabelSetting::Body_It, &LabelSetting::Body_De,
          &LabelSetting::Body_Es, &LabelSetting::Body_Pt})
      (*label).*body = text;
  }
  Tovra::GameEvents::Trigger_LanguageChanged();
}

std::string_view CoreOf(std::string_view phrase) {
  const auto start = std::ranges::find_if(phrase, IsLetter);
  // Searches backwards, but no further than the first letter. Without letters both ends meet at
  // the end of the phrase, and the result is empty.
  return {start, std::find_if(phrase.rbegin(), std::make_reverse_iterator(start), IsLetter).base()};
}

bool HasPlainWords(std::string_view text, const std::unordered_set<std::string>& names) {
  const std::string plain = WithoutTags(text);
  for (auto at = plain.begin(); at != plain.end();) {
    const auto end = std::find_if_not(at, plain.end(), IsPartOfPhrase);
    const std::string_view phrase(at, end);
    // A name is compared without its surroundings, so "Denver 3" is excused by "Denver".
    if (HasWords(phrase) && !names.contains(std::string(CoreOf(phrase)))) return true;
    at = end == plain.end() ? end : end + 1;
  }
  return false;
}

int TextsSideBySide(std::string_view text) {
  const std::string plain = WithoutTags(text);
  int most = 0;
  int count = 0;
  int depth = 0;
  for (std::size_t at = 0; at < plain.size(); at++) {
    const std::string_view rest = std::string_view(plain).substr(at);
    if (rest.starts_with(Opening)) {
      // A unit belongs to its number: "5h 3m".
      if (depth++ == 0 && !(at > 0 && IsDigit(plain[at - 1]))) most = std::max(most, ++count);
    } else if (rest.starts_with(Closing)) {
      depth--;
    } else if (depth == 0 && rest.front() == '\n') {
      // Only a line break outside the quotes begins a new count; one inside belongs to its text.
      // "‹à› ‹ß›" gives 2, and the same with a break between them gives 1.
      count = 0;
    }
  }
  return most;
}

}  // namespace Tools::Lab::MarkedLanguage
