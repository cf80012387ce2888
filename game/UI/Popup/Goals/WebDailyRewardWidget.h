#pragma once

#include "engine/Forward.h"
#include "game/UI/Components/Freshness.h"

namespace Tovra {

class TransformToggle;

// The web shop's gift of the day, which leads to its page.
class WebDailyRewardWidget final : public FreshComponent {
 public:
  // To fetch the gift, or to look what comes next.
  void OnClaimClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<Engine::Image> _rewardImage;
  Engine::Ref<Engine::Label> _nextRewardTimeLabel;
  Engine::Ref<TransformToggle> _stateToggle;
};

}  // namespace Tovra
