#pragma once

#include <functional>

#include "game/Setting/ManagerRoles.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Asks before much cash is spent on levels that bring nothing yet, and leads to the room that is too slow.
class PopupSlowRoom final : public BasePopup<PopupSlowRoom> {
 public:
  // Reads that room from Number, and the price as a text from Key. OnChosen is called once, and only for
  // whoever insists.
  void Open(const ScreenRequest& request) override;

  void GoThere();
  void BuyAnyway();

  void OnHide() override { _onInsisted = nullptr; }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _text, _price;
  Engine::Ref<Engine::Image> _roomIcon;
  ManagerRoles _room = ManagerRoles::None;
  std::function<void(std::string_view)> _onInsisted;
};

}  // namespace Tovra
