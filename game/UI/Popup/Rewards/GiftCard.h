#pragma once

#include <string_view>

#include "engine/Forward.h"
#include "engine/Scene/Component.h"
#include "game/Setting/Rewards/ERewardType.h"

namespace Tovra {

// One thing that a gift or a coupon brings.
class GiftCard final : public Engine::Component {
 public:
  // Comes flying in after that time.
  void LandAfter(double seconds);
  void Show(ERewardType look, const Engine::Sprite* icon, std::string_view quantity);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _plate, _icon;
  Engine::Ref<Engine::Label> _quantityLabel;
};

}  // namespace Tovra
