#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// How long the player is a VIP, the gems that wait for him, and whether the status renews.
class PopupVIPStatus final : public BasePopup<PopupVIPStatus> {
 public:
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void CollectClicked();
  void RenewalClicked();
  void OfferClicked();
  void RefreshTimes();
  void RefreshRenewal();

  Engine::Ref<Engine::Label> _timeLeft, _nextGems, _gems, _renewal, _renewalAnswer;
  Engine::Ref<Engine::SceneObject> _collectButton, _renewalButton, _offerButton;
};

}  // namespace Tovra
