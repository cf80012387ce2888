#pragma once

#include <string>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class RenovationStars;

// Tells that another location can be renovated, and leads there. Where the player is, the renovation itself
// opens.
class PopupPrestigeAvailable final : public BasePopup<PopupPrestigeAvailable> {
 public:
  // Empty is the current location, also as the Key of a request.
  void ShowForLocation(std::string_view locationId);
  void Open(const ScreenRequest& request) override;

  void OnTravelButtonClicked();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<RenovationStars> _stars;
  Engine::Ref<Engine::Image> _locationIcon;
  Engine::Ref<Engine::Label> _readyForRenovationLabel;
  std::string _locationId;
};

}  // namespace Tovra
