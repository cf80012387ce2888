#pragma once

#include "engine/Math/ColorText.h"
#include "engine/Math/Edges.h"
#include "engine/Math/Rect.h"
#include "engine/Math/Vector2.h"
#include "engine/Records/SimpleTypes.h"

namespace Engine {

// "x y", or one number for both.
std::optional<Vector2> ParseVector2(std::string_view text);
// "left bottom right top", "horizontal vertical", or one number for all.
std::optional<Edges> ParseEdges(std::string_view text);
// "left bottom right top": the lower left and the upper right corner.
std::optional<Rect> ParseRect(std::string_view text);

template <>
struct TypeOf<Vector2> final : TextFormType<Vector2, ParseVector2> {};
template <>
struct TypeOf<Edges> final : TextFormType<Edges, ParseEdges> {};
template <>
struct TypeOf<Rect> final : TextFormType<Rect, ParseRect> {};
template <>
struct TypeOf<Color> final : TextFormType<Color, ParseColor> {};

}  // namespace Engine
