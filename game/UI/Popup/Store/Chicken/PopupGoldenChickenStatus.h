#pragma once

#include <string>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class GoldenChickenCard;
class TransformToggle;

// A country's golden chicken and her eggs. The request's Key is the country.
class PopupGoldenChickenStatus final : public BasePopup<PopupGoldenChickenStatus> {
 public:
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void CollectClicked();
  void Refresh();

  std::string _countryId;
  Engine::Ref<GoldenChickenCard> _card;
  Engine::Ref<TransformToggle> _eggToggle;
  Engine::Ref<Engine::Label> _collected, _reward, _timeLeft;
  Engine::Ref<Engine::Image> _progress;
  std::vector<Engine::Ref<Engine::Image>> _cashIcons;
};

}  // namespace Tovra
