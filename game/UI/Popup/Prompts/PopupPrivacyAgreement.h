#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Asks for consent to the privacy policy, unless the player is known to live where none is needed.
class PopupPrivacyAgreement final : public BasePopup<PopupPrivacyAgreement> {
 public:
  bool ShouldShow() const;

  void OkPressed();
  void ViewPrivacyPolicy();
  void ViewToS();
  void ViewUrl(std::string_view link);

  void Started() override;
  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Routine<> Decide();
  void StoreConsent();

  // Of pages that the settings name.
  Engine::Ref<Engine::SceneObject> _policyButton, _termsButton;
};

}  // namespace Tovra
