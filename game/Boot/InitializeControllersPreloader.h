#pragma once

#include "game/Boot/BaseLoader.h"

namespace Tovra {

// Tells every manager that the boot is complete.
class InitializeControllersPreloader final : public BaseLoader {
 public:
  float Weight() const override { return 0.2f; }
  std::string_view Message() const override { return "Initialize Controllers"; }

 private:
  void StartLoader() override;
  Engine::Routine<> Load();
};

}  // namespace Tovra
