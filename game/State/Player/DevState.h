#pragma once

namespace Tovra {

// Whether a saved game belongs to a developer.
enum class DevState { FallbackBuildState, Developer, User };
constexpr auto EnumNames(DevState) { return "FallbackBuildState, Developer, User"; }

}  // namespace Tovra
