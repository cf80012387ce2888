#pragma once

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class StrainInfoComponent;

// A strain's card with its story and values, only to be read. Its request has the strain's Key,
// and any Number for the main game's level even inside an event.
class PopupStrainInfo final : public BasePopup<PopupStrainInfo> {
 public:
  // With the flag it shows the main game's level even inside an event.
  static void ShowFor(Engine::Ptr<StrainSetting> strain, bool forceMainGameStrainInfo);
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

  Engine::Ptr<StrainSetting> strainSetting;
  bool ForceMainGameStrainInfo = false;

 private:
  void Refresh();

  Engine::Ref<StrainInfoComponent> _strainUI;
  Engine::Ref<Engine::Label> _titleLabel, _strainDescriptionLabel, _growBonusTooltipLabel;
  Engine::Ref<Engine::Label> _currentLevelProfitLabel, _currentLevelSeedLabel, _durationLabel;
};

}  // namespace Tovra
