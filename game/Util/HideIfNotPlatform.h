#pragma once

#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

enum class AppPlatform { Android, IOS };
constexpr auto EnumNames(AppPlatform) { return "Android, IOS"; }

// The desktop program stands in for this one.
inline constexpr AppPlatform RunningPlatform = AppPlatform::Android;

// Deactivates its object when that is meant for another platform.
class HideIfNotPlatform final : public Engine::Component {
 public:
  void Created() override;
  void Fields(Engine::FieldList& f);

  AppPlatform Platform = RunningPlatform;
};

}  // namespace Tovra
