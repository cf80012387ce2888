#pragma once

#include <string>

#include "game/Boot/BaseLoader.h"

namespace Tovra {

// A loader whose work is one routine. When that fails, the error panel shows at once.
class RoutineLoader : public BaseLoader {
 public:
  std::string_view Message() const final { return _message; }

 protected:
  void SetMessage(std::string message) { _message = std::move(message); }
  // Shows that error when there is no network.
  static bool RequireConnection(std::string_view error);

 private:
  virtual Engine::Routine<> Load() = 0;

  void StartLoader() final;
  Engine::Routine<> LoadOrShowError();

  std::string _message;
};

}  // namespace Tovra
