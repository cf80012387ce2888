#pragma once

#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "game/Setting/Booster.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Tells the player of one boost of a manager who has just been activated.
struct BoostToast {
  enum class Icons { Named, ManagerHead, CountryCash };

  BoostToast(const Booster& boost, Engine::Ptr<ManagerSetting> manager);

  const Engine::Sprite* IconSprite() const;

  Engine::Ptr<ManagerSetting> Manager;
  std::string Text;
  Icons Icon = Icons::Named;
  // Empty unless the icon is a named one.
  std::string_view SpriteName;
};

}  // namespace Tovra
