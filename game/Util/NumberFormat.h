#pragma once

#include <string>
#include <string_view>

#include "engine/Core/LetterNumbers.h"
#include "engine/Forward.h"

// Amounts as players read them. Any thread may call these.
namespace Tovra::NumberFormat {

using Engine::LetterNumbers::LetterSuffix;
using Engine::LetterNumbers::NoMinimum;
using Engine::LetterNumbers::PrefixValue;
using Engine::LetterNumbers::SuffixOnly;

// Rich text whose suffix has a colour and a size of its own.
std::string SuffixColoredSized(double value, std::string_view colorHex, int size);
std::string SuffixColoredSized(double value, const Engine::Color& color, int size);

// Reads "1.5 K" or "3aa". Not a number unless the text starts with a digit; 0 when its number is malformed.
double Parse(std::string_view text);

}  // namespace Tovra::NumberFormat
