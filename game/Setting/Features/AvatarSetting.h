#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// A picture that a player may choose.
struct AvatarSetting {
  void Fields(Engine::FieldList& f);

  // Logs an error where there is no such picture.
  const Engine::Sprite* GetAddressableSprite() const;

  std::string Key;
  std::string AddressableKey;
  std::string Name;
};

}  // namespace Tovra
