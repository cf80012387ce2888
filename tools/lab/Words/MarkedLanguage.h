#pragma once

#include <string>
#include <string_view>
#include <unordered_set>

// A made-up language for finding what no real one can translate: each text of the labels stands in angle
// quotes and has no plain letter, "‹ťàßłé 5›". So every plain letter comes from elsewhere, and several texts
// side by side in one place have been glued together.
namespace Tools::Lab::MarkedLanguage {

inline bool IsSpoken = false;

// Placeholders and tags stay as they are.
std::string Mark(std::string_view text);
// Marks the labels of the running game, unless they are, and tells it that its language has changed.
void Teach();
// What a sample says in place of a label, a player or a partner: marked, too, while the language is spoken.
inline std::string MadeUp(std::string_view text) { return IsSpoken ? Mark(text) : std::string(text); }

// Without the numbers and signs around it.
std::string_view CoreOf(std::string_view phrase);
// Whether a text holds words beside the marked ones. Numbers with their units, codes, addresses and tags are
// none, nor are the phrases whose core is a name.
bool HasPlainWords(std::string_view text, const std::unordered_set<std::string>& names);
// How many marked texts stand side by side on one line.
int TextsSideBySide(std::string_view text);

}  // namespace Tools::Lab::MarkedLanguage
