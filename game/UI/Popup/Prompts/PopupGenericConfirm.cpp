/*
 * Asks a yes-or-no question with a picture that fits its subject. Open keeps the request's
 * callback, Confirm runs it, and OnHide drops it when the popup closes any other way.
 */
#include "game/UI/Popup/Prompts/PopupGenericConfirm.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupGenericConfirm> RegisteredPopupGenericConfirm;

const Engine::Sprite* PictureOf(std::string_view thing) {
  for (const auto type : {ERewardType::StrainCard, ERewardType::ManagerCard, ERewardType::Boost}) {
    // Without a key, or with one that none of the three kinds has an icon for, the general picture
    // is used. The first kind with an icon wins.
    if (thing.empty()) break;
    if (const auto picture = RewardKind::Of(type).Icon(thing, BaseComponent::gameState()->CurrentLocationId))
      return picture;
  }
  return AssetManager::FindSprite("Prompt-Chat");
}

}  // namespace

void PopupGenericConfirm::Open(const ScreenRequest& request) {
  _title->SetText(request.Title);
  _text->SetText(request.Text);
  _picture->SetSprite(PictureOf(request.Key));
  _onConfirmed = request.OnChosen;
  Show();
}

void PopupGenericConfirm::Confirm() {
  // Taken out before Hide, whose OnHide clears the member. Calling it after Hide lets the action
  // open this popup again.
  const auto action = std::exchange(_onConfirmed, nullptr);
  Hide();
  if (action) action({});
}

void PopupGenericConfirm::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Title", _title);
  f("Text", _text);
  f("Picture", _picture);
  f("Confirm", &PopupGenericConfirm::Confirm);
}

}  // namespace Tovra
