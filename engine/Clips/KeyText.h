#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/Math/Ease.h"

namespace Engine {

// One key as a file spells it, with its value still unread.
struct KeyText {
  float Time = 0;
  std::string_view Value;
  Ease ease = Ease::Linear;
};

// "time: value ease, time: value ease", where each ease may be left out. None when a time is missing,
// negative or earlier than the one before.
std::optional<std::vector<KeyText>> SplitKeys(std::string_view text, Ease usualEase);

}  // namespace Engine
