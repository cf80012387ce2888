#pragma once

#include <string>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Asks a VIP whether a renovation begins the location afresh or keeps its layout.
class PopupPrestigeOptions final : public BasePopup<PopupPrestigeOptions> {
 public:
  // Empty is the current location, also as the Key of a request.
  void ShowForLocation(std::string_view locationId);
  void Open(const ScreenRequest& request) override { ShowForLocation(request.Key); }

  void OnStartFreshButtonClicked();
  void OnKeepLayoutButtonClicked();

  void Fields(Engine::FieldList& f);

 private:
  std::string _locationId;
};

}  // namespace Tovra
