#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class DealSheet;

// Sells the golden vault of an event, whose key is the request's, until its rewards are claimed.
class PopupPremiumVaultOffer final : public BasePopup<PopupPremiumVaultOffer> {
 public:
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Routine<> ShowTrack(std::string eventId);

  Engine::Ref<DealSheet> _sheet;
};

}  // namespace Tovra
