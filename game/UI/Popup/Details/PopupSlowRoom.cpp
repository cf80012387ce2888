/*
 * Names the room that is too slow and the price, then either leads to that room or runs the
 * caller's purchase. Open fills the labels and keeps the callback before it calls Show; GoThere
 * never calls it.
 */
#include "game/UI/Popup/Details/PopupSlowRoom.h"

#include <utility>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Setting/Language.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupSlowRoom> RegisteredPopupSlowRoom;

}  // namespace

void PopupSlowRoom::Open(const ScreenRequest& request) {
  _room = static_cast<ManagerRoles>(SafeConvert::ToInt(request.Number));
  _roomIcon->SetSprite(RoomGuide::IconOf(_room));
  _text->SetText(Strings::Format(
      Language::Lookup("slow-room-text", "These levels would not earn you more yet.\nThe {0} is too slow."),
      {RoomGuide::NameOf(_room)}));
  _price->SetText(request.Key);
  _onInsisted = request.OnChosen;
  Show();
}

void PopupSlowRoom::GoThere() { RoomGuide::LeadTo(_room); }

void PopupSlowRoom::BuyAnyway() {
  // The callback is moved out before Hide, because OnHide empties _onInsisted. It then runs after
  // hiding, and a caller that gave none is simply skipped.
  const auto buy = std::exchange(_onInsisted, nullptr);
  Hide();
  if (buy) buy({});
}

void PopupSlowRoom::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Text", _text);
  f("Price", _price);
  f("RoomIcon", _roomIcon);
  f("GoThere", &PopupSlowRoom::GoThere);
  f("BuyAnyway", &PopupSlowRoom::BuyAnyway);
}

}  // namespace Tovra
