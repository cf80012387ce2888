#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class TextField;
}

namespace Tovra {

class ApiResponse;
class PlayerFace;
class TransformToggle;

// Where the player tells his name: free the first time, and for gems from then on. What a name may be is for
// the server to say.
class PopupChooseName final : public BasePopup<PopupChooseName> {
 public:
  using Callback = std::function<void(std::string_view name)>;

  // The request's OnChosen is the callback.
  void Open(const ScreenRequest& request) override { ShowNamePopup(request.Source, request.OnChosen); }
  // The callback is for the first name that the player chooses, and is called once.
  void ShowNamePopup(std::string_view source, Callback callback);

  void OnNameSubmit();

  void OnBeforeShow() override;
  void OnShow() override;
  void Fields(Engine::FieldList& f);

  // That he has typed last.
  std::string PlayerName;
  Callback CallbackWhenNameSet;

 private:
  static bool HasName();
  void Reset();
  void Focus();
  void OnReply(const ApiResponse& reply);
  void Refuse(std::string_view reason);
  void ApplyFirstName();
  void ApplyNewName();

  Engine::Ref<Engine::TextField> _inputField;
  Engine::Ref<TransformToggle> _setNameToggle;
  Engine::Ref<Engine::Label> _buttonCostLabel;
  Engine::Ref<PlayerFace> _face;
  // The server has yet to answer, and the price is set aside.
  bool _isAsking = false;
};

}  // namespace Tovra
