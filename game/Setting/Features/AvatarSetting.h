#pragma once

#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Setting/Forward.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// A picture that a player may choose.
struct AvatarSetting {
  // What a player has chosen is the key or the address of an avatar, or else the model of a manager. Each of
  // the two is missing for the other, and both for what is unknown.
  static const Engine::Ptr<AvatarSetting>& Chosen(std::string_view choice);
  static Engine::Ptr<ManagerSetting> ChosenManager(std::string_view choice);
  // A manager's is his head. What is unknown, or has no picture, shows the default one.
  static const Engine::Sprite* PictureOf(std::string_view choice);

  void Fields(Engine::FieldList& f);

  // None until one that the game does not have has come from the server. Logs an error where that has none.
  const Engine::Sprite* GetAddressableSprite() const;

  std::string Key;
  std::string AddressableKey;
  TranslatedText Name;
};

}  // namespace Tovra
