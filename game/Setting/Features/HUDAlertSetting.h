#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// One kind of HUD alert; a kind without a row is never shown.
struct HUDAlertSetting {
  void Fields(Engine::FieldList& f);

  std::string Id;
  float Cooldown = 0;
  std::string IconSprite;
  float IconScale = 0;
  int Priority = 0;
};

}  // namespace Tovra
