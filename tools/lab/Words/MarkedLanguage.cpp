#include "tools/lab/Words/MarkedLanguage.h"

#include <algorithm>
#include <cctype>

#include "engine/Core/LetterNumbers.h"
#include "engine/Text/TextTag.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LabelStore.h"

namespace Tools::Lab::MarkedLanguage {
namespace {

using Tovra::LabelSetting;

constexpr std::string_view Opening = "‹";
constexpr std::string_view Closing = "›";
constexpr std::string_view Letters[] = {"à", "ß", "ç", "ď", "é", "ƒ", "ğ", "ħ", "ì", "ĵ", "ķ", "ł", "µ",
                                        "ñ", "ò", "þ", "¶", "ř", "š", "ť", "ù", "√", "ŵ", "×", "ŷ", "ž"};

bool IsLetter(char sign) { return std::isalpha(static_cast<unsigned char>(sign)); }
bool IsDigit(char sign) { return std::isdigit(static_cast<unsigned char>(sign)); }

// The length of what stands at the beginning and is no text, such as "{0}", "<b>" and "\n".
std::size_t LengthOfCode(std::string_view text) {
  if (text.starts_with("\\n")) return 2;
  if (text.starts_with('{')) return std::min(text.find('}'), text.size() - 1) + 1;
  std::string_view rest = text;
  return text.starts_with('<') && Engine::TakeTag(rest, 1) ? text.size() - rest.size() : 0;
}

std::string WithoutTags(std::string_view text) {
  std::string plain;
  while (!text.empty()) {
    if (text.front() == '<' && Engine::TakeTag(text, 1)) continue;
    plain += text.front();
    text.remove_prefix(1);
  }
  return plain;
}

// "K" in "1.5 K", and "x" in "x3" and "3x".
bool IsUnit(std::string_view word, std::string_view before, std::string_view after) {
  if (word == "x" && !after.empty() && IsDigit(after.front())) return true;
  if (word == "x" && !before.empty() && IsDigit(before.back())) return true;
  if (before.ends_with(' ')) before.remove_suffix(1);
  if (before.empty() || !IsDigit(before.back())) return false;
  for (std::size_t power = 1; power < Engine::LetterNumbers::PowerCount; power++) {
    if (Engine::LetterNumbers::SuffixOfPower(power) == word) return true;
  }
  return false;
}

void TakeOut(std::string& text, std::string_view name) {
  if (name.empty()) return;
  for (std::size_t at = 0; (at = text.find(name, at)) != text.npos;) text.replace(at, name.size(), "~");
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
      marked += Letters[std::tolower(static_cast<unsigned char>(sign)) - 'a'];
    } else {
      marked += sign;
    }
  }
  return marked.append(Closing);
}

void Speak() {
  const auto labels = Tovra::LabelStore::GetLabels();
  if (labels.empty() || labels.front()->Body_En.starts_with(Opening)) return;
  for (const auto& label : labels) {
    const std::string text = Mark(label->Body_En);
    for (std::string LabelSetting::*body :
         {&LabelSetting::Body_En, &LabelSetting::Body_Fr, &LabelSetting::Body_It, &LabelSetting::Body_De,
          &LabelSetting::Body_Es, &LabelSetting::Body_Pt})
      (*label).*body = text;
  }
  Tovra::GameEvents::Trigger_LanguageChanged();
}

std::string PlainWordsIn(std::string_view text, const std::vector<std::string>& names) {
  std::string plain = WithoutTags(text);
  for (const std::string& name : names) TakeOut(plain, name);
  std::string found;
  const std::string_view all = plain;
  for (std::size_t at = 0; at < all.size();) {
    const std::size_t start = at;
    while (at < all.size() && IsLetter(all[at])) at++;
    const std::string_view word = all.substr(start, at - start);
    if (word.empty()) {
      at++;
    } else if (!IsUnit(word, all.substr(0, start), all.substr(at))) {
      found.append(found.empty() ? "" : " ").append(word);
    }
  }
  return found;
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
      count = 0;
    }
  }
  return most;
}

}  // namespace Tools::Lab::MarkedLanguage
