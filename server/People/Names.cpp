/*
 * Checks the names that players send and makes up one where a sent name will not do. RefusalOf
 * goes through the text character by character, then looks at its length, and last searches a
 * folded copy for unfit parts. Shown builds on it: a name without a refusal passes unchanged, any
 * other is replaced by a drawn one. No state is kept between calls.
 */
#include "server/People/Names.h"

#include <algorithm>
#include <utility>

#include "engine/Core/Utf8.h"
#include "server/People/DrawnNames.h"

namespace Server::Names {
namespace {

// Both limits are themselves allowed, and they count characters, not bytes.
constexpr std::size_t FewestLetters = 3;
constexpr std::size_t MostLetters = 20;

// Those that the game's fonts can draw.
constexpr std::pair<char32_t, char32_t> Letters[] = {
    {'0', '9'},     {'A', 'Z'},     {'a', 'z'},       {'_', '_'},     {'-', '-'},
    {0xC0, 0xD6},   {0xD8, 0xF6},   {0xF8, 0x24F},    {0x386, 0x386}, {0x388, 0x3CE},
    {0x400, 0x481}, {0x48A, 0x52F}, {0x1E00, 0x1EFF},
};

// Parts of words that hardly any decent one has. Whoever wants to offend finds a way; nobody meets it by
// accident.
constexpr std::u32string_view Unfit[] = {
    U"fuck",      U"cunt",      U"nigger",   U"nigga",     U"faggot",  U"tranny",    U"hitler",
    U"siegheil",  U"porn",      U"pedophil", U"paedophil", U"lolicon", U"jailbait",  U"blowjob",
    U"handjob",   U"cumshot",   U"cocksuck", U"dildo",     U"penis",   U"vagina",    U"bitch",
    U"whore",     U"slut",      U"asshole",  U"arsehole",  U"wanker",  U"hurensohn", U"fotze",
    U"wichser",   U"arschloch", U"schlampe", U"hijodeput", U"maricon", U"salope",    U"connard",
    U"killyours", U"хуй",       U"пизд",     U"блядь",     U"пидор",
};

// Small letters, also where digits stand for them, and nothing between them.
std::u32string Folded(std::string_view text) {
  // Replaced before the test for letters below, which would otherwise drop them. So "H3-n" becomes
  // "hen", while a 2 or a hyphen falls out.
  constexpr std::pair<char32_t, char32_t> Disguises[] = {{'0', 'o'}, {'1', 'i'}, {'3', 'e'}, {'4', 'a'},
                                                         {'5', 's'}, {'7', 't'}, {'@', 'a'}, {'$', 's'}};
  std::u32string folded;
  while (!text.empty()) {
    char32_t letter = Engine::TakeCharacter(text);
    const auto* disguise = std::ranges::find(Disguises, letter, &std::pair<char32_t, char32_t>::first);
    if (disguise != std::end(Disguises)) letter = disguise->second;
    const bool isCapital = (letter >= 'A' && letter <= 'Z') || (letter >= 0x410 && letter <= 0x42F);
    // Small letters stand 0x20 after their capitals in both ranges: 0x41 becomes 0x61, and 0x410
    // becomes 0x430. Capitals outside these ranges stay as they are.
    if (isCapital) letter += 0x20;
    const bool isLetter = (letter >= 'a' && letter <= 'z') || letter >= 0xC0;
    if (isLetter) folded += letter;
  }
  return folded;
}

// A part counts wherever it stands, even across what were two words. Entries of Unfit must be
// small letters without digits or signs, or they can match nothing.
bool IsFit(std::string_view name) {
  const std::u32string folded = Folded(name);
  return std::ranges::none_of(
      Unfit, [&](std::u32string_view part) { return folded.find(part) != std::u32string::npos; });
}

}  // namespace

// An empty name passes the loop with a count of 0 and is refused as too short, which Shown relies
// on for players who have sent none.
std::optional<std::string> RefusalOf(std::string_view name) {
  std::size_t count = 0;
  for (std::string_view rest = name; !rest.empty(); count++) {
    const char32_t letter = Engine::TakeCharacter(rest);
    const bool isLetter = std::ranges::any_of(
        Letters, [=](const auto& range) { return range.first <= letter && letter <= range.second; });
    if (!isLetter) return "Name can only contain letters, numbers, and _ or -";
  }
  if (count < FewestLetters) return "Name must be 3 or more letters";
  if (count > MostLetters) return "Name must be 20 or more letters";
  if (!IsFit(name)) return "Name is not fit for everybody to read";
  return {};
}

std::string Shown(std::string_view sent, const std::string& player) {
  if (!RefusalOf(sent)) return std::string(sent);
  // The seed comes from the player alone, so two different refused names lead to the same drawn
  // one.
  Engine::RandomGenerator random(std::hash<std::string>()(player));
  return DrawForAnybody(random);
}

}  // namespace Server::Names
