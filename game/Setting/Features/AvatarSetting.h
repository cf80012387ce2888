#pragma once

#include <string>
#include <string_view>

#include "engine/Forward.h"

namespace Tovra {

// A picture that a player may choose.
struct AvatarSetting {
  // Of the one that a player has chosen, or else of the default one.
  static const Engine::Sprite* PictureOf(std::string_view key);

  void Fields(Engine::FieldList& f);

  // Logs an error where there is no such picture.
  const Engine::Sprite* GetAddressableSprite() const;

  std::string Key;
  std::string AddressableKey;
  std::string Name;
};

}  // namespace Tovra
