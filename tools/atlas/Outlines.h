#pragma once

#include <string>
#include <string_view>

namespace Tools {

// Draws the areas of a map from a few points each, so that neighbours share the very same border. Gives
// <defs> with the path "coast", and for each area T the path "area-T" and the clip path "in-T". The lines of
// the text:
//
//   coast: the points around the country, smoothed; a line for each island
//   inner: points where borders meet inland
//   border A-B: the points between A and B, or none
//   area T: the named points around it, in turn
//
// A point is "x,y", and "A=x,y" gives it a name.
std::string DrawOutlines(std::string_view text);

}  // namespace Tools
