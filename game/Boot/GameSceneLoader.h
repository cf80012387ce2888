#pragma once

#include <string>

#include "game/Boot/BaseLoader.h"

namespace Tovra {

// Opens the game scene behind the boot screen.
class GameSceneLoader final : public BaseLoader {
 public:
  float Weight() const override { return 0.25f; }
  std::string_view Message() const override { return _message; }

 private:
  void StartLoader() override;
  Engine::Routine<> Load();

  std::string _message;
};

}  // namespace Tovra
