/*
 * Draws a player either as an avatar picture or as a manager's head with a coloured plate,
 * activating one of the two objects and hiding the other. An avatar that stands for a manager
 * passes from the first Show to the second. Only a plain avatar is remembered, so that Show can
 * run again once its picture has arrived.
 */
#include "game/UI/Components/Pictures/PlayerFace.h"

#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PlayerFace> RegisteredPlayerFace;

Engine::Color PlateOf(RarityLevels rarity) {
  switch (rarity) {
    case RarityLevels::Rare:
      return Engine::Color::FromRgb(0xaee3fb);
    case RarityLevels::Epic:
      return Engine::Color::FromRgb(0xc7b0f5);
    case RarityLevels::Legendary:
      return Engine::Color::FromRgb(0xffe3a0);
    default:
      return Engine::Color::FromRgb(0x8fdcc0);
  }
}

}  // namespace

void PlayerFace::Show(std::string_view avatar) {
  if (const auto manager = AvatarSetting::ChosenManager(avatar)) return Show(*manager);
  _avatar = avatar;
  _picture->Object().SetActive(true);
  _plate->Object().SetActive(false);
  _picture->SetSprite(AvatarSetting::PictureOf(avatar));
}

void PlayerFace::Show(const ManagerSetting& manager) {
  // Forgetting the avatar keeps a picture that arrives late from replacing the manager.
  _avatar.clear();
  _picture->Object().SetActive(false);
  _plate->Object().SetActive(true);
  _plate->SetColor(PlateOf(manager.Rarity));
  _head->SetSprite(manager.HeadSprite());
}

void PlayerFace::Created() {
  GameEvents::OnPictureArrived.Subscribe(*this, [this] {
    // Any arriving picture draws the avatar again, whichever picture it was. The copy is needed
    // because Show writes to _avatar while its argument is still in use.
    if (!_avatar.empty()) Show(std::string(_avatar));
  });
}

void PlayerFace::Fields(Engine::FieldList& f) {
  f("Picture", _picture);
  f("Plate", _plate);
  f("Head", _head);
}

}  // namespace Tovra
