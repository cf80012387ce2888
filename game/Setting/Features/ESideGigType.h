#pragma once

namespace Tovra {

// The kinds of side gig.
enum class ESideGigType { Tournament, Pinata };
constexpr auto EnumNames(ESideGigType) { return "Tournament, Pinata"; }

}  // namespace Tovra
