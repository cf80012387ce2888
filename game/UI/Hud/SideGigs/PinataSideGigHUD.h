#pragma once

#include <string>

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// Leads to the team pinata: to one that has ended before one that goes on. It is also where bats fly that a
// table has won.
class PinataSideGigHUD final : public FreshComponent {
 public:
  void PinataSideGigPressed();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();
  void RefreshTime();
  void FlyBat(const std::string& plotKey);

  std::string _showingPinata;
  Engine::Ref<Engine::SceneObject> _root, _timerRoot, _pipRoot, _collectRoot;
  Engine::Ref<Engine::Label> _timer;
};

}  // namespace Tovra
