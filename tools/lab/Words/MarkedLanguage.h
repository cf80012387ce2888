#pragma once

#include <string>
#include <string_view>
#include <vector>

// A made-up language for finding what no real one can translate: each text of the labels stands in angle
// quotes and has no plain letter, "‹Ťàƀłè 5›". So every plain letter comes from elsewhere, and several texts
// side by side in one place have been glued together.
namespace Tools::Lab::MarkedLanguage {

// Placeholders and tags stay as they are.
std::string Mark(std::string_view text);
// All labels of the running game, unless they are marked already. Tells the game that its language has
// changed.
void Speak();

// What a text holds beside marked ones: words, but no numbers with their unit letters, tags and known names.
std::string PlainWordsIn(std::string_view text, const std::vector<std::string>& names);
// How many marked texts stand side by side on one line.
int TextsSideBySide(std::string_view text);

}  // namespace Tools::Lab::MarkedLanguage
