#pragma once

#include <string>

#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// The base of the marks on objects that a player's device has no use for: it destroys its object at once.
class UnusedOnDevice : public Engine::Component {
 public:
  void Created() override;
};

class DestroyIfNotEditor final : public UnusedOnDevice {};
class DevOnlyComponent final : public UnusedOnDevice {};
class GameKitHook final : public UnusedOnDevice {};

class AdminJSHook final : public UnusedOnDevice {
 public:
  static inline std::string ConfigInput;
};

}  // namespace Tovra
