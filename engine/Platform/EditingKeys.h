#pragma once

// Keys that stand among the typed text as control characters, which keeps them in order with it.
namespace Engine::EditingKeys {

inline constexpr char Erase = '\b';
inline constexpr char Submit = '\n';
inline constexpr char Paste = '\x16';
// Opens the developers' panels, and is typed in their builds alone.
inline constexpr char Panels = '\x10';

}  // namespace Engine::EditingKeys
