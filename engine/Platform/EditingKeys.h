#pragma once

#include <string_view>

// Keys that stand among the typed text as control characters, which keeps them in order with it.
namespace Engine::EditingKeys {

inline constexpr char Erase = '\b';
inline constexpr char Submit = '\n';
inline constexpr char Delete = '\x7f';
inline constexpr char Cut = '\x18';
inline constexpr char Copy = '\x03';
inline constexpr char Paste = '\x16';
inline constexpr char SelectAll = '\x01';
inline constexpr char Left = '\x1c';
inline constexpr char Right = '\x1d';
inline constexpr char Up = '\x1e';
inline constexpr char Down = '\x1f';
inline constexpr char Home = '\x02';
inline constexpr char End = '\x05';
// Stands before one of the last six that is pressed together with the shift key.
inline constexpr char Shift = '\x0e';
// Whatever else is typed is a letter, or nothing.
inline constexpr std::string_view All = "\b\n\x7f\x18\x03\x16\x01\x1c\x1d\x1e\x1f\x02\x05\x0e";
// Opens the developers' panels, and is typed in their builds alone.
inline constexpr char Panels = '\x10';

}  // namespace Engine::EditingKeys
