#pragma once

#include <string>

#include "game/Boot/BaseLoader.h"

namespace Tovra {

// Holds the place of a loader whose work is not built yet: it shows that one's text for a moment.
class StandInLoader final : public BaseLoader {
 public:
  enum class Role { TimeSync, GameConfig, PlayerData, RemoteAssets, MapAssets };

  explicit StandInLoader(Role role) : _role(role) {}

  float Weight() const override;
  std::string_view Message() const override { return _message; }

 private:
  void StartLoader() override;
  Engine::Routine<> Load();

  Role _role;
  std::string _message;
};

}  // namespace Tovra
