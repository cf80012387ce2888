#pragma once

#include <string_view>

#include "engine/Forward.h"
#include "engine/Math/Color.h"
#include "engine/Math/Vector2.h"

namespace Engine {

// The size of a text is the height of its em in units.
float TextLineWidth(Font& font, std::string_view text, float size);

// The start is the left end of the base line.
void DrawTextLine(DrawList& list, Font& font, std::string_view text, float size, Vector2 start, Color color);

}  // namespace Engine
