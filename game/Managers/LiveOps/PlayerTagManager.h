#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/StringMap.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Knows one fact about the player or his device.
class IPlayerTagChecker {
 public:
  virtual const std::string& PlayerTag() const = 0;
  virtual bool HasTag() const = 0;

 protected:
  ~IPlayerTagChecker() = default;
};

// Tells by name what is true of the player. A tag is a checker's object below this one.
class PlayerTagManager final : public BaseGameManager<PlayerTagManager> {
 public:
  // False for a name that nobody checks.
  bool HasTag(std::string_view tag) const;
  bool HasAllTags(const std::vector<std::string>& tags) const;
  bool HasAnyTag(const std::vector<std::string>& tags) const;

  void RefreshCheckers();

  void Created() override { RefreshCheckers(); }

 private:
  Engine::StringMap<Engine::Ref<IPlayerTagChecker>> _checkers;
};

}  // namespace Tovra
